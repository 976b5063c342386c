#pragma once

#include "engine/scene/SceneObject.h"

/// In a component's .cpp, inside its namespace: lets templates attach it as `<Type field="..."/>`.
/// A base class with fields, abstract or not, is registered too. The .cpp includes the types of the fields.
#define REGISTER_COMPONENT(Type) REGISTER_COMPONENT_AS(Type, #Type)
#define REGISTER_COMPONENT_AS(Type, name)                                                                              \
    [[maybe_unused]] static const bool kRegistered##Type = ::engine::Registry::AddComponent<Type>(name);

/// Makes `<Name>` create a child object with a transform and components of these registered types:
/// `REGISTER_ELEMENT(Text, RectTransform, Text)`.
#define REGISTER_ELEMENT(Name, ...)                                                                                    \
    [[maybe_unused]] static const bool kElement##Name = ::engine::Registry::AddElement<__VA_ARGS__>(#Name);

namespace engine {

struct ComponentType {
    std::string_view name;
    const std::type_info* id = nullptr;
    /// Null for a type that cannot be built itself.
    std::shared_ptr<Component> (*create)() = nullptr;
    /// The component as this type, or null.
    void* (*cast)(Component*) = nullptr;
    /// Null for a type that declares no fields of its own.
    detail::FieldLister listFields = nullptr;
};

/// The component types and elements that templates can name.
class Registry {
public:
    template <class T>
    static bool AddComponent(std::string_view name) {
        ComponentType type{name, &typeid(T)};
        type.cast = [](Component* component) -> void* { return dynamic_cast<T*>(component); };
        if constexpr (std::is_default_constructible_v<T>) {
            type.create = []() -> std::shared_ptr<Component> { return MakeComponent<T>(); };
        }
        if constexpr (FieldAccess::DeclaresOwnFields<T>()) type.listFields = Codec<T>::List;
        return Add(type);
    }
    template <class TransformType, class... Components>
    static bool AddElement(std::string_view name) {
        static_assert(std::is_base_of_v<Transform, TransformType>);
        return Add(name, {&typeid(TransformType), &typeid(Components)...});
    }

    static const ComponentType* FindComponent(std::string_view name);
    /// The transform's type, then the components'; empty when there is no such element.
    static std::vector<const ComponentType*> FindElement(std::string_view name);
    /// Shows the fields of the component's type and of all its registered bases.
    static void VisitFields(Component& component, FieldVisitor& visitor);

private:
    static bool Add(const ComponentType& type);
    static bool Add(std::string_view element, std::vector<const std::type_info*> types);
};

} // namespace engine
