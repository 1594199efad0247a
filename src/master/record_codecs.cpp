#include "master/record_codecs.h"

#include "master/table_define.h"
#include "net/api_registry.h"

extern "C" [[gnu::weak]] const std::span<const velden::Codec* const>* const __start_velden_records[];
extern "C" [[gnu::weak]] const std::span<const velden::Codec* const>* const __stop_velden_records[];

namespace velden {

using RecordsByName = std::map<std::string, const Codec*, std::less<>>;

static void AddRecords(RecordsByName& to, const Codec& codec) {
  if (codec.element) AddRecords(to, *codec.element);
  if (codec.kind == WireKind::RECORD && to.emplace(codec.name, &codec).second)
    for (const CodecField& field : codec.Fields()) AddRecords(to, *field.codec);
}

const RecordsByName& RecordCodecs::All() {
  static const RecordsByName all = [] {
    RecordsByName found;
    for (auto* list : std::span(__start_velden_records, __stop_velden_records))
      for (auto* codec : *list) AddRecords(found, *codec);
    for (auto* call : AllApiCalls()) {
      AddRecords(found, *call->input);
      AddRecords(found, *call->output);
    }
    for (auto* table : AllTables()) found.emplace(std::string(table->shape->type) + "Record", table->shape->row);
    return found;
  }();
  return all;
}

const Codec* RecordCodecs::Find(std::string_view name) {
  auto found = All().find(name);
  return found == All().end() ? nullptr : found->second;
}

}  // namespace velden
