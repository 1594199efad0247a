// What is used up to play: stamina and tickets.
#pragma once
#include "master/items/icon_table.h"
#include "master/link.h"

namespace velden {

struct MasterItemCategory;

struct MasterItemStaminaRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(MasterItemCategoryId, MasterItemCategory)
  std::uint32_t SortNo{};
  String CounterSuffix;
  std::uint32_t MaxAmount{};
  std::uint32_t Effect{};  // points that one of them recovers
  String Description;
  std::uint32_t End{};  // Unix seconds; from 2038 on: never
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
};
struct MasterItemStamina : IconTable<MasterItemStamina, &MasterItemStaminaRecord::Id> {};

using MasterItemTowerStaminaRecord = MasterItemStaminaRecord;
struct MasterItemTowerStamina : Table<MasterItemTowerStamina, &MasterItemTowerStaminaRecord::Id> {};
using MasterItemRaidStaminaRecord = MasterItemStaminaRecord;
struct MasterItemRaidStamina : Table<MasterItemRaidStamina, &MasterItemRaidStaminaRecord::Id> {};

struct MasterItemQuestTicketRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(MasterItemCategoryId, MasterItemCategory)
  std::uint32_t SortNo{};
  String CounterSuffix;
  String Description;
  std::uint32_t End{};  // Unix seconds; from 2038 on: never
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
};
struct MasterItemQuestTicket : IconTable<MasterItemQuestTicket, &MasterItemQuestTicketRecord::Id> {};

struct MasterItemGachaTicketRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(MasterItemCategoryId, MasterItemCategory)
  std::uint32_t SortNo{};
  String CounterSuffix;
  std::uint32_t MaxAmount{};
  String Description;
  std::uint32_t End{};  // Unix seconds; from 2038 on: never
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
};
struct MasterItemGachaTicket : IconTable<MasterItemGachaTicket, &MasterItemGachaTicketRecord::Id> {};

}  // namespace velden
