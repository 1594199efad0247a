#include "tools/unused/csv_importer.h"

#include "engine/objects/log.h"
#include "engine/platform/files.h"
#include "engine/values/containers.h"

namespace velden {

Ref<CsvTable> CsvImporter::LoadCsv(const String& path) {
  std::optional<std::string> text = ReadFile(path);
  if (!text) {
    Log::Error(Format("エラー : {0}", path));
    return nullptr;
  }
  Ref<CsvTable> table;
  std::string_view rest = *text;
  if (rest.starts_with("\xEF\xBB\xBF")) rest.remove_prefix(3);  // spreadsheets start files with this
  while (!rest.empty()) {
    std::size_t end = rest.find('\n');
    std::string_view line = rest.substr(0, end);
    rest.remove_prefix(end == rest.npos ? rest.size() : end + 1);
    if (line.ends_with('\r')) line.remove_suffix(1);
    std::vector<String> fields;
    for (const String& field : String(line).Split(",")) fields.push_back(field);
    if (!table)
      table = New<CsvTable>(std::move(fields));
    else if (fields.size() == table->columnNames.size())
      table->rows.push_back(std::move(fields));
    else
      Log::Warning("カラム数と引数の数が一致しないため、登録しませんでした。");
  }
  return table;
}

}  // namespace velden
