/*
 * Reads and writes records whose members are listed by macro, without knowing their types. A
 * lister shows a visitor each field with its address and conversion functions; one visitor fills
 * the fields from a JSON object, the other builds an object from them. Field names come from the
 * macro's own argument text, split once per thread. Nested records come back through `ReadField`
 * and `ReadRecord`, and the reader's shared path grows and shrinks with them, so a fault can name
 * where it lies.
 */
#include "engine/core/Fields.h"

#include "engine/core/Strings.h"

#include <fmt/format.h>

namespace engine {

namespace {
/// Takes the next entry off a macro's argument text, in which brackets may hold commas.
std::string_view TakeArgument(std::string_view& text) {
    size_t end = 0;
    // A comma counts only at depth 0: `hp, Named("max", maxHp)` gives `hp` and then the whole of
    // `Named("max", maxHp)`.
    for (int depth = 0; end < text.size() && (depth > 0 || text[end] != ','); ++end) {
        if (text[end] == '(' || text[end] == '{') ++depth;
        if (text[end] == ')' || text[end] == '}') --depth;
    }
    const std::string_view argument = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return Trim(argument);
}

/// The entries of a macro's argument text. That text lies in the program, so its address tells it from all others.
std::span<const std::string_view> ArgumentsOf(std::string_view text, size_t count) {
    // Reading a nested record may add entries while an outer caller still walks its span; the map
    // may rehash then but does not move its vectors.
    thread_local std::unordered_map<const char*, std::vector<std::string_view>> split;
    std::vector<std::string_view>& arguments = split[text.data()];
    while (arguments.size() < count)
        arguments.push_back(TakeArgument(text));
    return arguments;
}

class RecordReader final : public FieldVisitor {
public:
    RecordReader(const Json& json, FieldReader& reader) : json(json), reader(reader), used(json.Size()) {}

    void ReportUnknownKeys() const {
        for (size_t i = 0; i < used.size(); ++i) {
            if (!used[i]) reader.Report(json.Items()[i].Line(), fmt::format("unknown field '{}'", json.Keys()[i]));
        }
    }

private:
    void Visit(const Field& field) override {
        const Json* value = Find(field.name);
        if (!value) {
            if (field.required) ReadSilence(field);
            return;
        }
        // Marked even for a computed field, which has no `read`, so that its key is not reported
        // as unknown.
        used[size_t(value - json.Items().data())] = true;
        if (field.read) detail::ReadField(field, *value, reader);
    }

    void ReadSilence(const Field& field) const {
        Json silence;
        silence.SetLine(json.Line());
        detail::ReadField(field, silence, reader);
    }

    const Json* Find(std::string_view name) const {
        const Json* exact = json.Find(name);
        // Content must match in case, so a misspelt key gets reported; stored data falls back to a
        // loose match among the keys that no earlier field took.
        if (exact || reader.IsContent()) return exact;
        for (size_t i = 0; i < json.Size(); ++i) {
            if (!used[i] && EqualsIgnoreCase(json.Keys()[i], name)) return &json.Items()[i];
        }
        return nullptr;
    }

    const Json& json;
    FieldReader& reader;
    std::vector<bool> used;
};

class RecordWriter final : public FieldVisitor {
public:
    explicit RecordWriter(JsonForm form) : form(form) {}
    Json json = Json::MakeObject();

private:
    void Visit(const Field& field) override { json.Set(std::string(field.name), field.write(field.address, form)); }

    JsonForm form;
};
} // namespace

void FieldReader::Report(int line, const std::string& message) {
    throw JsonError(path.empty() ? message : fmt::format("{}: {}", FieldPath(), message), line);
}

SceneObject* FieldReader::FindObject(const std::string&) {
    throw JsonError("only a template can refer to an object");
}

std::string FieldReader::FieldPath() const {
    return fmt::format("{}", fmt::join(path, "."));
}

void FieldVisitor::VisitAll(std::string_view names, std::span<Field> fields) {
    const std::span<const std::string_view> written = ArgumentsOf(names, fields.size());
    for (size_t i = 0; i < fields.size(); ++i) {
        if (fields[i].name.empty()) fields[i].name = written[i];
        Visit(fields[i]);
    }
}

// The base `Report` throws, which leaves this name on the path. For `stats.hp` the inner call
// throws with two names there; the outer one finds more than its depth of 1 and passes the error
// on unchanged. A `Report` that returns lets reading go on with the next field.
void detail::ReadField(const Field& field, const Json& json, FieldReader& reader) {
    reader.path.push_back(field.name);
    const size_t depth = reader.path.size();
    try {
        field.read(field.address, json, reader);
    } catch (const JsonError& error) {
        if (reader.path.size() > depth) throw; // An inner field's report, which already names its path.
        reader.Report(error.line > 0 ? error.line : json.Line(), error.what());
    }
    reader.path.pop_back();
}

void detail::RequireObject(const Json& json) {
    if (!json.IsObject()) throw JsonError("expected an object", json.Line());
}

void detail::ReadRecord(void* record, FieldLister list, const Json& json, FieldReader& reader) {
    RequireObject(json);
    RecordReader visitor(json, reader);
    list(record, visitor);
    if (reader.IsContent()) visitor.ReportUnknownKeys();
}

Json detail::WriteRecord(const void* record, FieldLister list, JsonForm form) {
    RecordWriter visitor(form);
    list(const_cast<void*>(record), visitor);
    return std::move(visitor.json);
}

int64_t detail::ReadInteger(const Json& json, int64_t min, int64_t max) {
    const int64_t value = json.AsInteger();
    if (value < min || value > max) throw JsonError(fmt::format("{} is out of range", value), json.Line());
    return value;
}

int32_t detail::ReadEnum(const EnumTable& table, const Json& json, const FieldReader&) {
    // A number is taken without asking the table, so a value that has no name passes.
    if (!json.IsString() || ParseInteger(json.AsString())) return int32_t(ReadInteger(json, INT32_MIN, INT32_MAX));
    const std::string name = json.AsString();
    if (const auto exact = table.Parse(name, false)) return *exact;
    // Tried only after the exact search, so that names differing in case alone stay distinct.
    if (const auto loose = table.Parse(name, true)) return *loose;
    throw JsonError(fmt::format("'{}' is no {}", name, table.TypeName()), json.Line());
}

void detail::ForEachElement(const Json& json, const FieldReader& reader, bool elementsHoldBlanks,
                            const std::function<void(const Json&)>& read) {
    // Null adds nothing; emptying the list is the caller's part.
    if (json.IsNull()) return;
    if (json.IsArray()) {
        for (const Json& element : json.Items())
            read(element);
        return;
    }
    if (!json.IsString() || !reader.IsContent()) throw JsonError("expected a list", json.Line());
    const std::string text = json.AsString();
    // A list of vectors is cut at semicolons alone: "1 2" is one vector there, while the same text
    // gives two elements in a list of integers.
    const bool bySemicolons = elementsHoldBlanks || Contains(text, ";");
    for (const std::string_view piece : Split(text, bySemicolons ? ";" : " ,\n"))
        read(Json(std::string(piece)));
}

} // namespace engine
