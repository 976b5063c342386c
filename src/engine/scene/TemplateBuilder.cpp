/*
 * Makes live objects from a compiled template in three passes: it creates the whole tree with its
 * components, then fills their fields, then calls OnBound. The passes share one list of objects,
 * ordered by node index, through which a reference can reach any object of the copy, even one
 * further on in the file. The root stays inactive, so nothing in the copy becomes active while
 * fields are being filled. The first copy also writes its field matches into the template's nodes,
 * and later copies reuse them.
 */
#include "engine/scene/Template.h"

#include "engine/assets/Content.h"
#include "engine/assets/XmlFile.h"
#include "engine/scene/Registry.h"

#include <fmt/core.h>

namespace engine {

namespace {
using Objects = std::vector<SceneObject*>;

// Reads one attribute's value, looking up ids in the scope the attribute carries. For "#gun.tip"
// that scope yields a node, and the node's index picks the object in this copy.
class AttributeReader final : public ContentReader {
public:
    AttributeReader(const Template::Attribute& attribute, const Objects& objects, SceneObject& self)
        : ContentReader(attribute.source->file), attribute(attribute), objects(objects), self(self) {}

    void Report(int line, const std::string& message) override {
        ContentReader::Report(line > 0 ? line : attribute.source->line, message);
    }

    SceneObject* FindObject(const std::string& reference) override {
        if (reference.empty()) return nullptr;
        if (reference == "#self") return &self;
        const Template::Node* node = reference[0] == '#' ? attribute.scope->Find(reference.substr(1)) : nullptr;
        if (!node) throw JsonError(fmt::format("'{}' names no object", reference));
        return objects[node->index];
    }

private:
    const Template::Attribute& attribute;
    const Objects& objects;
    SceneObject& self;
};

/// Hands out a list's attributes by name, each once.
class Claims {
public:
    explicit Claims(const Template::Attributes& attributes) : attributes(&attributes), claimed(attributes.size()) {}

    const Template::Attribute* Claim(std::string_view name) {
        for (size_t i = 0; i < claimed.size(); ++i) {
            if (claimed[i] || (*attributes)[i].name != name) continue;
            claimed[i] = true;
            return &(*attributes)[i];
        }
        return nullptr;
    }

    void ReportUnclaimed() const {
        for (size_t i = 0; i < claimed.size(); ++i) {
            const Template::Attribute& attribute = (*attributes)[i];
            if (!claimed[i]) attribute.source->ReportProblem(fmt::format("unknown attribute '{}'", attribute.name));
        }
    }

private:
    const Template::Attributes* attributes;
    std::vector<bool> claimed;
};

/// Sets one object's fields, and those of its components, from its attributes. The first copy also settles which
/// attribute goes to which field, so that the others need not search.
class Binder final : public FieldVisitor {
public:
    Binder(Template::Node& node, const Objects& objects)
        : node(node), objects(objects), object(*objects[node.index]), isFirst(!node.isMatched) {
        if (!isFirst) return;
        // `isMatched` is set only at the end of Bind, so if an earlier copy stopped part way, its
        // bindings are dropped here and matched anew.
        node.bindings.clear();
        shared.emplace(node.attributes);
    }

    /// Tells whether the object is authored active.
    bool Bind() {
        std::string name;
        Layer layer;
        bool active = true;
        Add("name, layer, active", name, layer, active);
        object.SetName(std::move(name));
        object.SetLayer(layer);
        // Pairs the two lists by position: CreateObjects attached the components in the node's
        // order, transform first.
        for (size_t i = 0; i < node.components.size(); ++i)
            BindComponent(node.components[i], *object.ComponentList()[i]);
        if (isFirst) shared->ReportUnclaimed();
        node.isMatched = true;
        return active;
    }

private:
    void BindComponent(const Template::Part& componentPart, Component& component) {
        part = &componentPart;
        if (isFirst) own.emplace(part->attributes);
        // Bindings hold only a field's count, so a component must visit the same fields in the
        // same order in every copy.
        Registry::VisitFields(component, *this);
        if (&component != object.GetTransform().Get()) {
            bool enabled = component.IsEnabled();
            Add("enabled", enabled);
            component.SetEnabled(enabled);
        }
        if (isFirst) own->ReportUnclaimed();
        if (part->body) component.ReadBody(*part->body);
    }

    void Visit(const Field& field) override {
        if (isFirst) Match(field);
        // Bindings rise by field, so one cursor is enough: with fields 0 and 5 bound, 1 to 4 are
        // passed over and keep their values. In the first copy, Match has just added the binding
        // that is read here.
        if (next < node.bindings.size() && node.bindings[next].field == visited) Read(field, node.bindings[next++]);
        ++visited;
    }

    void Match(const Field& field) {
        const Template::Attribute* attribute = own ? own->Claim(field.name) : nullptr;
        // An attribute on the object beats the same name on the component. Both are claimed, so
        // the loser is not reported as unknown.
        if (const Template::Attribute* overriding = shared->Claim(field.name)) attribute = overriding;
        if (attribute || field.required) node.bindings.push_back({visited, attribute});
    }

    void Read(const Field& field, const Template::Binding& binding) const {
        if (binding.attribute) return Read(field, *binding.attribute);
        // A required field without an attribute is read from a null value. A `Ref` then asks only
        // for "#self", which does not touch the null scope.
        Read(field, {std::string(field.name), {}, nullptr, part->source});
    }

    void Read(const Field& field, const Template::Attribute& attribute) const {
        AttributeReader reader(attribute, objects, object);
        detail::ReadField(field, attribute.value, reader);
    }

    Template::Node& node;
    const Objects& objects;
    SceneObject& object;
    const bool isFirst;
    std::optional<Claims> shared;
    std::optional<Claims> own;
    const Template::Part* part = nullptr;
    /// Counts of fields and of bindings.
    size_t visited = 0;
    size_t next = 0;
};

void CreateObjects(const Template::Node& node, Ref<SceneObject> parent, Objects& objects) {
    // The first component must be a transform: this cast does not check it.
    const auto transform = std::static_pointer_cast<Transform>(node.components[0].type->create());
    const Ref<SceneObject> object = SceneObject::CreateWith(transform, "", parent, false);
    objects[node.index] = object.Get();
    for (size_t i = 1; i < node.components.size(); ++i)
        object->Attach(node.components[i].type->create());
    for (const Template::Node* child : node.children)
        CreateObjects(*child, object, objects);
}

bool BindObjects(Template::Node& node, const Objects& objects) {
    const bool active = Binder(node, objects).Bind();
    // A child gets its authored state once its own subtree is bound; the root's is left to the
    // caller.
    for (Template::Node* child : node.children)
        objects[child->index]->SetActive(BindObjects(*child, objects));
    return active;
}
} // namespace

Ref<SceneObject> Template::Build(Ref<SceneObject> parent, bool& authoredActive) const {
    Objects objects(nodes.size());
    CreateObjects(*root, parent, objects);
    authoredActive = BindObjects(*root, objects);
    const Ref<SceneObject> copy = objects[root->index];
    // Includes inactive objects, and waits until the whole copy is bound, so OnBound can follow
    // references to other objects.
    for (const Ref<Component>& component : copy->GetComponentsInChildren<Component>(true)) {
        RunGuarded(component, [&] { component->OnBound(); });
    }
    return copy;
}

} // namespace engine
