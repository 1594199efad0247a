#pragma once
#include <string>

#include "engine/values/json.h"

namespace velden {

struct TableShape;

// The file of a table, from its rows as people write them: [{"Id": 5, "Name": "梨"}, ...]. What a row leaves out is 0
// or no text. Throws a std::exception that names the row and the column.
std::string WriteTableFile(const TableShape& shape, const Json& rows);

}  // namespace velden
