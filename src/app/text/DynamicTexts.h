#pragma once

#include "app/text/DynamicTextExtensions.h"
#include "foundation/scene/SingletonComponent.h"
#include "foundation/text/StringTables.h"

namespace app {

/// The text of a key in the player's language, with its marks unfilled. A miss is logged and gives the empty text.
/// It needs no scene, so plain rules may call it too.
std::string Localize(std::string_view key);

class ILocalizedTextProvider {
public:
    virtual ~ILocalizedTextProvider() = default;
    /// Raised whenever a table has been loaded.
    virtual Event<>& TextsChanged() = 0;
    virtual std::string GetText(std::string_view key, std::string_view defaultValue) const = 0;
};

/// Holds the table "DynamicText" of the selected locale and answers lookups in it.
class DynamicTexts : public SingletonComponent<DynamicTexts>, public ILocalizedTextProvider {
public:
    void OnCreated() override;

    Event<>& TextsChanged() override { return textsChanged; }
    std::string GetText(std::string_view key, std::string_view defaultValue = {}) const override;
    std::string operator[](std::string_view key) const { return GetText(key); }
    /// Whether the key has a text; this never logs.
    bool IsValidKey(std::string_view key) const;

    bool IsReady() const { return _stringTable != nullptr; }
    void LoadStringTable();

private:
    Task<> LoadOnceLocaleIsKnown();

    std::shared_ptr<const StringTable> _stringTable;
    Event<> textsChanged;
};

/// Whether `Localize` has a text for the key; this never logs.
bool IsValidTextKey(std::string_view key);
/// The key stands for itself when it has no text.
std::string LocalizeOrKey(std::string_view key);

} // namespace app
