#pragma once

#include "menu/frame/pager/TabScreen.h"

namespace menu {

/// The guild's page. It is empty and lies outside the strip: its tab only says that guilds are to come.
class GuildTabUI : public TabScreen {};

} // namespace menu
