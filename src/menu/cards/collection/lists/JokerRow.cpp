/*
 * Draws the joker stacks through pooled views and the prints through one fixed view. Empty stacks
 * are dropped and the rest sorted before the pool is sized, so stack and view share an index.
 */
#include "menu/cards/collection/lists/JokerRow.h"

#include "menu/cards/collection/views/JokerResourceItemView.h"
#include "menu/cards/collection/views/ViewPool.h"

#include <algorithm>

namespace menu {

REGISTER_COMPONENT(JokerRow)

void JokerRow::Show(std::vector<JokerCardStack> cardStacks, int printCount) {
    std::erase_if(cardStacks, [](const JokerCardStack& stack) { return stack.count <= 0; });
    // Stacks of equal rank keep the order they came in.
    std::ranges::stable_sort(cardStacks, std::greater(), &JokerCardStack::rarityType);
    SetActive(!cardStacks.empty() || printCount > 0);

    ShowFromPool(_jokerViews, cardStacks.size(), cardTemplate, jokerItemContainer);
    for (size_t i = 0; i < cardStacks.size(); ++i)
        _jokerViews[i]->Initialize(cardKind, cardStacks[i].rarityType, cardStacks[i].count);

    printView->SetActive(printCount > 0);
    printView->Initialize(printKind, RarityType::None, printCount);
    // Pooled views may have been added behind it, so the print view is moved to the end again.
    printView->Owner()->SetAsLastSibling();
}

} // namespace menu
