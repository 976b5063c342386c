/*
 * Looks up entries in authored lists and answers a miss with an empty value instead of an
 * exception. The indexed lookups share one bounds check, which logs the complaint it is given.
 * Lookups by name scan from the front, so the first of two equal names wins.
 */
#include "foundation/resources/Collections.h"

#include "engine/core/Log.h"

#include <algorithm>

namespace foundation {

using namespace engine;

namespace {

template <class T>
bool Holds(const std::vector<T>& list, int index, const std::string& complaint) {
    // The signed size lets a negative index compare correctly: with three items 0 to 2 pass, while
    // -1 and 3 are logged.
    if (index >= 0 && index < std::ssize(list)) return true;
    Log::Error(complaint);
    return false;
}

std::string OutOfRange(const std::string& name, const char* kind) {
    return "Index Out of range in " + name + " " + kind + " collection";
}

} // namespace

Sprite SpriteCollection::GetSpriteByIndex(int index) const {
    return Holds(spriteItems, index, OutOfRange(name, "sprite")) ? spriteItems[index] : Sprite();
}

Sprite SpriteCollection::FindSprite(std::string_view spriteName) const {
    const auto found = std::ranges::find(spriteItems, spriteName, &Sprite::Name);
    return found == spriteItems.end() ? Sprite() : *found;
}

SpriteData SpriteCollectionByName::operator[](int index) const {
    return Holds(spriteItems, index, OutOfRange(name, "sprite")) ? spriteItems[index] : SpriteData();
}

Sprite SpriteCollectionByName::operator[](std::string_view spriteName) const {
    // Matches the authored spriteName, which may differ from the picture's own name that
    // SpriteCollection::FindSprite compares.
    const auto found = std::ranges::find(spriteItems, spriteName, &SpriteData::spriteName);
    if (found != spriteItems.end()) return found->iconSprite;
    Log::Error("sprite " + std::string(spriteName) + " not in sprite collection");
    return {};
}

Color ColorCollection::operator[](int index) const {
    return Holds(colorItems, index, OutOfRange(name, "color")) ? colorItems[index] : Color::Clear();
}

std::string DataCollection::operator[](int index) const {
    return Holds(collection, index, "Index out of range") ? collection[index] : std::string();
}

} // namespace foundation
