#pragma once

#include "foundation/Prelude.h"

/// Spare: plain, unsigned JSON files in the data folder. A file's name is given without ".json".
namespace data::CustomJson {

void SaveJson(const Json& data, const std::string& fileName);
/// Nothing, with a warning, when the file is missing.
std::optional<Json> LoadJson(const std::string& fileName);
std::optional<Json> LoadAndDeleteJson(const std::string& fileName);

} // namespace data::CustomJson
