#pragma once

#include "engine/core/Color.h"

#include <optional>
#include <string>

namespace engine {

struct XmlElement;

/// The named colours and styles of content/styles/*.xml.
class Styles {
public:
    static std::optional<Color> FindColor(const std::string& name);
    /// The style made for that element (`for="Button"`), else the general one of that name, else null.
    static const XmlElement* Find(const std::string& element, const std::string& name);
};

} // namespace engine
