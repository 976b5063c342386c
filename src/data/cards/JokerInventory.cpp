/*
 * Keeps the stock of jokers: one plain counter for each print kind, and a list of stacks by rarity
 * for each card kind. Reading, adding and spending tidy the stored data first, so the code after
 * that can rely on one positive stack per rarity. Sums go through saturating addition, so they
 * stop at the limit instead of wrapping around.
 */
#include "data/cards/JokerInventory.h"

#include "foundation/math/Saturating.h"

namespace data {
namespace {

bool IsPrint(JokerKind kind) {
    return kind == JokerKind::Blueprint || kind == JokerKind::Greenprint;
}

bool IsCard(JokerKind kind) {
    return kind == JokerKind::TurretCard || kind == JokerKind::AbilityCard;
}

void Normalize(std::vector<JokerCardStack>& stacks) {
    std::vector<JokerCardStack> combined;
    for (const JokerCardStack& stack : stacks) {
        if (stack.rarityType == RarityType::None || stack.count < 1) continue;
        // Merges duplicates into the first stack of their rarity: counts of 2 and 3 become a
        // single stack of 5.
        const auto same = std::ranges::find(combined, stack.rarityType, &JokerCardStack::rarityType);
        if (same == combined.end()) {
            combined.push_back(stack);
        } else {
            same->count = SaturatingAdd(same->count, stack.count);
        }
    }
    // Callers ask for counts while they walk the stacks, so a list that is in order stays untouched.
    if (combined.size() != stacks.size()) stacks = std::move(combined);
}

} // namespace

// Prints have no rarity, so theirs is ignored. Kinds outside the four are refused here, which
// matters because StacksOf treats everything but TurretCard as an ability card.
bool JokerInventory::IsValid(JokerKind kind, RarityType rarityType) {
    return IsPrint(kind) || (IsCard(kind) && rarityType != RarityType::None);
}

void JokerInventory::EnsureInitialized() {
    jokerBlueprints = std::max(jokerBlueprints, 0);
    jokerGreenprints = std::max(jokerGreenprints, 0);
    Normalize(turretCards);
    Normalize(abilityCards);
}

// Not const, because a read may tidy the lists. An invalid request counts as zero.
int JokerInventory::GetCount(JokerKind kind, RarityType rarityType) {
    EnsureInitialized();
    const int* counter = IsValid(kind, rarityType) ? FindCounter(kind, rarityType) : nullptr;
    return counter ? *counter : 0;
}

bool JokerInventory::HasAny(JokerKind kind) {
    EnsureInitialized();
    // After tidying, no empty stacks remain, so a list with an entry means at least one card.
    return IsCard(kind) ? !StacksOf(kind).empty() : GetCount(kind) > 0;
}

bool JokerInventory::Add(JokerKind kind, int amount, RarityType rarityType) {
    if (amount <= 0 || !IsValid(kind, rarityType)) return false;
    EnsureInitialized();
    // The pointer leads into the stack list, so it must be used before anything is added to or
    // removed from that list.
    if (int* counter = FindCounter(kind, rarityType)) {
        *counter = SaturatingAdd(*counter, amount);
    } else {
        StacksOf(kind).push_back({rarityType, amount});
    }
    return true;
}

bool JokerInventory::CanSpend(JokerKind kind, int amount, RarityType rarityType) {
    return amount >= 0 && IsValid(kind, rarityType) && GetCount(kind, rarityType) >= amount;
}

bool JokerInventory::TrySpend(JokerKind kind, int amount, RarityType rarityType) {
    if (!CanSpend(kind, amount, rarityType)) return false;
    // A positive amount that passed CanSpend proves that the counter exists. A spend of zero
    // succeeds even without a stack, so it must not dereference the pointer. A stack spent down to
    // zero stays until the next tidy-up.
    if (amount > 0) *FindCounter(kind, rarityType) -= amount;
    return true;
}

std::vector<JokerCardStack>& JokerInventory::StacksOf(JokerKind kind) {
    return kind == JokerKind::TurretCard ? turretCards : abilityCards;
}

int* JokerInventory::FindCounter(JokerKind kind, RarityType rarityType) {
    if (kind == JokerKind::Blueprint) return &jokerBlueprints;
    if (kind == JokerKind::Greenprint) return &jokerGreenprints;
    std::vector<JokerCardStack>& stacks = StacksOf(kind);
    const auto stack = std::ranges::find(stacks, rarityType, &JokerCardStack::rarityType);
    return stack == stacks.end() ? nullptr : &stack->count;
}

} // namespace data
