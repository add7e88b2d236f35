// Tables become the object graphs that the game reads. As people write them, they are lists of rows, of which
// each names the columns that it needs: {"key": "Hello", "text": "Hello!"}. game/data/table_rows.h has them
// all.
#pragma once

#include <filesystem>
#include <string>

#include "engine/base/value.h"

// Is this file a table? "Loading.table.json" is one.
bool IsTable(const std::filesystem::path& source);

// "Loading.table.json" becomes "LoadingByte.bytes", and "Strings_Chinese.table.json"
// "StringsByte_Chinese.bytes".
std::filesystem::path TableProduct(const std::filesystem::path& source);

// Answers the bytes of a table's product. Throws std::runtime_error with the reason.
std::string PackTable(const engine::Value& content, const std::filesystem::path& source);
