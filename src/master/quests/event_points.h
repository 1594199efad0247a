// Limited-time events, and the points that they count.
#pragma once
#include "master/items/icon_table.h"
#include "master/link.h"

namespace velden {

struct MasterEventBaseRecord {
  String Id;
  String DisplayName;
  String ResourcePath;
  std::uint32_t Start{};  // the window that counts is in the servers' list of events
  std::uint32_t End{};
  std::uint32_t RecordSerialNo{};
};
struct MasterEventBase : Table<MasterEventBase, &MasterEventBaseRecord::Id> {};

struct MasterEventPointRecord {  // an item of the kind EVENT_POINT
  String Id;
  String DisplayName;
  String CounterSuffix;
  String Description;
  String ThumbnailId;
  VELDEN_LINK(MasterEventBaseId, MasterEventBase)
  std::uint32_t RecordSerialNo{};
};
struct MasterEventPoint : IconTable<MasterEventPoint, &MasterEventPointRecord::Id> {};

}  // namespace velden
