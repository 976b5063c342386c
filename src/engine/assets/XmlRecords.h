#pragma once

#include "engine/assets/XmlFile.h"
#include "engine/core/Fields.h"

namespace engine {

namespace detail {
void ReadAttributes(const XmlElement& element, const Field& record);
}

/// An element's attributes as a record with `FIELDS`. A bad or unknown one is reported and passed over.
template <class T>
T ReadAttributes(const XmlElement& element) {
    T record;
    detail::ReadAttributes(element, detail::MakeField(record));
    return record;
}

/// A `JsonError` from one child is reported at its line, and the rest are still read.
void ForEachChild(const XmlElement& element, const std::function<void(const XmlElement&)>& read);

/// The root of content/<folder>/<path>.xml. Throws `JsonError` when it is missing or broken.
const XmlElement& RequireXml(std::string_view folder, std::string_view path);

} // namespace engine
