// What is used up to play: stamina and tickets.
#pragma once
#include "master/items/icon_table.h"

namespace velden {

struct MasterItemCategory;

struct MasterItemStaminaRecord {
  String Id;
  String DisplayName;
  String MasterItemCategoryId;
  std::uint32_t SortNo{};
  String CounterSuffix;
  std::uint32_t MaxAmount{};
  std::uint32_t Effect{};  // points that one of them recovers
  String Description;
  std::uint32_t End{};  // Unix seconds; 0: it never expires
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
  MasterItemCategory& MasterItemCategoryIdTable() const { return TableOf<MasterItemCategory>(); }
};
struct MasterItemStamina : IconTable<MasterItemStamina, &MasterItemStaminaRecord::Id> {};

using MasterItemTowerStaminaRecord = MasterItemStaminaRecord;
struct MasterItemTowerStamina : Table<MasterItemTowerStamina, &MasterItemTowerStaminaRecord::Id> {};
using MasterItemRaidStaminaRecord = MasterItemStaminaRecord;
struct MasterItemRaidStamina : Table<MasterItemRaidStamina, &MasterItemRaidStaminaRecord::Id> {};

struct MasterItemQuestTicketRecord {
  String Id;
  String DisplayName;
  String MasterItemCategoryId;
  std::uint32_t SortNo{};
  String CounterSuffix;
  String Description;
  std::uint32_t End{};  // Unix seconds; 0: it never expires
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
  MasterItemCategory& MasterItemCategoryIdTable() const { return TableOf<MasterItemCategory>(); }
};
struct MasterItemQuestTicket : IconTable<MasterItemQuestTicket, &MasterItemQuestTicketRecord::Id> {};

struct MasterItemGachaTicketRecord {
  String Id;
  String DisplayName;
  String MasterItemCategoryId;
  std::uint32_t SortNo{};
  String CounterSuffix;
  std::uint32_t MaxAmount{};
  String Description;
  std::uint32_t End{};  // Unix seconds; 0: it never expires
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
  MasterItemCategory& MasterItemCategoryIdTable() const { return TableOf<MasterItemCategory>(); }
};
struct MasterItemGachaTicket : IconTable<MasterItemGachaTicket, &MasterItemGachaTicketRecord::Id> {};

}  // namespace velden
