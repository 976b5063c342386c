#pragma once

// What every game file stands on. The game's namespaces use the names of `engine`, `foundation` and `data` as their
// own.

#include "engine/Application.h"
#include "engine/assets/Asset.h"
#include "engine/core/Cancellation.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/core/RunState.h"
#include "engine/scene/Prefab.h"
#include "engine/scene/Registry.h"
#include "engine/scene/Scenes.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/scene/SceneSingleton.h"

namespace foundation {
using namespace engine;
}
namespace analytics {
using namespace foundation;
}
namespace data {
using namespace foundation;
}
namespace app {
using namespace data;
}
namespace economy {
using namespace data;
}
namespace battle {
using namespace data;
}
namespace menu {
using namespace data;
}
namespace features {
using namespace data;
}
namespace tutorial {
using namespace data;
}
namespace online {
using namespace data;
}
namespace monetization {
using namespace data;
}
namespace boot {
using namespace app;
}
