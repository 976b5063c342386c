#pragma once

#include "engine/core/Color.h"
#include "engine/core/DateTime.h"
#include "engine/core/Enum.h"
#include "engine/core/Json.h"
#include "engine/core/Math.h"

#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <type_traits>

/// Lists a type's authored or stored members, in order. Besides plain members it takes `Named("key", member)`, and
/// `Computed("Key", value)` for a value that is written and never read. A record may have `void OnDeserialized()`.
/// A component lists only its own members; those of its registered bases are bound too.
#define FIELDS(...)                                                                                                    \
    friend struct ::engine::FieldAccess;                                                                               \
    template <class FieldsVisitor>                                                                                     \
    void ListFields(FieldsVisitor& fieldsVisitor) {                                                                    \
        fieldsVisitor.Add(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__);                                                    \
    }

/// The same for a record that extends another; the base's members come first.
#define FIELDS_WITH_BASE(Base, ...)                                                                                    \
    friend struct ::engine::FieldAccess;                                                                               \
    template <class FieldsVisitor>                                                                                     \
    void ListFields(FieldsVisitor& fieldsVisitor) {                                                                    \
        ::engine::FieldAccess::List(static_cast<Base&>(*this), fieldsVisitor);                                         \
        fieldsVisitor.Add(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__);                                                    \
    }

namespace engine {

class SceneObject;

enum class JsonForm {
    /// Saves and the wire: enumerations as numbers, unknown keys ignored, lists read after their constructed elements.
    Stored,
    /// Authored files: enumerations by name, unknown keys reported, and lists and vectors may be short texts.
    Content,
};

/// Where a value is being read, and what becomes of a fault in it. This one throws `JsonError`.
class FieldReader {
public:
    explicit FieldReader(JsonForm form = JsonForm::Stored) : form(form) {}
    virtual ~FieldReader() = default;

    bool IsContent() const { return form == JsonForm::Content; }
    virtual void Report(int line, const std::string& message);
    /// The object that "#id" names; only templates have any.
    virtual SceneObject* FindObject(const std::string& reference);
    std::string FieldPath() const;

    std::vector<std::string_view> path;

private:
    JsonForm form;
};

/// Converts one type. Specialise it to make a type usable as a field; `Read` throws `JsonError` for a bad value.
/// With `static constexpr bool kRequired = true`, `Read` is given null for a field that a template leaves out.
template <class T>
struct Codec;

struct Field {
    std::string_view name;
    void* address;
    void (*read)(void* address, const Json& json, FieldReader& reader);
    Json (*write)(const void* address, JsonForm form);
    bool required;
};

namespace detail {
template <class T>
struct NamedField {
    std::string_view name;
    T* member;
};
template <class T>
struct ComputedField {
    std::string_view name;
    T value;
};

template <class T>
void ReadErased(void* address, const Json& json, FieldReader& reader) {
    Codec<T>::Read(*static_cast<T*>(address), json, reader);
}
template <class T>
Json WriteErased(const void* address, JsonForm form) {
    return Codec<T>::Write(*static_cast<const T*>(address), form);
}

template <class T>
concept RequiredField = Codec<T>::kRequired;

template <class T>
Field MakeField(T& member) {
    return {{}, &member, ReadErased<T>, WriteErased<T>, RequiredField<T>};
}
template <class T>
Field MakeField(NamedField<T>& named) {
    Field field = MakeField(*named.member);
    field.name = named.name;
    return field;
}
template <class T>
Field MakeField(ComputedField<T>& computed) {
    return {computed.name, &computed.value, nullptr, WriteErased<T>, false};
}
} // namespace detail

template <class T>
detail::NamedField<T> Named(std::string_view key, T& member) {
    return {key, &member};
}
template <class T>
detail::ComputedField<T> Computed(std::string_view key, T value) {
    return {key, std::move(value)};
}

/// Is shown each field of a value in turn.
class FieldVisitor {
public:
    template <class... Members>
    void Add(std::string_view names, Members&&... members) {
        Field fields[] = {detail::MakeField(members)..., Field{}};
        VisitAll(names, {fields, sizeof...(members)});
    }

protected:
    ~FieldVisitor() = default;
    virtual void Visit(const Field& field) = 0;

private:
    void VisitAll(std::string_view names, std::span<Field> fields);
};

struct FieldAccess {
    template <class T>
    static constexpr bool kHasFields = requires(T& value, FieldVisitor& visitor) { value.ListFields(visitor); };

