#include "app/text/DynamicTexts.h"
#include "app/text/RichString.h"
#include "app/text/TextTableCheck.h"
#include "engine/assets/Content.h"
#include "engine/ui/Text.h"
#include "support/InterfaceTest.h"

namespace app {
namespace {

class Texts : public support::InterfaceTest {
protected:
    static void AddTexts(const std::string& locale, const std::string& json) {
        Content::Provide("texts/" + locale + "/DynamicText/test.json", json);
    }
};

TEST(TextParams, AreFilledInOnePassWithTheLongestMark) {
    EXPECT_EQ(WithParams("$1 for $2", "$2.99", "10 gems"), "$2.99 for 10 gems");
    EXPECT_EQ(WithParams("$10 $1 $11", {"a", "b", "c", "d", "e", "f", "g", "h", "i", "j"}), "j a a1");
    EXPECT_EQ(WithParams("$3 $", "a", "b"), "$3 $");
    EXPECT_EQ(WithParam("$ and $1", 7), "7 and 71");
}

TEST_F(Texts, AMissIsLoggedAndGivesNothing) {
    AddTexts("en", R"({"Blank": ""})");
    EXPECT_FALSE(IsValidTextKey("Blank"));
    EXPECT_EQ(Localize("Blank") + Localize("Absent"), "");
    ExpectError("Key 'Blank' has no value in table 'DynamicText'.");
    ExpectError("Key 'Absent' does not exist in table 'DynamicText'.");
}

TEST_F(Texts, ARichStringDecoratesAndExtendsItsParameters) {
    AddTexts("en", R"({"Boost": "$1 for $2", "Secs": "$ s"})");
    const std::vector sign{RichStringDecorator::SignColorDecorator};
    RichString text{"Boost", {{.value = "12", .decorators = sign}, {.key = "Secs", .value = "3"}}};
    EXPECT_EQ(text.Text({{0, false, "["}, {0, true, "%]"}}), "[<color=#65d92b>+12</color>%] for 3 s");
    text.Params[0].value = "0";
    EXPECT_EQ(text.Text(), "<color=#ff0000>0</color> for 3 s");
    EXPECT_EQ(RichString{"Absent"}.GetLocalizedText("plain"), "plain");
}

TEST_F(Texts, StylingFollowsTheLanguageWithoutCompounding) {
    Show(R"(<Text id="label" text="1000" fontSize="40" scale="2">
              <LocalizeStaticNumberText/><LocalizeScale/><LocalizeTextAlignment/>
              <LocalizeFontSize><overrides de="10"/></LocalizeFontSize>
              <LocalizeFont><overrides fa="Title"/></LocalizeFont>
            </Text>)");
    const Ref<Text> label = Get<Text>("label");
    StringTables::SetSelectedLocale("fa");
    EXPECT_EQ(label->GetTransform()->LocalScale().x, -1);
    EXPECT_EQ(label->GetAlignment(), Alignment::Right);
    EXPECT_EQ(label->GetFont(), Font::Title);

    StringTables::SetSelectedLocale("de");
    label->SetActive(false);
    label->SetActive(true);
    EXPECT_EQ(label->GetText(), "1.000");
    EXPECT_EQ(label->FontSize(), 50);
    EXPECT_EQ(label->GetFont(), Font::Body);
}

TEST_F(Texts, AnOutlineFollowsItsOwnOverrideThenTheLanguagesAndComesBack) {
    Content::Provide("design/TextProLocalizationSettings.json", R"({"languagesData": [
        {"LocaleName": "fa", "FontMaterial": {"outline": 0.02},
         "MaterialOverrides": [{"BaseMaterial": {"outline": 0.1}, "LocalizedMaterial": {"outline": 0.03}}]},
        {"LocaleName": "ru", "FontMaterial": {"outline": 0.04},
         "MaterialOverrides": [{"BaseMaterial": {"outline": 0.15}, "LocalizedMaterial": {"outline": 0.05}}]},
        {"LocaleName": "de", "FontMaterial": {"outline": 0.06}}]})");
    Show(R"(<Text id="label" outline="0.1" outlineColor="#000000">
              <LocalizeFontMaterial><overrides><de outline="0.07"/></overrides></LocalizeFontMaterial>
            </Text>)");
    for (const auto& [locale, outline] : {std::pair{"fa", 0.03f}, {"ru", 0.04f}, {"de", 0.07f}, {"en", 0.1f}}) {
        StringTables::SetSelectedLocale(locale);
        EXPECT_EQ(Get<Text>("label")->Outline(), outline) << locale;
    }
}

TEST_F(Texts, TheCheckFindsMissingTranslationsAndChangedPlaceholders) {
    for (const std::string& locale : StringTables::AvailableLocales())
        if (locale != "fr" && locale != "de") AddTexts(locale, R"({"Probe": "<color=#65d92b>$1</color> #2"})");
    AddTexts("de", R"({"Probe": "$1"})");
    CheckTextTables();
    std::erase_if(errors, [](const std::string& error) { return error.find("'Probe'") == std::string::npos; });
    EXPECT_EQ(errors.size(), 2u);
    ExpectError("has no text");
    ExpectError("has other placeholders");
}

} // namespace
} // namespace app
