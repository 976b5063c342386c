#pragma once

#include "app/navigation/UIPopup.h"
#include "engine/tween/Tween.h"

namespace app {

class PopupBackTint;

/// The navigation's list of popups. It animates them in and out on real time, keeps the tint under the top one, and
/// lets only that one take input.
class PopupStack : public Component {
public:
    Event<> OnChanged;

    void OnCreated() override;
    void OnFrame() override;

    void Add(Ref<UIPopup> popup, ScreenDataPtr data, PopupMode mode);
    /// A close runs to its end whatever becomes of the caller. One that is asked for while another runs is dropped.
    TaskHandle CloseTop();
    TaskHandle CloseAll();

    /// Bottom first.
    std::vector<Ref<UIPopup>> Popups() const;
    bool IsEmpty() const { return popupList.empty(); }

private:
    enum class State { Waiting, Opening, Open, Closing, Closed };

    struct Entry {
        Ref<UIPopup> popup;
        ScreenDataPtr data;
        /// `Waiting` is queued, or covered by a force-shown popup.
        State state = State::Waiting;
        Tween animation = {};
        /// When the opening ends at the latest, in seen time.
        double openingDeadline = 0;
        /// Whether the player has seen it before, or has opened it with a touch.
        bool isExpected = false;
    };
    using EntryPtr = std::shared_ptr<Entry>;

    EntryPtr Find(Ref<UIPopup> popup) const;
    bool IsTop(const EntryPtr& entry) const { return !popupList.empty() && popupList.back() == entry; }
    void Push(EntryPtr entry, PopupMode mode);
    void Enqueue(EntryPtr entry);
    void Cover(EntryPtr entry);
    void Present(EntryPtr entry);
    void RevealTop();
    void PlaceAboveTint(const Entry& entry);

    void ActivateAnimation(EntryPtr entry);
    void FinishOpening(EntryPtr entry);
    void DeActivateAnimation(Entry& entry);
    void GiveInput(const Entry& entry);

    Task<> RunCloseTop();
    Task<> RunCloseAll();
    void BeginClose();
    void EndClose();
    void Remove(EntryPtr entry);

    Ref<PopupBackTint> popupBackTint;
    FIELDS(popupBackTint)

    std::vector<EntryPtr> popupList;
    bool isClosingPopup = false;
    int64_t lastReleaseFrame = 0;
};

} // namespace app
