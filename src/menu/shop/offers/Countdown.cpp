#include "menu/shop/offers/Countdown.h"

#include "app/time/TimeManager.h"
#include "engine/ui/Text.h"
#include "foundation/text/StringHelper.h"

namespace menu {

Task<> CountDown(Ref<Text> label, DateTime end) {
    do {
        label->SetText(StringHelper::GetRemainingTimeString(end - app::TimeManager::UtcNow()));
        co_await Seconds(1);
    } while (app::TimeManager::UtcNow() < end);
}

} // namespace menu
