// Reads tables that were written by hand. A comma always parts two fields; there are no quotes.
#pragma once
#include <vector>

#include "engine/values/ref.h"
#include "engine/values/string.h"

namespace velden {

struct CsvTable {
  std::vector<String> columnNames;
  std::vector<std::vector<String>> rows;  // rows with as many fields as there are columns; others are left out
};

struct CsvImporter {
  static Ref<CsvTable> LoadCsv(const String& path);  // null: it can't be read
};

}  // namespace velden
