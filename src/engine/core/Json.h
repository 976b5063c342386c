#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A text that is not JSON, or a value of the wrong type.
class JsonError : public std::runtime_error {
public:
    explicit JsonError(const std::string& message, int line = 0) : std::runtime_error(message), line(line) {}
    int line;
};

/// A JSON value. An object keeps its members in the order they were set.
class Json {
public:
    enum class Type : uint8_t { Null, Bool, Integer, Number, String, Array, Object };

    Json();
    Json(std::nullptr_t);
    Json(bool value);
    Json(int value);
    Json(int64_t value);
    Json(float value);
    Json(double value);
    Json(const char* value);
    Json(std::string value);
    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(const Json&);
    Json& operator=(Json&&) noexcept;
    ~Json();

    static Json MakeArray();
    static Json MakeObject();
    /// Throws `JsonError`. Comments are allowed.
    static Json Parse(std::string_view text);
    /// With no white space unless `indented`.
    std::string Dump(bool indented = false) const;

    Type GetType() const { return type; }
    bool IsNull() const { return type == Type::Null; }
    bool IsBool() const { return type == Type::Bool; }
    bool IsNumber() const { return type == Type::Integer || type == Type::Number; }
    bool IsString() const { return type == Type::String; }
    bool IsArray() const { return type == Type::Array; }
    bool IsObject() const { return type == Type::Object; }

    /// These convert between numbers, truth values and their texts, and throw `JsonError` where that makes no sense.
    bool AsBool() const;
    int64_t AsInteger() const;
    double AsNumber() const;
    std::string AsString() const;

    /// An array's elements, or an object's values beside its `Keys`.
    const std::vector<Json>& Items() const { return items; }
    const std::vector<std::string>& Keys() const { return keys; }
    size_t Size() const { return items.size(); }
    /// Null when there is no such member.
    const Json* Find(std::string_view key) const;
    /// A null value when there is no such member.
    const Json& operator[](std::string_view key) const;
    /// These two turn a null value into an object or an array, and return the stored value.
    Json& Set(std::string key, Json value);
    Json& Push(Json value);
    void Remove(std::string_view key);

    /// Where the value stood in its file, or 0.
    int Line() const { return line; }
    void SetLine(int newLine) { line = newLine; }
    bool operator==(const Json& other) const;

private:
    Type type = Type::Null;
    int line = 0;
    int64_t integer = 0;
    double number = 0;
    std::string text;
    std::vector<std::string> keys;
    std::vector<Json> items;
};

} // namespace engine
