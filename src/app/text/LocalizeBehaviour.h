#pragma once

#include "app/text/TextProLocalizationSettings.h"
#include "foundation/text/StringTables.h"

namespace app {

/// Restyles its own object for the selected language, when it is enabled and whenever the language changes. Each kind
/// has `overrides`, by language, which win over the language's settings.
class LocalizeBehaviour : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    template <class T>
    using Overrides = std::map<Languages, T>;

    virtual void Localize(const LanguageData& language) = 0;

    template <class T>
    static T Pick(const Overrides<T>& overrides, T fromSettings) {
        const auto own = overrides.find(ParseEnum<Languages>(StringTables::SelectedLocale()).value());
        return own == overrides.end() ? fromSettings : own->second;
    }

private:
    void Apply();
};

/// Spare: replaces the font.
class LocalizeFont : public LocalizeBehaviour {
    void Localize(const LanguageData& language) override;

    Overrides<Font> overrides;
    FIELDS(overrides)
    std::optional<Font> _baseFont;
};

/// Spare: replaces the outline, which a script with finer strokes may want thinner.
class LocalizeFontMaterial : public LocalizeBehaviour {
    void Localize(const LanguageData& language) override;

    Overrides<TextMaterial> overrides;
    FIELDS(overrides)
    std::optional<TextMaterial> _baseMaterial;
};

/// Adds the language's offset to the authored size.
class LocalizeFontSize : public LocalizeBehaviour {
    void Localize(const LanguageData& language) override;

    Overrides<float> overrides;
    FIELDS(overrides)
    std::optional<float> authoredSize;
};

/// Replaces the horizontal scale, which turns a picture round.
class LocalizeScale : public LocalizeBehaviour {
    void Localize(const LanguageData& language) override;

    Overrides<int> overrides;
    FIELDS(overrides)
};

/// Spare: replaces the alignment.
class LocalizeTextAlignment : public LocalizeBehaviour {
    void Localize(const LanguageData& language) override;

    Overrides<Alignment> overrides;
    FIELDS(overrides)
};

/// Spare: a `Text` already writes its digits in the player's form. Shows the number that a template typed into it as an
/// amount.
class LocalizeStaticNumberText : public LocalizeBehaviour {
    void Localize(const LanguageData& language) override;

    std::optional<std::string> authoredText;
};

} // namespace app
