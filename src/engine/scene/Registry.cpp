/*
 * Holds the component types and elements that templates can name, and lists the fields of a
 * component together with those of its bases. Registration fills the tables; the lookups read
 * them. Which types contribute fields is worked out from the compiler's type information when a
 * concrete type is first visited, and kept as offsets that hold for its other instances.
 */
#include "engine/scene/Registry.h"

#include <algorithm>
#include <cxxabi.h>
#include <typeindex>

namespace engine {

namespace {
struct FieldOwner {
    detail::FieldLister listFields;
    /// From a component's own address; the same for all of one concrete type.
    ptrdiff_t offset;
};

struct Tables {
    std::map<std::string_view, ComponentType> components;
    std::map<std::type_index, const ComponentType*> byType;
    std::map<std::string_view, std::vector<const std::type_info*>> elements;
    /// For each concrete type, itself and its bases as far as they have fields.
    std::unordered_map<std::type_index, std::vector<FieldOwner>> fieldOwners;
};

Tables& GetTables() {
    // Made on first use, because registrations run while statics are initialized, in an order that
    // the language does not fix across source files.
    static Tables tables;
    return tables;
}

char* AddressOf(Component& component) {
    return reinterpret_cast<char*>(&component);
}

using TypesByName = std::map<std::string_view, const ComponentType*>;

/// The type and its bases, as far as they are registered with fields.
void CollectTypesWithFields(const std::type_info& id, TypesByName& found) {
    const auto type = GetTables().byType.find(id);
    // Keyed by name, so a base that is reached along two paths is listed once, and the fields are
    // later visited in the order of the type names.
    if (type != GetTables().byType.end() && type->second->listFields) found[type->second->name] = type->second;

    // In the Itanium C++ ABI, __si_class_type_info describes a class with one public, non-virtual
    // base, and __vmi_class_type_info the other classes with bases. A class without bases is
    // neither, which ends the recursion.
    if (const auto* derived = dynamic_cast<const abi::__si_class_type_info*>(&id)) {
        CollectTypesWithFields(*derived->__base_type, found);
    } else if (const auto* joined = dynamic_cast<const abi::__vmi_class_type_info*>(&id)) {
        for (const auto& base : std::span(joined->__base_info, joined->__base_count))
            CollectTypesWithFields(*base.__base_type, found);
    }
}

/// Asking every registered type whether the component is one would take a noticeable part of a frame.
const std::vector<FieldOwner>& FieldOwners(Component& component) {
    // The entry is made before the search, so a type without fields keeps an empty list and is not
    // searched again.
    const auto [entry, isNew] = GetTables().fieldOwners.try_emplace(typeid(component));
    if (!isNew) return entry->second;
    TypesByName types;
    CollectTypesWithFields(typeid(component), types);
    for (const auto& [name, type] : types) {
        void* const owner = type->cast(&component);
        // If the base lies 16 bytes into this component, 16 is stored, and VisitFields adds it to
        // the address of whichever instance it is given.
        if (owner) entry->second.push_back({type->listFields, static_cast<char*>(owner) - AddressOf(component)});
    }
    return entry->second;
}
} // namespace

bool Registry::Add(const ComponentType& type) {
    const auto [entry, isNew] = GetTables().components.try_emplace(type.name, type);
    if (!isNew) throw std::logic_error("two components are registered as " + std::string(type.name));
    // Points into the other map, whose nodes stay where they are when more types are added.
    GetTables().byType[*type.id] = &entry->second;
    return true;
}

bool Registry::Add(std::string_view element, std::vector<const std::type_info*> types) {
    GetTables().elements[element] = std::move(types);
    return true;
}

const ComponentType* Registry::FindComponent(std::string_view name) {
    const auto found = GetTables().components.find(name);
    return found == GetTables().components.end() ? nullptr : &found->second;
}

std::vector<const ComponentType*> Registry::FindElement(std::string_view name) {
    const auto found = GetTables().elements.find(name);
    if (found == GetTables().elements.end()) return {};
    std::vector<const ComponentType*> types;
    for (const std::type_info* id : found->second) {
        const auto type = GetTables().byType.find(*id);
        // Checked at the lookup and not in Add, so an element may be registered before its types.
        if (type == GetTables().byType.end()) throw std::logic_error(TypeName(*id) + " is not registered");
        types.push_back(type->second);
    }
    return types;
}

void Registry::VisitFields(Component& component, FieldVisitor& visitor) {
    for (const FieldOwner& owner : FieldOwners(component))
        owner.listFields(AddressOf(component) + owner.offset, visitor);
}

} // namespace engine
