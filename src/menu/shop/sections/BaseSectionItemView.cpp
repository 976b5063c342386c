#include "menu/shop/sections/BaseSectionItemView.h"

namespace menu {

REGISTER_COMPONENT(BaseSectionItemView)

} // namespace menu
