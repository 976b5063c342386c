#include "menu/frame/pager/GuildTabUI.h"

namespace menu {

REGISTER_COMPONENT(GuildTabUI)

} // namespace menu
