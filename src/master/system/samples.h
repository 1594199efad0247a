// Two tables that show how one refers to the other. The game never loads them.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterRelSample;
struct MasterSample;

struct MasterSampleRecord {
  String Id;
  std::uint32_t EnumSample{};
  String RelationSample;
  std::uint32_t CreatedAt{};
  std::uint32_t LinkType{};
  String LinkItem;
  std::uint32_t RecordSerialNo{};
  MasterRelSample& RelationSampleTable() const { return TableOf<MasterRelSample>(); }
};
struct MasterSample : Table<MasterSample, &MasterSampleRecord::Id> {};

struct MasterRelSampleRecord {
  String Id;
  String MasterSampleId;
  MasterSample& MasterSampleIdTable() const { return TableOf<MasterSample>(); }
};
struct MasterRelSample : Table<MasterRelSample, &MasterRelSampleRecord::Id> {};

}  // namespace velden
