#include "master/testing/fill_table.h"

#include "engine/assets/content.h"
#include "master/pack/table_text.h"
#include "net/codec/wire.h"

namespace velden {

void FillTable(TableBase& table, std::string_view text) {
  table.TakeRows(TableRows::Decode(table.shape(), PackTable(table.shape(), text)));
}

void FillFromContent(TableBase& table) {
  std::string file = "master/" + std::string(table.shape().name) + ".txt";
  auto text = Content::Read(file);
  if (!text) throw std::runtime_error("there is no " + file);
  FillTable(table, *text);
}

void FillTable(TableBase& table, const Array<Ref<void>>& rows) {
  WireWriter file;
  file.ArraySize(1);
  file.ArraySize(static_cast<std::uint32_t>(rows.Count()));
  for (auto& row : rows) WriteValue(file, *table.shape().row, &row);
  table.TakeRows(TableRows::Decode(table.shape(), file.out));
}

void SetRowText(String& field, const String& text) {
  static auto& keptForEver = *new std::vector<String>;
  field = keptForEver.emplace_back(text);
}

}  // namespace velden
