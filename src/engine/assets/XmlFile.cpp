/*
 * Turns an XML file into a tree of XmlElement values and keeps it under its path. LoadXml reads
 * the text and hands it to XmlParser, which copies the pugixml nodes so that the pugixml document
 * can go once Parse ends. Elements name their file by a view of the map's own key, so they must
 * not outlive that entry.
 */
#include "engine/assets/XmlFile.h"

#include "engine/assets/Content.h"
#include "engine/core/RunState.h"

#include <algorithm>
#include <pugixml.hpp>

namespace engine {

namespace {
// An empty value records that the file was missing or broken, so it is not read or reported again.
RunState<std::map<std::string, std::optional<XmlElement>>> files;

class XmlParser {
public:
    XmlParser(std::string_view file, std::string source) : file(file), source(std::move(source)) {}

    std::optional<XmlElement> Parse() {
        pugi::xml_document document;
        const pugi::xml_parse_result result = document.load_buffer(source.data(), source.size());
        if (result) return Convert(document.document_element());
        Content::ReportProblem(file, LineAt(result.offset), result.description());
        return std::nullopt;
    }

private:
    XmlElement Convert(pugi::xml_node node) {
        XmlElement element{.name = node.name(), .text = node.child_value(), .file = file};
        // The line is taken before the children are converted, since LineAt can only count
        // forward.
        element.line = LineAt(node.offset_debug());
        for (const pugi::xml_attribute attribute : node.attributes()) {
            element.attributes.push_back({attribute.name(), attribute.value()});
        }
        for (const pugi::xml_node child : node.children()) {
            if (child.type() == pugi::node_element) element.children.push_back(Convert(child));
        }
        return element;
    }

    /// Offsets only grow, so counting goes on from the last one.
    int LineAt(ptrdiff_t offset) {
        offset = std::clamp(offset, counted, ptrdiff_t(source.size()));
        line += int(std::count(source.begin() + counted, source.begin() + offset, '\n'));
        counted = offset;
        return line;
    }

    std::string_view file;
    std::string source;
    ptrdiff_t counted = 0;
    int line = 1;
};
} // namespace

const std::string* XmlElement::Find(std::string_view attribute) const {
    const auto found = std::ranges::find(attributes, attribute, &Attribute::name);
    return found == attributes.end() ? nullptr : &found->value;
}

std::string XmlElement::Get(std::string_view attribute) const {
    const std::string* value = Find(attribute);
    return value ? *value : "";
}

void XmlElement::ReportProblem(std::string_view message) const {
    Content::ReportProblem(file, line, message);
}

const XmlElement* LoadXml(const std::string& path) {
    const auto [entry, isNew] = files->try_emplace(path);
    if (isNew) {
        auto source = Content::Read(path);
        if (!source) Content::ReportProblem(path, 0, "there is no such file");
        if (source) entry->second = XmlParser(entry->first, std::move(*source)).Parse();
    }
    return entry->second ? &*entry->second : nullptr;
}

} // namespace engine
