// How each record is written and read, by its type's name.
#pragma once
#include <map>

#include "net/codec/codec.h"

namespace velden {

struct RecordCodecs {
  // All records that are sent or stored: rows of tables, what the servers' calls send and answer (VELDEN_API), the
  // records within those, and what VELDEN_RECORDS lists. Each codec is that of a Ref to its record.
  static const std::map<std::string, const Codec*, std::less<>>& All();
  static const Codec* Find(std::string_view name);  // "MasterRiderRecord"; null: there is no such record
};

}  // namespace velden
