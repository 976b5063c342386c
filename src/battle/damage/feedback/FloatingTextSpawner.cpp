#include "battle/damage/feedback/FloatingTextSpawner.h"

#include "engine/core/Localization.h"
#include "engine/render/Camera.h"
#include "engine/render/world/WorldPass.h"
#include "engine/text/GlyphPictures.h"
#include "engine/text/TextShaper.h"
#include "engine/tween/Curve.h"

#include <algorithm>

namespace battle {
namespace {

constexpr Color kInk = Color::Rgb(0x1b2140);
/// In font sizes.
constexpr float kOutline = 0.14f;
constexpr float kGlyphEdge = 0.5f;
/// Shares of a text's life.
constexpr float kFadedIn = 0.12f;
constexpr float kFadingOut = 0.72f;
/// Closer hits are taken for hits on one unit.
constexpr float kSameUnitDistance = 0.3f;
/// The room that a text needs across and up, in font sizes.
constexpr Vec2 kRoom{1.7f, 0.95f};
constexpr int kMostLines = 4;
/// Critical hits show over the health bars and the plain numbers.
constexpr DrawOrder kCritOrder{.onTop = true, .order = 1};

struct Letter {
    GlyphPicture picture;
    float advance = 0;
};

/// The letter in the title face, with digits as the language writes them. Each is shaped once.
const Letter& LetterOf(char ascii) {
    static std::map<std::pair<char, bool>, Letter> letters;
    const bool isPersian = Localization::CurrentScript().persianNumbers;
    const auto [entry, isNew] = letters.try_emplace({ascii, isPersian});
    if (!isNew) return entry->second;

    const auto shaped = ShapeText({&ascii, 1}, {.font = Font::Title, .markup = false, .persianNumbers = isPersian});
    for (const ShapedParagraph& paragraph : shaped->paragraphs) {
        for (const ShapedGlyph& glyph : paragraph.glyphs)
            entry->second = {PictureOfGlyph(*glyph.face, glyph.id), glyph.advance};
    }
    return entry->second;
}

/// Centred on the origin, one unit to a font size, and grown outwards by `growth`.
void AddLine(DrawList& list, std::string_view text, Color color, float growth) {
    float pen = 0;
    for (const char ascii : text)
        pen -= LetterOf(ascii).advance / 2;

    const GlyphStyle style{.color = color, .edge = kGlyphEdge - growth / (2 * kGlyphFieldReach)};
    for (const char ascii : text) {
        const Letter& letter = LetterOf(ascii);
        Rect rect = letter.picture.bounds;
        rect.x += pen;
        if (letter.picture.sprite) list.AddGlyph(letter.picture.sprite, rect, style);
        pen += letter.advance;
    }
}

float AlphaAt(float life) {
    return std::min(InverseLerp(0, kFadedIn, life), 1 - InverseLerp(kFadingOut, 1, life));
}

float SizeAt(float life) {
    static const Curve size = Curve::Smooth({{0, 0.88f}, {0.16f, 1}, {1, 0.94f}});
    return size.Evaluate(life);
}

} // namespace

REGISTER_COMPONENT(FloatingTextSpawner)

Vec3 FloatingTextSpawner::FreePlaceAbove(Vec3 position) const {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return position;
    const Ref<Transform> eye = camera->GetTransform();
    const auto isTaken = [&](Vec3 place) {
        return std::ranges::any_of(texts, [&](const FloatingText& entry) {
            if (!entry.IsShown()) return false;
            const Vec3 apart = glm::abs(eye->InverseTransformDirection(entry.PlaceNow() - place));
            return apart.x < kRoom.x * fontSize && apart.y < kRoom.y * fontSize;
        });
    };
    for (int line = 0; line < kMostLines; ++line) {
        const Vec3 place = position + eye->Up() * (static_cast<float>(line) * kRoom.y * fontSize);
        if (!isTaken(place)) return place;
    }
    return position;
}

void FloatingTextSpawner::Spawn(std::string_view text, Vec3 position, bool isCrit, Color tint) {
    const auto jitter = [this] {
        return Random::Cosmetic().Range(-floatingTextHorizontalJitter, floatingTextHorizontalJitter);
    };
    const Vec3 place = FreePlaceAbove(position);
    newest = (newest + 1) % kCapacity;
    FloatingText& entry = texts[newest];
    entry.Write(text);
    entry.amount = 0;
    entry.origin = position;
    entry.shift = place - position;
    entry.velocity = floatingTextVelocity + Vec3{jitter(), 0, jitter()};
    entry.color = tint;
    entry.size = isCrit ? fontSize * critScale : fontSize;
    entry.isCrit = isCrit;
    entry.start = Time::Now();
    entry.end = entry.start + floatingTextLifetime;
}

void FloatingTextSpawner::Count(int amount, Vec3 position, bool isCrit, Color tint) {
    if (TryAddToFreshNumber(amount, position, tint)) return;
    Spawn(std::to_string(amount), position, isCrit, tint);
    texts[newest].amount = amount;
}

bool FloatingTextSpawner::TryAddToFreshNumber(int amount, Vec3 position, Color tint) {
    for (FloatingText& entry : texts) {
        const bool isFresh = entry.IsShown() && Time::Now() - entry.start < countingTime;
        if (!isFresh || entry.amount == 0 || entry.color != tint) continue;
        if (Distance(entry.origin, position) > kSameUnitDistance) continue;
        entry.amount += amount;
        entry.Write(std::to_string(entry.amount));
        return true;
    }
    return false;
}

int FloatingTextSpawner::ActiveCount() const {
    return static_cast<int>(std::ranges::count_if(texts, &FloatingText::IsShown));
}

void FloatingTextSpawner::Draw(WorldPass& pass) const {
    for (size_t step = 1; step <= kCapacity; ++step) {
        const FloatingText& entry = texts[(newest + step) % kCapacity];
        if (!entry.IsShown()) continue;
        const float life = entry.Age() / floatingTextLifetime;
        const float alpha = AlphaAt(life);
        DrawList& list = pass.Flat(entry.isCrit ? kCritOrder : Order());
        list.SetTransform(pass.GetView().Facing(entry.PlaceNow(), Vec2(entry.size * SizeAt(life))));
        AddLine(list, entry.Text(), kInk.WithAlpha(alpha * alpha), kOutline);
        AddLine(list, entry.Text(), entry.color.WithAlpha(entry.color.a * alpha), 0);
    }
}

} // namespace battle
