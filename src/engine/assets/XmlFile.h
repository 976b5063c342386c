#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// One element of an authored XML file.
struct XmlElement {
    struct Attribute {
        std::string name;
        std::string value;
    };

    /// Null when the attribute is absent.
    const std::string* Find(std::string_view attribute) const;
    std::string Get(std::string_view attribute) const;
    void ReportProblem(std::string_view message) const;

    std::string name;
    std::vector<Attribute> attributes;
    std::vector<XmlElement> children;
    std::string text;
    std::string_view file;
    int line = 0;
};

/// The root element of a content file, kept for the run. Null, with a reported problem, if it is missing or broken.
const XmlElement* LoadXml(const std::string& path);

} // namespace engine
