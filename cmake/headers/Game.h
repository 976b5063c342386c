#pragma once

#include "Engine.h"

#include "engine/Application.h"
#include "engine/assets/Asset.h"
#include "engine/core/Cancellation.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/scene/Prefab.h"
#include "engine/scene/Registry.h"
#include "engine/scene/Scenes.h"
