/*
 * Gives a test player a chosen strength and can take that player into a battle. GiveStrength works
 * in layers, each overriding the one before: cards and hall by strength, then a named deck, then a
 * fixed grade. A fair player earns everything, as MakeFair collects the rewards of simulated wins
 * and spends them on the cheapest upgrades, while a max player is simply granted the top.
 * BootToBattle applies this during the boot, scales the enemies before the battle loads, and the
 * hall's health after it has booted.
 */
#include "support/PlayerStrength.h"

#include "battle/GameManager.h"
#include "battle/board/LevelManager.h"
#include "battle/damage/Health.h"
#include "battle/hall/MainHall.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/cards/CardFamily.h"
#include "data/cards/decks/CardQueries.h"
#include "data/cards/rules/CardLevelling.h"
#include "data/design/cards/CardProgressionRules.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/cards/TowerDataResources.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyLevelResources.h"
#include "data/design/remote/ProgressHolders.h"
#include "data/enums/FeatureType.h"
#include "data/progression/ProgressionSystem.h"
#include "economy/chests/ChestRewardHelper.h"
#include "economy/rewards/BattleRewards.h"
#include "economy/rewards/CardFamilies.h"
#include "support/Boot.h"
#include "support/Harness.h"

namespace support {

using namespace economy;

namespace {

constexpr int kFewestAllRounders = 2;
constexpr int kMostAbilities = 2;

void MergeEverything() {
    // Repeated because merged cards may in turn be mergeable with others.
    while (AppData::IsAnyTurretMergeable())
        AppData::Instance()->MergeAllMergeableTurrets();
    while (AppData::IsAnyAbilityMergeable())
        AppData::Instance()->MergeAllMergeableAbilities();
    // Otherwise the results of these merges would be left behind for whoever reads them next.
    AppData::Instance()->turretMergeResult.clear();
    AppData::Instance()->abilityMergeResult.clear();
}

/// The best card of each type, the highest rank first.
template <class Card>
Cards<Card> BestOfEachType() {
    Cards<Card> owned = OwnedCards<Card>(CurrentInventory());
    // Sorted by rank alone; cards of equal rank keep their order, whatever their levels. The loop
    // below then keeps the first of each type.
    std::ranges::stable_sort(owned, std::greater(), &Card::rarityType);
    Cards<Card> best;
    for (const CardPtr<Card>& card : owned) {
        if (!FindCardOfType(best, card->CardType())) best.push_back(card);
    }
    return best;
}

template <class Card>
void Equip(const Cards<Card>& chosen) {
    // Worked out before either list is written, since OwnedCards reads the same inventory. Owned
    // cards that are not chosen go to the collection, so none is lost or held twice.
    Cards<Card> rest = OwnedCards<Card>(CurrentInventory());
    std::erase_if(rest, [&](const CardPtr<Card>& card) { return HoldsCard(chosen, card); });
    CardFamily<Card>::Collection(CurrentInventory()).Items() = rest;
    CurrentDeckList<Card>().Items() = chosen;
}

/// The best cards, with some that hit everything, and at most one that cannot hurt what walks.
Cards<TurretItem> ChooseTowers() {
    const auto definition = [](const TurretItemPtr& card) {
        return AppData::Instance()->GetTurretItemDataByType(card->turretType);
    };
    const auto isSpecialist = [&](const TurretItemPtr& card) {
        return definition(card)->targetType == TargetType::Air || definition(card)->classType == ClassType::Utility;
    };
    const Cards<TurretItem> best = BestOfEachType<TurretItem>();
    Cards<TurretItem> deck;
    // The first pass reserves up to two places for towers that hit both ground and air, even if
    // others rank higher.
    for (const TurretItemPtr& card : best) {
        if (deck.size() < kFewestAllRounders && definition(card)->targetType == TargetType::Ground_Air)
            deck.push_back(card);
    }
    for (const TurretItemPtr& card : best) {
        if (deck.size() == PlayerTurrets::kDeckSize || HoldsCard(deck, card)) continue;
        // Fills up by rank, but takes a specialist only while the deck has none; a utility tower
        // from the first pass counts as one. With few types owned, the deck stays short.
        if (!isSpecialist(card) || std::ranges::none_of(deck, isSpecialist)) deck.push_back(card);
    }
    return deck;
}

void EquipBestCards() {
    Equip(ChooseTowers());
    Cards<AbilityItem> abilities = BestOfEachType<AbilityItem>();
    // The minimum makes this a cut only; a short list is not padded with null cards.
    abilities.resize(std::min<size_t>(abilities.size(), CurrentInventory().maxAbilitySelectAllowed));
    Equip(abilities);
}

// An upgrade that can be paid for now. The list is rebuilt after each purchase, since the balances
// have changed by then.
struct Purchase {
    int coins = 0;
    std::function<void()> buy;
};

template <class Card>
void ListLevelUps(std::vector<Purchase>& purchases) {
    for (const CardPtr<Card>& card : CurrentDeckList<Card>().Items()) {
        if (!CardQueries<Card>::IsUpgradeable(*card)) continue;
        const LevelupCost* cost = FindLevelupCost(card->level + 1);
        if (!CurrentInventory().EnoughLegendaryToken(cost)) continue;
        // Legendary tokens are taken here, separately from LevelUp, and only where the level costs
        // any.
        const auto buy = [card, cost] {
            CardLevelling<Card>::LevelUp(CurrentInventory(), cost, card, false);
            if (cost->LegendaryTokens > 0)
                Hub().DecreaseCurrency(cost->LegendaryTokens, CurrencyType::LegendaryToken,
                                       CardFamily<Card>::kUpgradeReason);
        };
        purchases.push_back({cost->CoinCost, buy});
    }
}

int NextHallUpgrade() {
    // The number of upgrades made doubles as the number of the next: after three, the next is
    // number 3.
    return CurrentProfile().mainHallStatLevels->levelupCount;
}

void UpgradeHall() {
    AppData::Instance()->UpgradeMainHall(AppData::GetMainHallUpgradeType(NextHallUpgrade()));
}

void ListHallUpgrade(std::vector<Purchase>& purchases) {
    if (CurrentProgression().IsFeatureLocked(FeatureType::SkillTab)) return;
    if (!AppData::Instance()->IsMainHallUpgradeAvailable(NextHallUpgrade())) return;
    const int coins = AppData::Instance()->GetMainHallUpgradeCost(NextHallUpgrade());
    if (coins > Hub().GetCurrencyBalance(CurrencyType::Coin)) return;
    const auto buy = [coins] {
        // Paid here because UpgradeHall charges nothing itself; MakeMax relies on that.
        Hub().DecreaseCurrency(coins, CurrencyType::Coin, SinkSourceReason::SkillUpgrade);
        UpgradeHall();
    };
    purchases.push_back({coins, buy});
}

/// False when nothing more can be paid for.
bool BuyCheapestUpgrade() {
    std::vector<Purchase> purchases;
    ListLevelUps<TurretItem>(purchases);
    ListLevelUps<AbilityItem>(purchases);
    ListHallUpgrade(purchases);
    if (purchases.empty()) return false;
    // Compares coins only, not tokens. On a tie the first listed wins: towers, then abilities,
    // then the hall.
    std::ranges::min_element(purchases, {}, &Purchase::coins)->buy();
    return true;
}

void MakeFair(Harness& game, int chapter) {
    CurrentProgression().lastUnlockedChapter = 0;
    // The division repeats each chapter before going on: were kRunsOfEachChapter 3, chapter 2
    // would give 0, 0, 0, 1, 1, 1. For chapter 0 nothing is won, but the deck and hall are still
    // improved.
    for (int run = 0; run < chapter * kRunsOfEachChapter; ++run)
        WinChapter(game, run / kRunsOfEachChapter);
    ProgressionSystem::Instance()->mustShowRateUS = false;
    ImproveDeckAndHall();
}

template <class Family>
void GrantTopCards() {
    constexpr RarityType kTop = CardProgressionRules::MaxRank;
    for (const auto type : EnumValues<typename Family::Type>()) {
        // Stored levels count from 0 and displayed ones from 1, so a displayed maximum of 10 is
        // stored as 9.
        if (type != Family::Type::None)
            Family::AddCard(type, kTop)->level = CardProgressionRules::GetMaxDisplayLevel(kTop) - 1;
    }
}

void MakeMax() {
    GrantTopCards<TurretRewards>();
    GrantTopCards<AbilityRewards>();
    // Set before equipping, because EquipBestCards cuts the abilities to this number.
    CurrentInventory().maxAbilitySelectAllowed = kMostAbilities;
    EquipBestCards();
    while (NextHallUpgrade() <= AppData::Instance()->TryGetMainHallMaxUpgradeNumber().value())
        UpgradeHall();
}

/// Gives the number of names that are cards of this family.
template <class Card, class Family>
size_t ReplaceDeck(const std::vector<std::string>& names) {
    Cards<Card> old = CurrentDeckList<Card>().Items();
    std::ranges::stable_sort(old, {}, [](const auto& card) { return std::pair(card->rarityType, card->level); });
    // New cards take the rank and level of the middle card, so a named deck is about as strong as
    // the one it replaces. Of six sorted cards this is the fourth. The current deck must hold a
    // card, or at() throws.
    const Card middling = *old.at(old.size() / 2);

    Cards<Card> deck;
    for (const std::string& name : names) {
        const auto type = ParseEnum<typename Card::Type>(name);
        // A name from the other family is skipped here and counted by that family's call.
        if (!type) continue;
        deck.push_back(Family::AddCard(*type, middling.rarityType));
        deck.back()->level = middling.level;
    }
    if (!deck.empty()) Equip(deck);
    return deck.size();
}

template <class Card>
void Regrade(CardGrade grade) {
    for (const CardPtr<Card>& card : CurrentDeckList<Card>().Items()) {
        card->rarityType = grade.rank;
        card->level = grade.level;
    }
}

void ScaleEnemyDamage(float factor) {
    for (EnemiesLevelData& enemy : AppData::Instance()->enemyLevelResources->enemyLevelDatas) {
        enemy.firstLevel.Damage *= factor;
    }
    // Run again so that what it derives from firstLevel follows the new damage.
    AppData::Instance()->enemyLevelResources->OnDeserialized();
    for (BossLevelData& boss : AppData::Instance()->bossLevelResources->bossLevelData)
        boss.Damage *= factor;
}

void ScaleHallHealth(Harness& game, float factor) {
    // The hall's health can be replaced only once the battle has set it up.
    game.WaitUntil([] { return battle::GameManager::Instance()->IsBooted(); });
    const auto health = battle::LevelManager::Instance()->MainHall()->HealthComponent();
    health->Init(health->GetMaxHealth() * factor);
}

} // namespace

void WinChapter(Harness& game, int chapter) {
    AppData::Instance()->SetCurrentChapter(chapter);
    // Reads the current chapter, so the chapter has to be set first.
    const ChapterConfig& config = AppData::Instance()->GetCurrentLevelConfig();
    BattleRewards rewards(config, false, std::nullopt);
    const int waves = config.waveConfig.WaveCount();
    for (int wave = 0; wave < waves; ++wave) {
        // One enemy per wave carries the wave's prints and is reported dead at once. Its id is the
        // wave plus one in both calls; they must match for the prints to be credited.
        rewards.Prints().AssignWavePrintRewards(wave, {{.InstanceId = wave + 1, .MaxHealth = 1}});
        rewards.Prints().ProcessEnemyDeathRewards(wave + 1, {});
    }
    for (int kill = 0; kill < config.waveConfig.GetTotalEnemy(); ++kill)
        rewards.CollectKillCoins();
    // waveIndex counts from 0, so a win after 10 waves reports 9.
    rewards.ReceiveReward({.isWin = true, .waveIndex = waves - 1});
    ProgressionSystem::Instance()->Levelup(chapter);
    OpenChests(game);
}

void ImproveDeckAndHall() {
    // Merging comes first because cards are chosen by rank, and equipping precedes buying because
    // only cards in the deck are levelled.
    MergeEverything();
    EquipBestCards();
    while (BuyCheapestUpgrade()) {
    }
}

void OpenChests(Harness& game) {
    // The list is emptied before the first chest is opened, so a change to it by a reward cannot
    // disturb the loop.
    for (const auto& chest : std::exchange(CurrentProfile().chestData->Chests, {}))
        game.Await(ChestRewardHelper::ReceiveChestReward(*chest));
}

void GiveStrength(Harness& game, const Contender& contender) {
    // Checked before anything is changed. The message counts chapters from 1, so index 12 is
    // reported as 13.
    if (contender.chapter < 0 || contender.chapter >= std::ssize(AppData::Instance()->GetChapters()))
        throw std::invalid_argument(fmt::format("there is no chapter {}", contender.chapter + 1));
    if (contender.strength == Strength::fresh) EquipBestCards();
    if (contender.strength == Strength::fair) MakeFair(game, contender.chaptersWon.value_or(contender.chapter));
    if (contender.strength == Strength::max) MakeMax();

    const size_t known = ReplaceDeck<TurretItem, TurretRewards>(contender.deck) +
                         ReplaceDeck<AbilityItem, AbilityRewards>(contender.deck);
    // Each name should be known to one family: five names with one misspelt add up to 4. The deck
    // has already been replaced when this throws.
    if (known != contender.deck.size()) throw std::invalid_argument("the deck names a card that does not exist");
    if (contender.grade) {
        Regrade<TurretItem>(*contender.grade);
        Regrade<AbilityItem>(*contender.grade);
    }
    // Done last, because the simulated wins have moved the current chapter.
    AppData::Instance()->SetCurrentChapter(contender.chapter);
}

void BootToBattle(Harness& game, const Contender& contender) {
    const auto edit = [&] { GiveStrength(game, contender); };
    BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = contender.chapter, .edit = edit});
    AppData::Instance()->SetGameMode(contender.isEpic ? GameMode::Epic : GameMode::Normal);
    AppData::Instance()->SetCurrentChapter(contender.chapter);
    ChapterHealthModifier& health = AppData::Instance()->chapterHealthModifierSo->Data;
    // Multiplies the chapter's own modifier instead of replacing it: 1.2 with a toughness of 2
    // gives 2.4. It is set before LoadGame so that the battle starts with it.
    health.chapterHpMult[contender.chapter] = health.GetModifier(contender.chapter) * contender.toughness;
    ScaleEnemyDamage(contender.ferocity);
    MyScene::LoadGame();
    WaitForScene(game, foundation::SceneType::Game);
    // The hall grows by the same factor as the damage, so it withstands about as many hits as
    // before, while the rest of the battle feels the difference.
    if (contender.ferocity != 1) ScaleHallHealth(game, contender.ferocity);
}

} // namespace support
