#pragma once

#include "platform/DeviceInfo.h"

namespace platform {

class Files;

/// Asks the system and the current GL context. The device id is made up once and kept in the data folder.
DeviceInfo DescribeDesktop(Files& files);

} // namespace platform
