// The quest lists, what the player may still play, and his orders: VeldenManager::state->quests->questOrderList.
// The first story category is the main story, its nodes are the chapters in order.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/lazy.h"

namespace velden {

struct CommonCampaignQuestCountAdd;
struct CommonCampaignQuestProficiencyExp;
struct CommonCampaignQuestStamina;
struct CommonEventInfo;
struct QuestCategoryInfo;
struct QuestOrder;
struct QuestSkipInfo;
struct TalkSceneData;
enum class QuestOrder_EnumQuestOrderDifficulty : std::int32_t;

struct QuestsState {
  QuestsState();

  List<Ref<QuestCategoryInfo>> mainStoryQuestList;
  List<Ref<QuestCategoryInfo>> dailyQuestList;
  List<Ref<QuestCategoryInfo>> eventQuestList;
  List<Ref<QuestCategoryInfo>> challengeQuestList;
  List<Ref<QuestCategoryInfo>> battleArenaQuestList;
  List<Ref<QuestCategoryInfo>> dodevoDidivaDisasterQuestList;
  Lazy<QuestSkipInfo> questSkipInfo;
  List<Ref<CommonEventInfo>> EventInfoList;
  List<Ref<CommonCampaignQuestCountAdd>> campaignQuestCountAddList;
  List<Ref<CommonCampaignQuestStamina>> campaignQuestStaminaList;
  List<Ref<CommonCampaignQuestProficiencyExp>> campaignProficiencyExpList;
  List<Ref<QuestOrder>> questOrderList;
  QuestOrder_EnumQuestOrderDifficulty questOrderDifficulty{};
  QuestOrder_EnumQuestOrderDifficulty questOrderSelectedDifficulty{};
  bool ExistNotClearOrder = false;
  std::uint32_t ReceivableOrderNum = 0;
  std::uint32_t AutoLapNumLimit = 1;
  std::int32_t AutoLapRemainNum = 0;
  std::uint32_t AutoLapStaminaMax = 0;
  bool initTrackingTargetQuest = false;
  bool trackingTargetQuestClear = false;
  Lazy<TalkSceneData> talkData;
};

}  // namespace velden
