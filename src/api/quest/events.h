// Events in force, their effects and their points.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonEventAccumulatePointRewardContent;
struct CommonEventDisasterAccumulatePointRewardContent;
struct CommonEventDisasterInfo;
struct CommonEventDisasterLoopPointRewardContent;
struct CommonEventDisasterReferenceQuestInfo;
struct CommonEventInfo;
struct CommonEventLoopPointRewardContent;
struct CommonEventPointTotal;
struct CommonEventSpecialEffect;
struct CommonEventEffect;
struct CommonEventTargetQuestInfo;
struct CommonEventTargetTowerInfo;

struct InputEventList {
  static constexpr auto Endpoint = "event/list";
};
struct OutputEventList {
  Array<Ref<CommonEventInfo>> EventInfoListArray;
};

struct CommonEventInfo {
  String MasterEventBaseId;
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
  Array<Ref<CommonEventSpecialEffect>> SpecialEffectListArray;
  Ref<CommonEventDisasterInfo> DisasterInfo;
};

struct CommonEventSpecialEffect {
  std::uint32_t SelectType{};
  String SelectId;
  Array<Ref<CommonEventTargetQuestInfo>> TargetQuestListArray;
  Array<Ref<CommonEventTargetTowerInfo>> TargetTowerListArray;
  Array<Ref<CommonEventEffect>> EffectContentListArray;
};

struct CommonEventEffect {
  std::uint32_t EffectType{};
  String Id;
  String DisplayName;
  std::uint32_t TargetCategory{};  // EnumItemType: what there is more of
  String TargetId;
  std::uint32_t Value{};
  std::uint64_t StartAt{};
  std::uint64_t EndAt{};
};

struct CommonEventTargetQuestInfo {
  std::uint32_t QuestNodeAndGroupCategory{};
  String TargetId;
};

struct CommonEventTargetTowerInfo {
  String TowerId;
};

struct CommonEventDisasterInfo {
  String TargetEventPointId;
  Array<std::uint32_t> PointLimitThresholdArray;
  String TargetSubjugationId;
  Array<Ref<CommonEventDisasterReferenceQuestInfo>> ReferenceQuestInfosArray;
  Array<String> TargetNodeIdsArray;
  Array<Ref<CommonEventAccumulatePointRewardContent>> AccumulatePointRewardListArray;
  Ref<CommonEventLoopPointRewardContent> LoopPointRewardInfo;
};

struct CommonEventDisasterReferenceQuestInfo {
  std::uint32_t Idx{};
  std::uint32_t NodeAndGroupCategory{};
  String NodeAndGroupId;
  String TowerId;
  std::uint64_t StartAt{};
  std::uint64_t EndAt{};
};

struct CommonEventAccumulatePointRewardContent {
  std::uint32_t PointValue{};
  Array<Ref<CommonAllItem>> RewardsArray;
};

struct CommonEventLoopPointRewardContent {
  std::uint32_t PointValue{};
  Array<Ref<CommonAllItem>> RewardsArray;
};

struct InputEventPointTotalList {
  static constexpr auto Endpoint = "event/point_total_list";
};
struct OutputEventPointTotalList {
  Array<Ref<CommonEventPointTotal>> EventPointTotalListArray;
};

struct CommonEventPointTotal {
  String MasterEventPointId;
  std::uint32_t TotalAmount{};
};

struct InputEventDisasterRewardInfo {
  static constexpr auto Endpoint = "event/dhd/reward_info";
  String MasterEventBaseId;
};

struct OutputEventDisasterRewardInfo {
  Array<Ref<CommonEventDisasterAccumulatePointRewardContent>> PointAccumulateRewardListArray;
  Ref<CommonEventDisasterLoopPointRewardContent> PointLoopRewardInfo;
};

struct CommonEventDisasterAccumulatePointRewardContent {
  std::uint32_t PointValue{};
  Array<Ref<CommonAllItem>> RewardsArray;
  bool IsReceived{};
};

struct CommonEventDisasterLoopPointRewardContent {
  std::uint32_t PointValue{};
  Array<Ref<CommonAllItem>> RewardsArray;
  std::uint32_t ReceiveCount{};
};

struct InputEventDisasterPointRewardReceive {
  static constexpr auto Endpoint = "event/dhd/point_reward_receive";
  String MasterEventBaseId;
};

struct OutputEventDisasterPointRewardReceive {
  Array<std::uint32_t> AccumulateReceiveListArray;
  std::uint32_t LoopReceiveCount{};
};

}  // namespace velden
