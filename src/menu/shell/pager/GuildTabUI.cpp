#include "menu/shell/pager/GuildTabUI.h"

namespace menu {

REGISTER_COMPONENT(GuildTabUI)

} // namespace menu
