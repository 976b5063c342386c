/*
 * Writes tagged breadcrumbs to the crash reporter and, for warnings and errors, to the engine's
 * log as well. Both louder functions pass through Log, so they share its prefix and its protection
 * against a failing reporter. AssignSprite sets an image's picture first and then reports it, with
 * DescribeSprite supplying the text.
 */
#include "foundation/logging/OrvCrashDebug.h"

#include "engine/Application.h"
#include "engine/render/Texture.h"
#include "engine/scene/Prefab.h"
#include "engine/ui/Image.h"
#include "platform/Platform.h"
#include "platform/analytics/AppAnalytics.h"

namespace foundation::OrvCrashDebug {
namespace {

constexpr const char* kPrefix = "[ORV_CRASH_DEBUG] ";

} // namespace

void Log(const std::string& message) {
    // Without a crash reporter the message is dropped silently.
    try {
        if (Device().crashReporter) Device().crashReporter->Log(kPrefix + message);
    } catch (const std::exception&) {
        // A lost breadcrumb must not stop the payment or scene change that left it.
    }
}

void LogWarning(const std::string& message) {
    engine::Log::Warning(kPrefix + message);
    Log(message);
}

void LogError(const std::string& message) {
    engine::Log::Error(kPrefix + message);
    Log(message);
}

std::string DescribeSprite(const Sprite& sprite) {
    if (!sprite) return "sprite=null";
    const auto texture = sprite.GetTexture();
    // A 64x32 sprite "coin" on a 256x256 texture gives "sprite=coin, rect=64x32, texture=coin,
    // textureSize=256x256".
    return fmt::format("sprite={}, rect={:.0f}x{:.0f}, texture={}, textureSize={}", sprite.Name(), sprite.Size().x,
                       sprite.Size().y, texture ? sprite.Name() : "null",
                       texture ? fmt::format("{}x{}", texture->Width(), texture->Height()) : "unknown");
}

std::string DescribeVideoClip(const Prefab& clip, Vec2i size) {
    if (!clip) return "videoClip=null";
    // A clip is a live scene: it has no length, and plays at the game's frame rate.
    return fmt::format("videoClip={}, size={}x{}, length=0, frameRate={}", clip.Path(), size.x, size.y,
                       Application::TargetFrameRate());
}

void AssignSprite(Ref<Image> image, const Sprite& sprite, const std::string& context, bool disableWhenNull) {
    if (!image) {
        LogError(context + " targetImage=null");
        return;
    }
    image->SetSprite(sprite);
    // With the flag set, a null sprite disables the image and a real one enables it again;
    // otherwise the enabled state is left alone.
    if (disableWhenNull) image->SetEnabled(bool(sprite));
    const std::string& name = image->Owner()->Name();
    if (sprite)
        Log(fmt::format("{} assigned {} to image={}", context, DescribeSprite(sprite), name));
    else
        LogWarning(fmt::format("{} assigned null sprite to image={}", context, name));
}

} // namespace foundation::OrvCrashDebug