    template <class T>
    static constexpr bool DeclaresOwnFields() {
        if constexpr (kHasFields<T>) {
            return std::is_same_v<decltype(&T::template ListFields<FieldVisitor>), void (T::*)(FieldVisitor&)>;
        }
        return false;
    }
    template <class T, class Visitor>
    static void List(T& value, Visitor& visitor) {
        value.ListFields(visitor);
    }
    template <class T>
    static void FinishReading(T& value) {
        if constexpr (requires { value.OnDeserialized(); }) value.OnDeserialized();
    }
};

namespace detail {
using FieldLister = void (*)(void* record, FieldVisitor& visitor);
void ReadRecord(void* record, FieldLister list, const Json& json, FieldReader& reader);
Json WriteRecord(const void* record, FieldLister list, JsonForm form);
/// Reads one field, and reports its fault under its name.
void ReadField(const Field& field, const Json& json, FieldReader& reader);
int64_t ReadInteger(const Json& json, int64_t min, int64_t max);
int32_t ReadEnum(const EnumTable& table, const Json& json, const FieldReader& reader);
/// The elements of an array; in content also those of "a b c", or of "1 2; 3 4" for elements that hold blanks.
void ForEachElement(const Json& json, const FieldReader& reader, bool elementsHoldBlanks,
                    const std::function<void(const Json&)>& read);
void RequireObject(const Json& json);

template <class T>
inline constexpr bool kHoldsBlanks = std::is_same_v<T, Vec2> || std::is_same_v<T, Vec3> || std::is_same_v<T, Vec4> ||
                                     std::is_same_v<T, Vec2i> || std::is_same_v<T, Quat>;

template <class List>
Json WriteList(const List& list, JsonForm form) {
    Json json = Json::MakeArray();
    for (const auto& item : list)
        json.Push(Codec<typename List::value_type>::Write(item, form));
    return json;
}
} // namespace detail

#define ENGINE_DECLARE_CODEC(Type)                                                                                     \
    template <>                                                                                                        \
    struct Codec<Type> {                                                                                               \
        static void Read(Type& value, const Json& json, FieldReader& reader);                                          \
        static Json Write(const Type& value, JsonForm form);                                                           \
    }

ENGINE_DECLARE_CODEC(bool);
ENGINE_DECLARE_CODEC(float);
ENGINE_DECLARE_CODEC(double);
ENGINE_DECLARE_CODEC(std::string);
ENGINE_DECLARE_CODEC(Json);
ENGINE_DECLARE_CODEC(DateTime);
/// In content a vector is "x y z" or an array, and one number stands for all of its parts.
ENGINE_DECLARE_CODEC(Vec2);
ENGINE_DECLARE_CODEC(Vec3);
ENGINE_DECLARE_CODEC(Vec4);
ENGINE_DECLARE_CODEC(Vec2i);
ENGINE_DECLARE_CODEC(Rect);
/// In content, three Euler angles.
ENGINE_DECLARE_CODEC(Quat);
/// In content "#rrggbb", "#rrggbbaa" or a name from the styles, with an optional alpha: "ink/0.6".
ENGINE_DECLARE_CODEC(Color);

template <std::integral T>
struct Codec<T> {
    static void Read(T& value, const Json& json, FieldReader&) {
        constexpr uint64_t kMax = std::min<uint64_t>(std::numeric_limits<T>::max(), INT64_MAX);
        value = T(detail::ReadInteger(json, std::numeric_limits<T>::min(), kMax));
    }
    static Json Write(T value, JsonForm) { return int64_t(value); }
};

template <NamedEnum E>
struct Codec<E> {
    static void Read(E& value, const Json& json, FieldReader& reader) {
        value = E(detail::ReadEnum(TableOf(value), json, reader));
    }
    static Json Write(E value, JsonForm form) {
        return form == JsonForm::Content ? Json(EnumName(value)) : Json(int(value));
    }
};

template <class T>
    requires FieldAccess::kHasFields<T>
struct Codec<T> {
    static void Read(T& value, const Json& json, FieldReader& reader) {
        if (json.IsNull()) return;
        detail::ReadRecord(&value, List, json, reader);
        FieldAccess::FinishReading(value);
    }
    static Json Write(const T& value, JsonForm form) { return detail::WriteRecord(&value, List, form); }
    static void List(void* record, FieldVisitor& visitor) { FieldAccess::List(*static_cast<T*>(record), visitor); }
};

template <class T>
struct Codec<std::optional<T>> {
    static void Read(std::optional<T>& value, const Json& json, FieldReader& reader) {
        if (json.IsNull()) return value.reset();
        if (!value) value = T();
        Codec<T>::Read(*value, json, reader);
    }
    static Json Write(const std::optional<T>& value, JsonForm form) {
        return value ? Codec<T>::Write(*value, form) : Json();
    }
};

template <class T>
struct Codec<std::shared_ptr<T>> {
    static void Read(std::shared_ptr<T>& value, const Json& json, FieldReader& reader) {
        if (json.IsNull()) return value.reset();
        if (!value) value = std::make_shared<T>();
        Codec<T>::Read(*value, json, reader);
    }
    static Json Write(const std::shared_ptr<T>& value, JsonForm form) {
        return value ? Codec<T>::Write(*value, form) : Json();
    }
};

template <class T>
struct Codec<std::vector<T>> {
    static void Read(std::vector<T>& list, const Json& json, FieldReader& reader) {
        if (json.IsNull() || reader.IsContent()) list.clear();
        detail::ForEachElement(json, reader, detail::kHoldsBlanks<T>, [&](const Json& element) {
            T item = T();
            Codec<T>::Read(item, element, reader);
            list.push_back(std::move(item));
        });
    }
    static Json Write(const std::vector<T>& list, JsonForm form) { return detail::WriteList(list, form); }
};

template <class T>
struct Codec<std::set<T>> {
    static void Read(std::set<T>& set, const Json& json, FieldReader& reader) {
        std::vector<T> list(set.begin(), set.end());
        Codec<std::vector<T>>::Read(list, json, reader);
        set = {list.begin(), list.end()};
    }
    static Json Write(const std::set<T>& set, JsonForm form) { return detail::WriteList(set, form); }
};

/// Keys are texts: numbers in decimal, enumerations by name.
template <class Key, class T>
struct Codec<std::map<Key, T>> {
    static void Read(std::map<Key, T>& map, const Json& json, FieldReader& reader) {
        if (json.IsNull()) return map.clear();
        detail::RequireObject(json);
        for (size_t i = 0; i < json.Size(); ++i) {
            Key key{};
            Codec<Key>::Read(key, Json(json.Keys()[i]), reader);
            T item = T();
            Codec<T>::Read(item, json.Items()[i], reader);
            map.insert_or_assign(std::move(key), std::move(item));
        }
    }
    static Json Write(const std::map<Key, T>& map, JsonForm form) {
        Json json = Json::MakeObject();
        for (const auto& [key, item] : map) {
            json.Set(Codec<Key>::Write(key, JsonForm::Content).AsString(), Codec<T>::Write(item, form));
        }
        return json;
    }
};

template <class T>
Json ToJson(const T& value, JsonForm form = JsonForm::Stored) {
    return Codec<T>::Write(value, form);
}

/// Reads onto what `value` already holds. Throws `JsonError`.
template <class T>
void ReadJson(T& value, const Json& json, JsonForm form = JsonForm::Stored) {
    FieldReader reader(form);
    Codec<T>::Read(value, json, reader);
}

/// Parses a stored text. Throws `JsonError`, also for a text that is just "null".
template <class T>
T FromJsonText(std::string_view text) {
    const Json json = Json::Parse(text);
    if (json.IsNull()) throw JsonError("the text holds no value");
    T value = T();
    ReadJson(value, json);
    return value;
}

/// A deep copy of the listed fields.
template <class T>
T Clone(const T& value) {
    T copy = T();
    ReadJson(copy, ToJson(value, JsonForm::Content), JsonForm::Content);
    return copy;
}

} // namespace engine
