#include "engine/ui/controls/Dropdown.h"

#include "engine/scene/Registry.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

REGISTER_COMPONENT(Dropdown)

namespace {
constexpr float kTallestList = 840;
}

void Dropdown::SetOptions(std::vector<std::string> values) {
    Close();
    options = std::move(values);
    SetValueWithoutNotify(0);
}

void Dropdown::SetValue(int index) {
    const int before = value;
    SetValueWithoutNotify(index);
    if (value != before) onValueChanged(value);
}

void Dropdown::SetValueWithoutNotify(int index) {
    value = std::max(0, std::min(index, int(options.size()) - 1));
    caption->SetText(SelectedText());
}

std::string Dropdown::SelectedText() const {
    return options.empty() ? std::string() : options.at(value);
}

void Dropdown::Open() {
    if (IsOpen() || options.empty()) return;
    const Ref<Button> cover = listTemplate.Instantiate<Button>(GetRectTransform().RootCanvas()->Owner());
    cover->onClick.Subscribe(this, &Dropdown::Close);
    openList = cover->Owner();
    const Ref<ScrollView> list = cover->GetComponentInChildren<ScrollView>();
    for (int index = 0; index < int(options.size()); ++index)
        AddItem(list->Content()->Owner(), index);
    PlaceList(*list);
}

void Dropdown::AddItem(Ref<SceneObject> parent, int index) {
    const Ref<Button> item = itemTemplate.Instantiate<Button>(parent);
    item->Owner()->SetName(options[index]);
    item->Label()->SetText(options[index]);
    item->onClick.Subscribe(this, [this, index] {
        Close();
        SetValue(index);
    });
}

void Dropdown::PlaceList(ScrollView& list) const {
    RectTransform& frame = list.GetRectTransform();
    const Rect screen = frame.ParentRect()->GetRect();
    const Rect field = GetRectTransform().BoundsIn(frame.Parent());
    frame.SetSize(kHorizontal, field.width);
    Layout::RebuildNow(list.Content());

    const float border = frame.Size().y - list.Viewport()->Size().y;
    const float roomBelow = field.y - screen.y;
    const float roomAbove = screen.Max().y - field.Max().y;
    const float height = std::min({list.Content()->Size().y + border, kTallestList, std::max(roomBelow, roomAbove)});
    const float bottom = height <= roomBelow ? field.y - height : field.Max().y;
    frame.SetSize(kVertical, height);
    frame.SetLocalPosition(Vec3(Vec2(field.x, bottom) - frame.GetRect().Min(), 0));
    list.SetNormalizedPosition(list.PositionThatCenters(RectTransform::Of(list.Content()->Owner()->Child(value))));
}

void Dropdown::Close() {
    if (openList) std::exchange(openList, {})->Destroy();
}

void Dropdown::OnDisabled() {
    Selectable::OnDisabled();
    Close();
}

void Dropdown::OnPointerClick(PointerEvent&) {
    if (IsInteractable()) Open();
}

} // namespace engine
