/*
 * Turns XML files into templates that can be copied many times, and caches each result for the
 * run. Every use of a file gets its own FileCompiler and scope, but all of them add nodes to the
 * same Template, so nested files end as one tree. Attributes are layered, and a later one replaces
 * an earlier one of the same name: first the used file's root, then styles, then what the using
 * element says, then `Set`. Each attribute keeps a scope, in which its references are looked up
 * when a copy is built.
 */
#include "engine/scene/Template.h"

#include "engine/assets/Content.h"
#include "engine/assets/Styles.h"
#include "engine/assets/XmlFile.h"
#include "engine/core/RunState.h"
#include "engine/core/Strings.h"
#include "engine/scene/BodyTags.h"
#include "engine/scene/Registry.h"

#include <algorithm>
#include <fmt/core.h>

namespace engine {

namespace {
using Attribute = Template::Attribute;
using Attributes = Template::Attributes;
using Node = Template::Node;

// Bounds both uses within uses and styles that extend styles, so a circle ends in a reported
// problem.
constexpr int kMaxNesting = 24;

struct Library {
    // HasElementFile does a binary search on this, so it must be sorted.
    std::vector<std::string> elementFiles = Content::List("templates/elements", ".xml");
    std::map<std::string, std::unique_ptr<Template>> compiled;
};
RunState<Library> library;

void Put(Attributes& attributes, Attribute attribute) {
    std::erase_if(attributes, [&](const Attribute& other) { return other.name == attribute.name; });
    attributes.push_back(std::move(attribute));
}

void PutAll(Attributes& attributes, const Attributes& overrides) {
    for (const Attribute& attribute : overrides)
        Put(attributes, attribute);
}

// What is taken out no longer reaches the binder, which would set a field with it or report it as
// unknown.
std::optional<Attribute> Take(Attributes& attributes, std::string_view name) {
    const auto found = std::ranges::find(attributes, name, &Attribute::name);
    if (found == attributes.end()) return std::nullopt;
    Attribute attribute = std::move(*found);
    attributes.erase(found);
    return attribute;
}

std::string TakeText(Attributes& attributes, std::string_view name) {
    const auto attribute = Take(attributes, name);
    return attribute ? attribute->value.AsString() : "";
}

bool IsFieldElement(const XmlElement& element) {
    return element.name[0] == '_' || (element.name[0] >= 'a' && element.name[0] <= 'z');
}

/// Compiles one use of one file into the template.
class FileCompiler {
public:
    // Uses compiled later add more scopes and nodes. Both lists are deques, where growth at the
    // end leaves references to older elements valid; a vector would break them.
    FileCompiler(Template& result, const XmlElement& root, int nesting)
        : result(result), root(root), scope(result.scopes.emplace_back()), nesting(nesting) {}

    /// Takes the values of the file's parameters out of `given`.
    Node* Compile(Attributes& given) {
        // Parameters come first, since the objects' attributes may hold their marks. They are
        // declared in file order, so a default can use the ones above it.
        for (const XmlElement& child : root.children) {
            if (child.name == "Param") DeclareParameter(child, given);
        }
        return CompileObject(root);
    }

private:
    void DeclareParameter(const XmlElement& element, Attributes& given) {
        const std::string name = element.Get("name");
        std::optional<Attribute> value = Take(given, name);
        if (const std::string* fallback = element.Find("default"); fallback && !value) {
            value = Substitute(name, *fallback, element);
        }
        parameters[name] = std::move(value);
    }

    /// Fills "{parameter}" marks. An attribute that is only the mark of a parameter with no value is dropped.
    std::optional<Attribute> Substitute(const std::string& name, std::string text, const XmlElement& source) const {
        Attribute attribute{name, {}, &scope, &source};
        for (const auto& [parameter, value] : parameters) {
            const std::string mark = "{" + parameter + "}";
            // A lone mark passes the value on with its own scope and source: if the using file
            // gives target="#gun", then "{target}" finds that file's gun.
            if (text == mark)
                return value ? std::optional(Attribute{name, value->value, value->scope, value->source}) : value;
            // Within longer text the value is pasted in as text: "Level {n}" gives "Level 3" for 3
            // and "Level " for no value.
            if (Contains(text, mark)) text = ReplaceAll(text, mark, value ? value->value.AsString() : "");
        }
        attribute.value = std::move(text);
        return attribute;
    }

    /// A lower-case element is a field: `<item>` children make a list, attributes and other children a record.
    Json FieldValue(const XmlElement& element) const {
        Json value;
        for (const Attribute& attribute : OwnAttributes(element)) {
            if (attribute.name != "item") value.Set(attribute.name, attribute.value);
        }
        for (const XmlElement& child : element.children) {
            if (child.name == "item") value.Push(FieldValue(child));
        }
        if (value.IsNull() && !element.text.empty()) value = std::string(Trim(element.text));
        value.SetLine(element.line);
        return value;
    }

