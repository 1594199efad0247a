// Accessories, and the slots that take them.
#pragma once
#include "master/items/icon_table.h"

namespace velden {

struct MasterAccessoryExpTable;
struct MasterAccessoryFrame;
struct MasterAccessoryMaterialExpTable;
struct MasterAccessoryParameterTable;
struct MasterAccessoryPassiveRandomTable;
struct MasterAccessoryPassiveSkill;
struct MasterAccessoryRarity;

struct MasterAccessoryRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t Rarity{};
  std::uint32_t Category{};  // EnumAccessoryCategory
  String ExpTable;
  String ParameterTable;
  String PassiveRandomTable;
  String DefaultPassiveSkill;
  std::uint32_t SalePrice{};
  String MaterialExpTable;
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
  MasterAccessoryRarity& RarityTable() const { return TableOf<MasterAccessoryRarity>(); }
  MasterAccessoryExpTable& ExpTableTable() const { return TableOf<MasterAccessoryExpTable>(); }
  MasterAccessoryParameterTable& ParameterTableTable() const { return TableOf<MasterAccessoryParameterTable>(); }
  MasterAccessoryPassiveRandomTable& PassiveRandomTableTable() const {
    return TableOf<MasterAccessoryPassiveRandomTable>();
  }
  MasterAccessoryPassiveSkill& DefaultPassiveSkillTable() const { return TableOf<MasterAccessoryPassiveSkill>(); }
  MasterAccessoryMaterialExpTable& MaterialExpTableTable() const { return TableOf<MasterAccessoryMaterialExpTable>(); }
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
  String Frame;
  std::uint32_t Level{};  // the rider's, from which the slot is open
  MasterAccessoryFrame& FrameTable() const { return TableOf<MasterAccessoryFrame>(); }
};
struct MasterAccessorySlotFrame : Table<MasterAccessorySlotFrame, &MasterAccessorySlotFrameRecord::SlotNo> {};

}  // namespace velden
