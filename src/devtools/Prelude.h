#pragma once

#include "foundation/Prelude.h"

namespace devtools {
using namespace data;
}