    Attributes OwnAttributes(const XmlElement& element) const {
        Attributes attributes;
        for (const auto& [name, text] : element.attributes) {
            if (name == "if" || name == "attach") continue;
            if (auto attribute = Substitute(name, text, element)) attributes.push_back(std::move(*attribute));
        }
        for (const XmlElement& child : element.children) {
            if (IsFieldElement(child) && child.name != "item")
                Put(attributes, {child.name, FieldValue(child), &scope, &child});
        }
        return attributes;
    }

    void AddStyles(Attributes& attributes, const std::string& names, const XmlElement& user, int depth) const {
        // Names apply from left to right, and each style's `extends` before its own attributes, so
        // the later and nearer ones win. Marks in a style are filled with this file's parameters.
        for (const std::string_view name : Split(names, " ")) {
            const XmlElement* style = depth < kMaxNesting ? Styles::Find(user.name, std::string(name)) : nullptr;
            if (!style) {
                user.ReportProblem(fmt::format("there is no style '{}' for {}", name, user.name));
                continue;
            }
            Attributes own = OwnAttributes(*style);
            // Left in, the style's own name would be put on the objects that use it.
            Take(own, "name");
            Take(own, "for");
            AddStyles(attributes, TakeText(own, "extends"), user, depth + 1);
            PutAll(attributes, own);
        }
    }

    Attributes StyledAttributes(const XmlElement& element) const {
        Attributes own = OwnAttributes(element);
        Attributes attributes;
        AddStyles(attributes, TakeText(own, "style"), element, 0);
        PutAll(attributes, own);
        return attributes;
    }

    bool IsLeftOut(const XmlElement& element) const {
        const std::string* condition = element.Find("if");
        if (!condition) return false;
        const auto value = Substitute("if", *condition, element);
        // An unset parameter, an empty text and "false" leave the element out; any other text, "0"
        // included, keeps it.
        return !value || value->value == "" || value->value == "false";
    }

    static bool HasElementFile(const std::string& name) {
        return std::ranges::binary_search(library->elementFiles, name);
    }

    /// Inside elements/Name.xml, `<Name>` is the engine's own element.
    static bool UsesFile(const XmlElement& element) {
        if (element.name == "Use") return true;
        return HasElementFile(element.name) && element.file != "templates/elements/" + element.name + ".xml";
    }

    static bool MakesObject(const XmlElement& element) {
        if (element.Find("attach")) return false;
        return UsesFile(element) || !Registry::FindElement(element.name).empty();
    }

    Node* CompileObject(const XmlElement& element) {
        Attributes attributes = StyledAttributes(element);
        const std::string id = TakeText(attributes, "id");
        const bool isSlot = TakeText(attributes, "slot") == "true";
        std::optional<FileCompiler> inner;
        // By now id, slot and style are gone from the attributes. CompileUse then takes the
        // parameters out, and what remains overrides the used file's root.
        Node* node = UsesFile(element) ? CompileUse(element, attributes, inner) : CompileElement(element);
        if (!node) return nullptr;

        // The id serves as the name unless the element gives one: id="left" alone names the object
        // "left", but name="Gun" beside it wins.
        if (!id.empty()) Put(node->attributes, {"name", id, &scope, &element});
        PutAll(node->attributes, attributes);
        if (!id.empty() && !scope.objects.emplace(id, node).second) element.ReportProblem("repeated id '" + id + "'");
        // Lets this file write "left.barrel" for an id inside the use. The scope lives in the
        // template, so the pointer outlasts `inner`.
        if (inner && !id.empty()) scope.nested[id] = &inner->scope;
        if (inner && &element == &root) scope.base = &inner->scope;

        Node* container = inner && inner->slot ? inner->slot : node;
        // The root comes here before its children compile, so it is the default that an object
        // marked as slot replaces. For a use, the container is the used file's slot, so slots pass
        // through several files.
        if (isSlot || &element == &root) slot = container;
        CompileChildren(element, *node, *container, inner ? &inner->scope : &scope);
        return node;
    }

    Node* CompileElement(const XmlElement& element) {
        const auto types = Registry::FindElement(element.name);
        if (types.empty()) {
            element.ReportProblem("<" + element.name + "> makes no object");
            return nullptr;
        }
        Node& node = result.nodes.emplace_back();
        // Build indexes its list of objects by this, so it must stay the node's place in `nodes`.
        node.index = result.nodes.size() - 1;
        node.attributes.push_back({"name", element.name, &scope, &element});
        // The registry must list the transform type first, because CreateObjects casts the first
        // component to it.
        for (const ComponentType* type : types)
            node.components.push_back({type, {}, &element});
        return &node;
    }

