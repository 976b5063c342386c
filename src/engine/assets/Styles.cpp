/*
 * Gathers the authored styles and named colours into two maps when the sheet is built, and answers
 * lookups from them. The style map holds pointers into the element trees that LoadXml keeps for
 * the run, so no style is copied. When a name repeats, the first entry wins, in the sorted order
 * of the files, and the later one is reported.
 */
#include "engine/assets/Styles.h"

#include "engine/assets/Content.h"
#include "engine/assets/XmlFile.h"
#include "engine/core/RunState.h"

namespace engine {

namespace {
struct StyleSheet {
    StyleSheet() {
        for (const std::string& name : Content::List("styles", ".xml")) {
            const XmlElement* root = LoadXml("styles/" + name + ".xml");
            if (!root) continue;
            for (const XmlElement& entry : root->children)
                Add(entry);
        }
    }

    void Add(const XmlElement& entry) {
        const std::string name = entry.Get("name");
        if (entry.name == "Style") {
            // A Style without "for" gets an empty element name in its key, which is the general
            // entry that Find falls back to.
            if (!styles.try_emplace({entry.Get("for"), name}, &entry).second) entry.ReportProblem("repeated style");
            return;
        }
        const auto color = Color::FromHex(entry.Get("value"));
        if (entry.name != "Color" || !color) return entry.ReportProblem("expected a Style, or a Color with a value");
        if (!colors.try_emplace(name, *color).second) entry.ReportProblem("repeated colour");
    }

    std::map<std::string, Color> colors;
    std::map<std::pair<std::string, std::string>, const XmlElement*> styles;
};
RunState<StyleSheet> sheet;
} // namespace

std::optional<Color> Styles::FindColor(const std::string& name) {
    // Authored colours are looked up first, so a sheet may redefine white, black or clear.
    if (const auto found = sheet->colors.find(name); found != sheet->colors.end()) return found->second;
    if (name == "white") return Color::White();
    if (name == "black") return Color::Black();
    if (name == "clear") return Color::Clear();
    return std::nullopt;
}

const XmlElement* Styles::Find(const std::string& element, const std::string& name) {
    auto found = sheet->styles.find({element, name});
    if (found == sheet->styles.end()) found = sheet->styles.find({"", name});
    return found == sheet->styles.end() ? nullptr : found->second;
}

} // namespace engine
