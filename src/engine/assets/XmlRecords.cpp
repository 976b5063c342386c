/*
 * Bridges XML elements and the field readers: attributes become a Json object that the record's
 * own read function takes in, and failures surface as reports or as JsonError.
 */
#include "engine/assets/XmlRecords.h"

#include "engine/assets/Content.h"

#include <fmt/core.h>

namespace engine {

void detail::ReadAttributes(const XmlElement& element, const Field& record) {
    Json attributes = Json::MakeObject();
    // Attributes carry no line of their own, so their faults point at the element's line.
    attributes.SetLine(element.line);
    for (const auto& [name, value] : element.attributes)
        attributes.Set(name, value).SetLine(element.line);
    ContentReader reader(element.file);
    record.read(record.address, attributes, reader);
}

void ForEachChild(const XmlElement& element, const std::function<void(const XmlElement&)>& read) {
    for (const XmlElement& child : element.children) {
        try {
            read(child);
        } catch (const JsonError& error) {
            child.ReportProblem(error.what());
        }
    }
}

const XmlElement& RequireXml(std::string_view folder, std::string_view path) {
    const std::string file = fmt::format("{}/{}.xml", folder, path);
    // Asking Exists first means that a missing file only throws and is not also reported by
    // LoadXml.
    const XmlElement* root = Content::Exists(file) ? LoadXml(file) : nullptr;
    if (!root) throw JsonError(fmt::format("{} is missing or broken", file));
    return *root;
}

} // namespace engine
