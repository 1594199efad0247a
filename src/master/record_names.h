// Formatters by the name of a type.
#pragma once
#include <map>

#include "net/codec/codec.h"

namespace velden {

struct GeneratedResolverGetFormatterHelper {
  // Every record that travels or is kept, as it does in a Ref: rows of tables, what the servers' calls send and
  // answer (VELDEN_API), the records within those, and what VELDEN_RECORDS lists.
  static const std::map<std::string, const Codec*, std::less<>>& lookup();
  static const Codec* GetFormatter(std::string_view t);  // "MasterRiderRecord"; null: there is no such record
};

}  // namespace velden
