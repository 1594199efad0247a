#include "net/codec/resolver.h"

#include <algorithm>

#include "master/table_define.h"

extern "C" [[gnu::weak]] const std::span<const velden::RecordEntry>* const __start_velden_records[];
extern "C" [[gnu::weak]] const std::span<const velden::RecordEntry>* const __stop_velden_records[];

namespace velden {

const std::vector<RecordEntry>& GeneratedResolverGetFormatterHelper::lookup() {
  static std::vector<std::string> rowNames;
  static const std::vector<RecordEntry> all = [] {
    std::vector<RecordEntry> found;
    for (auto* list : std::span(__start_velden_records, __stop_velden_records))
      found.insert(found.end(), list->begin(), list->end());
    rowNames.reserve(AllTables().size());
    for (auto* table : AllTables())
      found.push_back({rowNames.emplace_back(std::string(table->shape->type) + "Record"), table->shape->row});
    std::ranges::sort(found, {}, &RecordEntry::name);
    return found;
  }();
  return all;
}

const Codec* GeneratedResolverGetFormatterHelper::GetFormatter(std::string_view t) {
  auto found = std::ranges::lower_bound(lookup(), t, {}, &RecordEntry::name);
  return found != lookup().end() && found->name == t ? found->codec : nullptr;
}

}  // namespace velden
