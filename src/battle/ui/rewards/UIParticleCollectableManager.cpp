#include "battle/ui/rewards/UIParticleCollectableManager.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "battle/GameUI.h"
#include "battle/ui/screen/HeaderUI.h"
#include "engine/core/Strings.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Bitmap.h"
#include "foundation/graphics/SpriteTool.h"
#include "foundation/scene/MyScene.h"
#include "foundation/tween/UIMotion.h"

#include <algorithm>

namespace battle {

REGISTER_COMPONENT(UIParticleCollectableManager)

namespace {

constexpr Color kInk = Color::Rgb(0x1b2140);
constexpr int kEdgeWidth = 7;
constexpr int kSolidAlpha = 128;
constexpr float kFewestParticles = 5;
constexpr float kMostParticles = 20;
constexpr int kMostPictures = 10;
constexpr float kEmissionInMoves = 1.55f;
/// Interface units a second, for each unit of start speed.
constexpr float kSpeedUnit = 55;

bool IsGem(UIParticleType type) {
    return type == UIParticleType::Gem || type == UIParticleType::InGameGem;
}

EClipType SoundOf(UIParticleType type) {
    if (IsGem(type)) return EClipType::GemEarn;
    return type == UIParticleType::Coin ? EClipType::CoinEarn : EClipType::MedalGain;
}

Vec2 StartSpeedOf(UIParticleType type) {
    if (IsGem(type)) return {5.5f, 9};
    return type == UIParticleType::Coin ? Vec2(6, 10.5f) : Vec2(5, 8.5f);
}

/// A particle leaves fast, hardly feels its target at first, and shrinks as it is pulled in.
void ApplyCollectableMotion(ParticleSystem& emitter, UIParticleType type) {
    emitter.unscaledTime = true;
    emitter.loop = false;
    emitter.duration = UIMotion::MoveDuration() * kEmissionInMoves;
    emitter.lifetime = type == UIParticleType::Coin ? Vec2(0.92f, 1.18f) : Vec2(1, 1.26f);
    emitter.speed = StartSpeedOf(type) * kSpeedUnit;
    emitter.speedOverLife = Curve::Smooth({{0, 0.64f}, {0.24f, 0.96f}, {0.72f, 0.88f}, {1, 0.48f}});
    emitter.pullOverLife = Curve::Smooth({{0, 0}, {0.3f, 0.04f}, {0.74f, 0.74f}, {1, 1}});
    emitter.sizeOverLife = Curve::Smooth({{0, 0.76f}, {0.2f, 1.02f}, {0.78f, 0.94f}, {1, 0.52f}});
}

void Burst(ParticleSystem& emitter, Vec3 position, UIParticleType type, int count) {
    emitter.StopAndClear();
    emitter.GetTransform()->SetPosition(position);
    ApplyCollectableMotion(emitter, type);
    emitter.count = count;
    emitter.Play();
}

void TintTexture(Bitmap& texture, Color color) {
    for (int y = 0; y < texture.Height(); ++y) {
        for (int x = 0; x < texture.Width(); ++x)
            texture.At(x, y) = Pixel::From(texture.At(x, y).ToColor() * color);
    }
}

/// A slab's edge is a picture of its own, which a flying one lacks.
void InkEdge(Bitmap& texture) {
    const Bitmap body = texture;
    const auto isOutside = [&](int x, int y) {
        return x < 0 || y < 0 || x >= body.Width() || y >= body.Height() || body.At(x, y).a < kSolidAlpha;
    };
    for (int y = 0; y < body.Height(); ++y) {
        for (int x = 0; x < body.Width(); ++x) {
            const bool isEdge = isOutside(x - kEdgeWidth, y) || isOutside(x + kEdgeWidth, y) ||
                                isOutside(x, y - kEdgeWidth) || isOutside(x, y + kEdgeWidth);
            if (isEdge && !isOutside(x, y)) texture.At(x, y) = Pixel::From(kInk);
        }
    }
}

/// Whether the reward is of one of the types, or its text or its icon's own name holds one of the words.
bool Resembles(const RewardItemDTO& item, std::initializer_list<RewardType> types,
               std::initializer_list<std::string_view> words) {
    if (std::ranges::find(types, item.rewardType) != types.end()) return true;
    const std::string iconPath = item.icon ? item.icon.Name() : "";
    const std::string names = ToLower(item.text + " " + iconPath.substr(iconPath.rfind('/') + 1));
    return std::ranges::any_of(words, [&](std::string_view word) { return Contains(names, word); });
}

Ref<Transform> FindNamed(std::string_view name) {
    const Ref<SceneObject> object = Scenes::FindObject(name);
    return object ? object->GetTransform() : nullptr;
}

Ref<Transform> TargetIn(const ICurrencyHeader& header, UIParticleType type) {
    if (IsGem(type)) return header.GemTarget();
    return type == UIParticleType::Coin ? header.CoinTarget() : header.XpTarget();
}

} // namespace

void UIParticleCollectableManager::OnCreated() {
    for (int i = 0; i < rewardPoolSize; ++i) {
        const Ref<ParticleSystem> emitter =
            rewardItemParticleTemplate.Instantiate<ParticleSystem>(rewardParticleParent);
        emitter->attractor = rewardParticleTarget;
        emitter->OnParticleEnded.Subscribe(this, [] { app::PlaySfx(EClipType::Bong); });
        emitter->SetActive(false);
        rewardParticlePool.push_back(emitter);
    }
}

Ref<ICurrencyHeader> UIParticleCollectableManager::GetActiveHeader() {
    const Ref<app::NavigationManager> navigation = app::NavigationManager::Instance();
    const Ref<IUIView> menuHeader = navigation ? navigation->HeaderUI() : nullptr;
    if (menuHeader && (menuHeader.As<Component>()->IsActive() || !GameUI::IsExist()))
        return menuHeader.As<ICurrencyHeader>();
    return GameUI::IsExist() ? GameUI::Instance()->GetHeaderUI() : nullptr;
}

void UIParticleCollectableManager::SpawnParticle(Vec3 position, UIParticleType type, float amount, bool isMainMenu,
                                                 Ref<Transform> attractorTarget) {
    if (type == UIParticleType::Xp) {
        Start(SpawnXpParticleAndAnimateHeaderAsync(position, amount, isMainMenu, attractorTarget));
    } else {
        Start(SpawnParticleAsync(position, type, amount, isMainMenu, attractorTarget));
    }
}

Task<> UIParticleCollectableManager::SpawnParticleAsync(Vec3 position, UIParticleType type, float amount,
                                                        bool isMainMenu, Ref<Transform> attractorTarget) {
    const Ref<ParticleSystem> emitter = EmitterOf(type);
    if (!emitter) co_return;
    if (const Ref<Transform> target = attractorTarget ? attractorTarget : FindTarget(type, isMainMenu))
        emitter->attractor = target;
    Burst(*emitter, position, type, TruncateToInt(std::clamp(amount, kFewestParticles, kMostParticles)));
    app::PlaySfx(SoundOf(type));
    co_await While([emitter] { return emitter->IsPlaying(); });
}

Task<> UIParticleCollectableManager::SpawnXpParticleAndAnimateHeaderAsync(Vec3 position, float amount, bool isMainMenu,
                                                                          Ref<Transform> attractorTarget) {
    const Ref<ICurrencyHeader> header = GetActiveHeader();
    if (header) header->PrepareProfileXpAnimation();
    try {
        co_await SpawnParticleAsync(position, UIParticleType::Xp, amount, isMainMenu, attractorTarget);
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
    if (header) co_await header->PlayProfileXpAnimation();
}

Ref<ParticleSystem> UIParticleCollectableManager::EmitterOf(UIParticleType type) const {
    if (IsGem(type)) return MyScene::GetCurrentScene() == SceneType::Game ? gemParticleImage2 : gemParticleImage;
    if (type == UIParticleType::Coin) return coinParticleImage;
    return type == UIParticleType::Xp ? xpParticleImage : nullptr;
}

Ref<Transform> UIParticleCollectableManager::FindTarget(UIParticleType type, bool isMainMenu) const {
    if (const Ref<ICurrencyHeader> header = GetActiveHeader()) {
        if (const Ref<Transform> target = TargetIn(*header, type)) return target;
    }
    if (type == UIParticleType::Coin) return FindNamed("CoinIcon-Image");
    if (!IsGem(type)) return {};
    if (const Ref<Transform> icon = FindNamed("GemIcon-Image")) return icon;
    return isMainMenu ? gemMainMenuTransform : gemGameplayTransform;
}

UIParticleType UIParticleCollectableManager::ParticleTypeOf(const RewardItemDTO& item) {
    using enum RewardType;
    if (Resembles(item, {GoldenKey, SilverKey, ReviveCoin, SpinnerTicket}, {"revive", "heart", "key", "ticket"}))
        return UIParticleType::None;
    if (Resembles(item, {Coin, CoinToken, CoinHours, OfflineCoinHours}, {"coin"})) return UIParticleType::Coin;
    if (Resembles(item, {Gem}, {"gem"})) return UIParticleType::Gem;
    if (Resembles(item, {DailyMedal, WeeklyMedal, Xp}, {"xp"})) return UIParticleType::Xp;
    return UIParticleType::None;
}

void UIParticleCollectableManager::SpawnRewardParticle(Vec3 position, const RewardItemDTO& item, int amount) {
    const UIParticleType type = ParticleTypeOf(item);
    if (type == UIParticleType::None) {
        SpawnPictureBurst(position, item, amount);
    } else {
        SpawnParticle(position, type, static_cast<float>(amount));
    }
}

void UIParticleCollectableManager::SpawnPictureBurst(Vec3 position, const RewardItemDTO& item, int amount) {
    if (!item.background || !item.icon) {
        BetterDebug::LogWarning("[UIParticleCollectableManager] Skipping particle — null sprite for reward '" +
                                item.text + "'");
        return;
    }
    Bitmap background = SpriteTool::SpriteToTexture(item.background);
    TintTexture(background, item.color);
    InkEdge(background);

    const Ref<ParticleSystem> emitter = GetAvailableRewardParticle();
    emitter->sprite = SpriteTool::MixSprites(background, SpriteTool::SpriteToTexture(item.icon));
    emitter->SetActive(true);
    Burst(*emitter, position, UIParticleType::None, std::clamp(amount, 1, kMostPictures));
}

Ref<ParticleSystem> UIParticleCollectableManager::GetAvailableRewardParticle() {
    const Ref<ParticleSystem> oldest = rewardParticlePool.at(nextRewardIndex);
    nextRewardIndex = (nextRewardIndex + 1) % rewardParticlePool.size();
    return oldest;
}

} // namespace battle
