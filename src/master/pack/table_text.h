// Rows as people write them, in content/master/TABLE.txt. content/master/README.md tells how.
#pragma once
#include "master/table.h"

namespace velden {

// The bytes of the table's file. Throws std::runtime_error with every mistake, its line and column.
std::string PackTable(const TableShape& shape, std::string_view text);
std::string PackTable(std::string_view table, std::string_view text);

}  // namespace velden
