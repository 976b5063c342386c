#pragma once

#include "engine/scene/Prefab.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

class ScrollView;
class Text;

/// Shows one of several options; a click opens the list to choose from, over everything else.
class Dropdown : public Selectable, public IPointerClickHandler {
public:
    Event<int> onValueChanged;

    const std::vector<std::string>& Options() const { return options; }
    /// Selects the first, without an event.
    void SetOptions(std::vector<std::string> values);
    int Value() const { return value; }
    void SetValue(int index);
    void SetValueWithoutNotify(int index);
    /// Empty when there are no options.
    std::string SelectedText() const;

    bool IsOpen() const { return bool(openList); }
    void Open();
    void Close();

    void OnEnabled() override { SetValueWithoutNotify(value); }
    void OnDisabled() override;
    void OnPointerClick(PointerEvent& event) override;

private:
    void AddItem(Ref<SceneObject> parent, int index);
    void PlaceList(ScrollView& list) const;

    std::vector<std::string> options;
    int value = 0;
    Ref<Text> caption;
    /// A button that covers the screen and holds a scroll view; and a button with a label for each option.
    Prefab listTemplate;
    Prefab itemTemplate;
    FIELDS(options, value, caption, listTemplate, itemTemplate)

    Ref<SceneObject> openList;
};

} // namespace engine
