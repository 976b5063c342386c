#pragma once

#include "app/navigation/UIPopup.h"
#include "data/records/CardItems.h"

namespace engine {
class Button;
class ScrollView;
} // namespace engine

namespace menu {

/// Shows the cards that a merge has made, over the collection page.
class MergeResultView : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::MergeResultPopup; }

    // Each adds to the cards already shown.
    void TurretMergeUpdateView(const TurretItemPtr& card);
    void AbilityMergeUpdateView(const AbilityItemPtr& card);
    void TurretMergeAllUpdateView(const Cards<TurretItem>& cards);
    void AbilityMergeAllUpdateView(const Cards<AbilityItem>& cards);

    void Hide() override;
    void OnCreated() override;

private:
    template <class Card>
    void AddCards(const Cards<Card>& cards, const Prefab& cardTemplate);
    void FitToCards();

    Prefab tower;
    Prefab skill;
    Ref<SceneObject> container;
    Ref<ScrollView> scrollView;
    Ref<Button> closeButton;
    FIELDS(tower, skill, container, scrollView, closeButton)

    std::vector<Ref<SceneObject>> cardViews;
};

} // namespace menu
