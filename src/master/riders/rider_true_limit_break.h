// How some riders grow beyond their normal level cap.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterRider;
struct MasterRiderRarity;
struct MasterRiderTrueLimitBreakAfterTable;
struct MasterRiderTrueLimitBreakCondition;

struct MasterRiderTrueLimitBreakInfoRecord {
  VELDEN_LINK(MasterRiderId, MasterRider)
  VELDEN_LINK(MasterRiderTrueLimitBreakConditionId, MasterRiderTrueLimitBreakCondition)  // the steps of the first stage
  VELDEN_LINK(MasterRiderTrueLimitBreakAfterTableId, MasterRiderTrueLimitBreakAfterTable)  // of both stages
  std::uint32_t RecordSerialNo{};
  std::uint32_t Start{};  // when the first stage opens
  VELDEN_LINK(MasterRiderTrueLimitBreakUpperConditionId,
              MasterRiderTrueLimitBreakCondition)  // the steps of the upper stage, open from UpperStart
  std::uint32_t UpperStart{};
};
struct MasterRiderTrueLimitBreakInfo
    : Table<MasterRiderTrueLimitBreakInfo, &MasterRiderTrueLimitBreakInfoRecord::MasterRiderId> {};

// A true limit break: one step of a stage, in the order of the file.
struct MasterRiderTrueLimitBreakConditionRecord {
  String Id;
  std::uint32_t TrueBreakCount{};  // the rider's count once the step is done
  std::uint32_t LimitLv{};         // how far limit breaks go from then on
  std::uint32_t NeedLimitLv{};     // the level cap that the step asks for
  std::uint32_t BaseAmount{};      // of the rarity's MasterRiderTrueLimitBreakBaseItem
  std::uint32_t KurelAmount{};
  std::uint32_t ItemType1{};  // EnumItemType; 0: no item
  String ItemId1;
  std::uint32_t Amount1{};
  std::uint32_t ItemType2{};
  String ItemId2;
  std::uint32_t Amount2{};
  std::uint32_t RecordSerialNo{};
};
struct MasterRiderTrueLimitBreakCondition
    : Table<MasterRiderTrueLimitBreakCondition, &MasterRiderTrueLimitBreakConditionRecord::Id,
            &MasterRiderTrueLimitBreakConditionRecord::TrueBreakCount> {};

// A limit break above the normal cap. It costs one kind of gem: phantom before secret before true.
struct MasterRiderTrueLimitBreakAfterTableRecord {
  String LimitBreakId;
  std::uint32_t MaxLv{};
  std::uint32_t GemAmount{};
  std::uint32_t SecretGemAmount{};
  std::uint32_t PhantomGemAmount{};
  std::uint32_t KurelAmount{};
  std::uint32_t ItemType1{};
  String ItemId1;
  std::uint32_t Amount1{};
  std::uint32_t ItemType2{};
  String ItemId2;
  std::uint32_t Amount2{};
  std::uint32_t RecordSerialNo{};
};
struct MasterRiderTrueLimitBreakAfterTable
    : Table<MasterRiderTrueLimitBreakAfterTable, &MasterRiderTrueLimitBreakAfterTableRecord::LimitBreakId,
            &MasterRiderTrueLimitBreakAfterTableRecord::MaxLv> {};

struct MasterRiderTrueLimitBreakBaseItemRecord {
  std::uint32_t TargetRarity{};
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  MasterRiderRarity& TargetRarityTable() const { return TableOf<MasterRiderRarity>(); }
};
struct MasterRiderTrueLimitBreakBaseItem
    : Table<MasterRiderTrueLimitBreakBaseItem, &MasterRiderTrueLimitBreakBaseItemRecord::TargetRarity> {};

}  // namespace velden
