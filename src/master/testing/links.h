// For tests of content/: every id in a row is a key of the table that the row's accessor gives.
//   CHECK_LINK(MasterRider, MasterRiderRarityId);
#pragma once
#include <gtest/gtest.h>

#include "basics/id.h"
#include "engine/assets/content.h"
#include "master/table_define.h"
#include "master/testing/fill_table.h"

namespace velden {

inline void FillAllFromContent() {
  for (const TableEntry* entry : AllTables())
    if (Content::Read("master/" + std::string(entry->shape->name) + ".txt")) FillFromContent(entry->Instance());
}

inline bool NamesNothing(const String& id) { return !IsId(id); }
inline bool NamesNothing(std::uint32_t id) { return id == 0; }

template <class From, class Id, class To>
void CheckLink(Id From::Record::* column, To& (From::Record::*table)() const, std::string_view name) {
  for (auto& row : From::Instance().Records())
    EXPECT_TRUE(NamesNothing(row.*column) || (row.*table)().ContainsKey(row.*column))
        << From::TableName << ", " << name << ": " << To::TableName << " has no \"" << ToText(row.*column).view()
        << "\"";
}

}  // namespace velden

#define CHECK_LINK(Type, Column) CheckLink<Type>(&Type##Record::Column, &Type##Record::Column##Table, #Column)

// The columns of src/master/battle/resistances.h.
#define CHECK_ATTRIBUTE_RESISTANCES(Type)                                                       \
  CHECK_LINK(Type, ResistFire), CHECK_LINK(Type, ResistWater), CHECK_LINK(Type, ResistThunder), \
      CHECK_LINK(Type, ResistIce), CHECK_LINK(Type, ResistDragon)
#define CHECK_ANOMALY_RESISTANCES(Type)                                                                    \
  CHECK_LINK(Type, AnomalyPoison), CHECK_LINK(Type, AnomalyBurn), CHECK_LINK(Type, AnomalyParalysis),      \
      CHECK_LINK(Type, AnomalyFreeze), CHECK_LINK(Type, AnomalySoaked), CHECK_LINK(Type, AnomalyFlash),    \
      CHECK_LINK(Type, AnomalySleep), CHECK_LINK(Type, AnomalyBlast), CHECK_LINK(Type, AnomalyLaceration), \
      CHECK_LINK(Type, AnomalyMarking)
#define CHECK_RESISTANCES(Type) CHECK_ATTRIBUTE_RESISTANCES(Type), CHECK_ANOMALY_RESISTANCES(Type)
