#pragma once

#include <string>

// What the outside services are told about the build and the device.
namespace foundation {

bool IsDevelopmentBuild();
/// Every other device sells and reports as an Android one does.
bool IsIPhone();
std::string PlatformName();
/// The value of one of the build's settings, which must never be logged.
std::string Setting(const std::string& name);

} // namespace foundation
