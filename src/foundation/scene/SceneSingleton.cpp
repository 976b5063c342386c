/*
 * Logs the warning for singleton templates whose scene search found no instance.
 */
#include "foundation/scene/SceneSingleton.h"

namespace foundation {

void WarnOfMissingSingleton(const std::type_info& type) {
    engine::Log::Warning("[Singleton] No instance of " + engine::TypeName(type) + " found in scene.");
}

} // namespace foundation
