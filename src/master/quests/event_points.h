// What events count.
#pragma once
#include "master/items/icon_table.h"

namespace velden {

struct MasterEventBase;

struct MasterEventPointRecord {
  String Id;
  String DisplayName;
  String CounterSuffix;
  String Description;
  String ThumbnailId;
  String MasterEventBaseId;
  std::uint32_t RecordSerialNo{};
  MasterEventBase& MasterEventBaseIdTable() const { return TableOf<MasterEventBase>(); }
};
struct MasterEventPoint : IconTable<MasterEventPoint, &MasterEventPointRecord::Id> {};

}  // namespace velden
