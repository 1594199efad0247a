// How each record is written and read, by its type's name. Formerly GeneratedResolverGetFormatterHelper.
#pragma once
#include <map>

#include "net/codec/codec.h"

namespace velden {

struct RecordCodecs {
  // Every record that travels or is kept, as it does in a Ref: rows of tables, what the servers' calls send and
  // answer (VELDEN_API), the records within those, and what VELDEN_RECORDS lists.
  static const std::map<std::string, const Codec*, std::less<>>& All();
  static const Codec* Find(std::string_view name);  // "MasterRiderRecord"; null: there is no such record
};

}  // namespace velden