    Node* CompileUse(const XmlElement& element, Attributes& attributes, std::optional<FileCompiler>& inner) {
        const std::string path = element.name == "Use" ? TakeText(attributes, "template") : "elements/" + element.name;
        const std::string file = "templates/" + path + ".xml";
        if (nesting == kMaxNesting || !Content::Exists(file)) {
            element.ReportProblem(fmt::format("the template '{}' is missing, or holds itself", path));
            return nullptr;
        }
        const XmlElement* used = LoadXml(file);
        return used ? inner.emplace(result, *used, nesting + 1).Compile(attributes) : nullptr;
    }

    void CompileChildren(const XmlElement& element, Node& node, Node& container, const Template::Scope* targets) {
        for (const XmlElement& child : element.children) {
            // Parameters and field elements are read elsewhere. An element that is left out takes
            // all it holds with it.
            if (child.name == "Param" || IsFieldElement(child) || IsLeftOut(child)) continue;
            const auto ownsChild = [&](const Template::Part& part) {
                return BodyTags::Has(part.type->name, child.name);
            };
            // A tag from a component's body is recognized before the other kinds, and gives that
            // component the whole enclosing element. The component must already be on the node, so
            // one added by a child element has to come before the tag.
            if (const auto owner = std::ranges::find_if(node.components, ownsChild); owner != node.components.end()) {
                owner->body = &element;
            } else if (child.name == "Set") {
                CompileOverride(child, node, *targets);
            } else if (!MakesObject(child)) {
                CompileComponent(child, node);
            } else if (Node* object = CompileObject(child)) {
                container.children.push_back(object);
            }
        }
    }

    void CompileComponent(const XmlElement& element, Node& node) const {
        const ComponentType* type = Registry::FindComponent(element.name);
        // A type without `create` could not be built, so it is refused here like an unknown name.
        if (!type || !type->create) return element.ReportProblem("unknown element <" + element.name + ">");
        const bool hasBody = !std::ranges::all_of(element.children, IsFieldElement);
        node.components.push_back({type, StyledAttributes(element), &element, hasBody ? &element : nullptr});
    }

    void CompileOverride(const XmlElement& element, Node& root, const Template::Scope& targets) {
        Attributes attributes = StyledAttributes(element);
        const std::string target = TakeText(attributes, "target");
        const std::string component = TakeText(attributes, "component");
        // Only ids compiled by now are found. Inside a use, the whole used file is ready;
        // elsewhere the target must come before the `Set`.
        Node* node = target.empty() ? &root : targets.Find(target);
        if (!node) return element.ReportProblem("there is no '" + target + "' to set");

        const auto part =
            std::ranges::find(node->components, Registry::FindComponent(component), &Template::Part::type);
        if (!component.empty() && part == node->components.end())
            return element.ReportProblem("there is no " + component + " to set");
        // With a component named, the first of that type gets them. At binding, an attribute of
        // the same name on the object itself can still beat these.
        PutAll(component.empty() ? node->attributes : part->attributes, attributes);
        CompileChildren(element, *node, *node, &targets);
    }

    Template& result;
    const XmlElement& root;
    Template::Scope& scope;
    int nesting;
    std::map<std::string, std::optional<Attribute>> parameters;
    /// Where the objects written inside a use of this file go.
    Node* slot = nullptr;
};

std::unique_ptr<Template> Compile(const std::string& file) {
    const XmlElement* root = LoadXml(file);
    if (!root) return nullptr;
    auto result = std::make_unique<Template>();
    Attributes noParameters;
    result->root = FileCompiler(*result, *root, 0).Compile(noParameters);
    return result->root ? std::move(result) : nullptr;
}
} // namespace

Template::Node* Template::Scope::Find(std::string_view path) const {
    const size_t dot = path.find('.');
    if (const auto object = objects.find(path); object != objects.end()) return object->second;
    // For "left.barrel", the nested scope `left` is asked for "barrel". Each nested id is in
    // `objects` too, so a path that is just such an id has been answered above.
    if (const auto inner = nested.find(path.substr(0, dot)); inner != nested.end()) {
        return inner->second->Find(path.substr(dot + 1));
    }
    return base ? base->Find(path) : nullptr;
}

const Template* Template::Load(const std::string& file) {
    const auto [entry, isNew] = library->compiled.try_emplace(file);
    // A null result stays in the map, so a broken file is not compiled again at the next request.
    if (isNew) entry->second = Compile(file);
    return entry->second.get();
}

} // namespace engine
