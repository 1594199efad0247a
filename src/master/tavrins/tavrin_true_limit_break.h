// A tavrin's common gems, and how some tavrins grow beyond their normal level cap.
#pragma once
#include "master/link.h"
#include "master/riders/rider_items.h"

namespace velden {

struct MasterTavrin;
struct MasterTavrinRarity;
struct MasterTavrinTrueLimitBreakAfterTable;
struct MasterTavrinTrueLimitBreakCondition;

struct MasterTavrinCommonGemRecord {
  String Id;
  String DisplayName;
  std::uint32_t Rarity{};  // of the tavrins that it serves; of two rows the first one counts
  String Description;
  std::uint32_t MaxAmount{};
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
  MasterTavrinRarity& RarityTable() const { return TableOf<MasterTavrinRarity>(); }
};
struct MasterTavrinCommonGem : Table<MasterTavrinCommonGem, &MasterTavrinCommonGemRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "ThumbnailId"}};
};

using MasterTavrinTrueLimitBreakCommonGemRecord = MasterTavrinCommonGemRecord;
struct MasterTavrinTrueLimitBreakCommonGem
    : Table<MasterTavrinTrueLimitBreakCommonGem, &MasterTavrinTrueLimitBreakCommonGemRecord::Id> {};

using MasterTavrinGemMedalExchangeRecord = MasterRiderGemMedalExchangeRecord;
struct MasterTavrinGemMedalExchange : Table<MasterTavrinGemMedalExchange, &MasterTavrinGemMedalExchangeRecord::Id> {};
using MasterTavrinTrueLimitBreakGemMedalExchangeRecord = MasterRiderGemMedalExchangeRecord;
struct MasterTavrinTrueLimitBreakGemMedalExchange
    : Table<MasterTavrinTrueLimitBreakGemMedalExchange, &MasterTavrinTrueLimitBreakGemMedalExchangeRecord::Id> {};

struct MasterTavrinTrueLimitBreakInfoRecord {
  VELDEN_LINK(MasterTavrinId, MasterTavrin)
  VELDEN_LINK(MasterTavrinTrueLimitBreakConditionId,
              MasterTavrinTrueLimitBreakCondition)  // the caps of the first stage
  VELDEN_LINK(MasterTavrinTrueLimitBreakAfterTableId, MasterTavrinTrueLimitBreakAfterTable)  // of both stages
  std::uint32_t RecordSerialNo{};
  std::uint32_t Start{};  // when the first stage opens
  VELDEN_LINK(MasterTavrinTrueLimitBreakUpperConditionId,
              MasterTavrinTrueLimitBreakCondition)  // the caps of the upper stage, open from UpperStart
  std::uint32_t UpperStart{};
};
struct MasterTavrinTrueLimitBreakInfo
    : Table<MasterTavrinTrueLimitBreakInfo, &MasterTavrinTrueLimitBreakInfoRecord::MasterTavrinId> {};

// The cap that a proficiency level of the species opens. The order of the rows means nothing.
struct MasterTavrinTrueLimitBreakConditionRecord {
  String Id;
  std::uint32_t LimitLv{};
  std::uint32_t ProficiencyLevel{};
  std::uint32_t RecordSerialNo{};
};
struct MasterTavrinTrueLimitBreakCondition
    : Table<MasterTavrinTrueLimitBreakCondition, &MasterTavrinTrueLimitBreakConditionRecord::Id,
            &MasterTavrinTrueLimitBreakConditionRecord::LimitLv> {};

// A limit break above the normal cap, paid with true gems.
struct MasterTavrinTrueLimitBreakAfterTableRecord {
  String LimitBreakId;
  std::uint32_t MaxLv{};
  std::uint32_t GemAmount{};
  std::uint32_t KurelAmount{};
  std::uint32_t ItemType1{};  // EnumItemType; 0: no item
  String ItemId1;
  std::uint32_t Amount1{};
  std::uint32_t ItemType2{};
  String ItemId2;
  std::uint32_t Amount2{};
  std::uint32_t RecordSerialNo{};
};
struct MasterTavrinTrueLimitBreakAfterTable
    : Table<MasterTavrinTrueLimitBreakAfterTable, &MasterTavrinTrueLimitBreakAfterTableRecord::LimitBreakId,
            &MasterTavrinTrueLimitBreakAfterTableRecord::MaxLv> {};

}  // namespace velden
