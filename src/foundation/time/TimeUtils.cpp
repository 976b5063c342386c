#include "foundation/time/TimeUtils.h"

#include "app/time/TimeManager.h"

namespace foundation::TimeUtils {

bool IsTimePassed(DateTime targetTime) {
    return app::TimeManager::UtcNow() > targetTime;
}

bool IsTimePassed(TimeSpan duration, DateTime startTime) {
    return IsTimePassed(startTime + duration);
}

} // namespace foundation::TimeUtils
