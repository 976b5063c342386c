#pragma once

#include "app/text/DynamicTextExtensions.h"
#include "foundation/scene/SingletonComponent.h"
#include "foundation/text/StringTables.h"

namespace app {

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

    bool IsReady() const { return isReady; }
    void LoadStringTable();

private:
    Task<> LoadOnceLocaleIsKnown();

    bool isReady = false;
    Event<> textsChanged;
};

} // namespace app
