#pragma once

#include "engine/render/world/WorldRenderer.h"
#include "foundation/Prelude.h"

namespace battle {

/// Short ASCII texts that float up in the world and fade. Each is a few bytes in a fixed ring, whose oldest entry
/// makes way, and where it is follows from its age: only drawing pays for them.
class FloatingTextSpawner : public WorldRenderer {
public:
    struct FloatingText {
        std::array<char, 12> letters{};
        size_t length = 0;
        /// The number that the text shows, if it counts something.
        int amount = 0;
        Vec3 origin{0};
        /// To a place that was free.
        Vec3 shift{0};
        Vec3 velocity{0};
        Color color;
        float size = 0;
        bool isCrit = false;
        double start = 0;
        double end = 0;

        std::string_view Text() const { return {letters.data(), length}; }
        void Write(std::string_view text) { length = text.copy(letters.data(), letters.size()); }
        bool IsShown() const { return Time::Now() < end; }
        float Age() const { return static_cast<float>(Time::Now() - start); }
        Vec3 PlaceNow() const { return origin + shift + velocity * Age(); }
    };

    /// In the spawner's own colour.
    void Spawn(std::string_view text, Vec3 position, bool isCrit) { Spawn(text, position, isCrit, textColor); }
    void Spawn(std::string_view text, Vec3 position, bool isCrit, Color tint);
    int ActiveCount() const;
    const FloatingText& Newest() const { return texts[newest]; }

    void Draw(WorldPass& pass) const override;

protected:
    /// Adds to a number of this colour that has just appeared there, or starts one.
    void Count(int amount, Vec3 position, bool isCrit, Color tint);

private:
    static constexpr size_t kCapacity = 96;

    /// The first line at or above the position that no other text covers.
    Vec3 FreePlaceAbove(Vec3 position) const;
    bool TryAddToFreshNumber(int amount, Vec3 position, Color tint);

    bool HasAnythingToDraw() const override { return Newest().IsShown(); }

    Color textColor;
    /// In world units.
    float fontSize = 0.3f;
    float critScale = 1.35f;
    float floatingTextLifetime = 0.9f;
    Vec3 floatingTextVelocity{0, 1.15f, 0};
    float floatingTextHorizontalJitter = 0.18f;
    /// Seconds for which a number takes further hits in.
    float countingTime = 0.25f;
    FIELDS(textColor, fontSize, critScale, floatingTextLifetime, floatingTextVelocity, floatingTextHorizontalJitter,
           countingTime)

    std::array<FloatingText, kCapacity> texts;
    size_t newest = 0;
};

} // namespace battle
