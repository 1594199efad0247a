// Two tables that show how one refers to the other. The game never loads them.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterRelSample;
struct MasterSample;

struct MasterSampleRecord {
  String Id;
  std::uint32_t EnumSample{};
  VELDEN_LINK(RelationSample, MasterRelSample)
  std::uint32_t CreatedAt{};
  std::uint32_t LinkType{};
  String LinkItem;
  std::uint32_t RecordSerialNo{};
};
struct MasterSample : Table<MasterSample, &MasterSampleRecord::Id> {};

struct MasterRelSampleRecord {
  String Id;
  VELDEN_LINK(MasterSampleId, MasterSample)
};
struct MasterRelSample : Table<MasterRelSample, &MasterRelSampleRecord::Id> {};

}  // namespace velden
