/*
 * Checks what the analytics journal holds after currency, experience and a deck card change. The
 * test starts analytics first, makes each change through the real services, and then Sent reads
 * back the latest event of one name as a single string.
 */
#include "data/progression/PlayerXpService.h"
#include "support/MonetizationFixture.h"

namespace data {
namespace {

class DataAnalytics : public monetization::MonetizationFixture {
protected:
    /// The named values of the latest event of that name.
    std::string Sent(const std::string& event, std::initializer_list<const char*> keys) {
        // With no such event in the journal, size() - 1 wraps round to a huge index and at()
        // throws, so a missing event fails the test instead of reading past the end.
        const std::vector<Json> lines = Journal("event", event);
        std::string text;
        for (const char* key : keys)
            text += lines.at(lines.size() - 1)["parameters"][key].AsString() + ";";
        return text;
    }
};

TEST_F(DataAnalytics, CurrencyExperienceAndDeckChangesAreReported) {
    StartAnalytics();
    Grant(CurrencyType::Coin, 100);
    Hub().AddCurrency(20, CurrencyType::Coin, false, SinkSourceReason::Quest);
    EXPECT_EQ(Sent("Source", {"CurrencyType", "Amount", "Reason", "CurrentBalance"}), "Coin;20;Quest;120;");
    Hub().DecreaseCurrency(7, CurrencyType::Coin, SinkSourceReason::Revive);
    EXPECT_EQ(Sent("Sink", {"CurrencyType", "Amount", "Reason", "CurrentBalance"}), "Coin;7;Revive;113;");

    PlayerXpService::GrantXp(5, "first");
    PlayerXpService::GrantXp(750, "_offline-earning");
    // Zero XP must send no event: the latest one is still the 750 grant, whose balance is 5 + 750
    // = 755.
    PlayerXpService::GrantXp(0, "nothing");
    EXPECT_EQ(Sent("XP_Gained", {"XPAmount", "CurrentXpBalance", "Reason", "CurrentUserLevel"}),
              "750;755;offline earning;1;");

    AppData::LogEquip(*AddToDeck(AbilityType::Shield, RarityType::Rare));
    EXPECT_EQ(Sent("CardEquiped", {"CardType", "CardName", "CardRarity", "CurrentLevel"}), "Ability;Shield;Rare;0;");
}

} // namespace
} // namespace data
