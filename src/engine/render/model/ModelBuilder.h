#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace engine {

class Mesh;
struct XmlElement;

/// Merges authored shapes into meshes. Each is built once and shared.
class ModelBuilder {
public:
    /// The model in content/models/<path>.xml. Throws `JsonError` when there is no such file.
    static std::shared_ptr<const Mesh> Load(const std::string& path);
    /// The model made of those of a template element's children that are shapes.
    static std::shared_ptr<const Mesh> BuildInline(const XmlElement& element);
    static bool IsShapeTag(std::string_view tag);
};

} // namespace engine
