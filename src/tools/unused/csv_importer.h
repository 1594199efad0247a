// Reads tables that were written by hand. A comma always separates two fields; quotes have no meaning.
#pragma once
#include <vector>

#include "engine/values/ref.h"
#include "engine/values/string.h"

namespace velden {

struct CsvTable {
  std::vector<String> columnNames;
  std::vector<std::vector<String>> rows;  // only rows with one field for each column
};

struct CsvImporter {
  static Ref<CsvTable> LoadCsv(const String& path);  // null: it can't be read
};

}  // namespace velden
