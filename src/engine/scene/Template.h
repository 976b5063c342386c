#pragma once

#include "engine/core/Json.h"
#include "engine/core/Ref.h"

#include <deque>
#include <map>

namespace engine {

class SceneObject;
struct ComponentType;
struct XmlElement;

/// A template or scene file with its styles, nested templates and overrides worked in, ready to be copied.
struct Template {
    struct Node;

    /// The ids of one use of one file.
    struct Scope {
        /// Follows "id" or "id.innerId".
        Node* Find(std::string_view path) const;

        std::map<std::string, Node*, std::less<>> objects;
        std::map<std::string, const Scope*, std::less<>> nested;
        /// For a file whose root is a use of another: that one's ids show through.
        const Scope* base = nullptr;
    };

    struct Attribute {
        std::string name;
        Json value;
        const Scope* scope = nullptr;
        const XmlElement* source = nullptr;
    };
    using Attributes = std::vector<Attribute>;

    struct Part {
        const ComponentType* type = nullptr;
        Attributes attributes;
        const XmlElement* source = nullptr;
        /// The element that holds its body, if it has one.
        const XmlElement* body = nullptr;
    };

    /// An attribute and its field, counted over the object's own fields and those of its components.
    struct Binding {
        size_t field = 0;
        /// Null for a required field that was left out.
        const Attribute* attribute = nullptr;
    };

    struct Node {
        size_t index = 0;
        /// Each goes to the object itself, or else to the first component that has such a field.
        Attributes attributes;
        /// The transform comes first.
        std::vector<Part> components;
        std::vector<Node*> children;
        /// In the order of the fields. They are settled once `isMatched`.
        std::vector<Binding> bindings;
        bool isMatched = false;
    };

    /// Compiled once a run. Null, with a reported problem, when the file is missing or broken.
    static const Template* Load(const std::string& file);
    /// Builds a copy whose root is inactive, and tells whether it was authored active.
    Ref<SceneObject> Build(Ref<SceneObject> parent, bool& authoredActive) const;

    Node* root = nullptr;
    std::deque<Node> nodes;
    std::deque<Scope> scopes;
};

} // namespace engine
