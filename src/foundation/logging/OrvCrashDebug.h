#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Prefab;
class Sprite;
class Image;
} // namespace engine

/// Breadcrumbs that tell a crash report which pictures and clips the game was handling, whatever the logger switch
/// says.
namespace foundation::OrvCrashDebug {

/// To the crash reporter only.
void Log(const std::string& message);
/// These two also go to the engine's log.
void LogWarning(const std::string& message);
void LogError(const std::string& message);

std::string DescribeSprite(const Sprite& sprite);
std::string DescribeVideoClip(const Prefab& clip, Vec2i size);
/// Sets the image's picture and leaves a breadcrumb.
void AssignSprite(Ref<Image> image, const Sprite& sprite, const std::string& context, bool disableWhenNull = false);

} // namespace foundation::OrvCrashDebug
