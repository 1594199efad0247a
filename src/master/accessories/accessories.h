// Accessories, and the slots that take them.
#pragma once
#include "engine/values/enums.h"
#include "master/items/icon_table.h"
#include "master/link.h"

namespace velden {

struct MasterAccessoryExpTable;
struct MasterAccessoryFrame;
struct MasterAccessoryMaterialExpTable;
struct MasterAccessoryParameterTable;
struct MasterAccessoryPassiveRandomTable;
struct MasterAccessoryPassiveSkill;
struct MasterAccessoryRarity;

VELDEN_ENUM(EnumAccessoryCategory, NONE, ATTACK, DEFENCE, SMART, SPEED, MAX)
VELDEN_ENUM(EnumAccessoryRarity, NONE, RARITY_1, RARITY_2, RARITY_3, RARITY_4, RARITY_5)

struct MasterAccessoryRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t Rarity{};    // EnumAccessoryRarity
  std::uint32_t Category{};  // EnumAccessoryCategory
  VELDEN_LINK(ExpTable, MasterAccessoryExpTable)
  VELDEN_LINK(ParameterTable, MasterAccessoryParameterTable)
  VELDEN_LINK(PassiveRandomTable, MasterAccessoryPassiveRandomTable)
  VELDEN_LINK(DefaultPassiveSkill, MasterAccessoryPassiveSkill)
  std::uint32_t SalePrice{};
  VELDEN_LINK(MaterialExpTable, MasterAccessoryMaterialExpTable)
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
  MasterAccessoryRarity& RarityTable() const { return TableOf<MasterAccessoryRarity>(); }
};
struct MasterAccessory : IconTable<MasterAccessory, &MasterAccessoryRecord::Id> {};

struct MasterAccessoryRarityRecord {
  std::uint32_t Rarity{};
  String DisplayName;
};
struct MasterAccessoryRarity : Table<MasterAccessoryRarity, &MasterAccessoryRarityRecord::Rarity> {};

struct MasterAccessoryFrameRecord {
  String Frame;
  String DisplayName;
  std::uint32_t Category{};  // EnumAccessoryCategory that it takes; NONE: all
};
struct MasterAccessoryFrame : Table<MasterAccessoryFrame, &MasterAccessoryFrameRecord::Frame> {};

struct MasterAccessorySlotFrameRecord {
  std::uint32_t SlotNo{};
  VELDEN_LINK(Frame, MasterAccessoryFrame)
  std::uint32_t Level{};  // the rider's, from which the slot is open
};
struct MasterAccessorySlotFrame : Table<MasterAccessorySlotFrame, &MasterAccessorySlotFrameRecord::SlotNo> {};

}  // namespace velden
