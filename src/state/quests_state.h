// The quest lists, what the player may still play, and his orders: VeldenManager::state->quests->questOrderList.
// The first story category is the main story, its nodes are the chapters in order.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/empty.h"
#include "engine/values/lazy.h"

namespace velden {

struct CommonCampaignQuestCountAdd;
struct CommonCampaignQuestProficiencyExp;
struct CommonCampaignQuestStamina;
struct CommonEventInfo;
struct QuestListEntry;
struct QuestOrder;
struct QuestSkipInfo;
struct TalkSceneData;
enum class QuestOrder_EnumQuestOrderDifficulty : std::int32_t;

struct QuestsState {
  QuestsState();

  List<Ref<QuestListEntry>> mainStoryQuestList = Empty;
  List<Ref<QuestListEntry>> dailyQuestList = Empty;
  List<Ref<QuestListEntry>> eventQuestList = Empty;
  List<Ref<QuestListEntry>> challengeQuestList = Empty;
  List<Ref<QuestListEntry>> battleArenaQuestList = Empty;
  List<Ref<QuestListEntry>> disasterQuestList = Empty;
  Lazy<QuestSkipInfo> questSkipInfo;
  List<Ref<CommonEventInfo>> EventInfoList = Empty;
  List<Ref<CommonCampaignQuestCountAdd>> campaignQuestCountAddList = Empty;
  List<Ref<CommonCampaignQuestStamina>> campaignQuestStaminaList = Empty;
  List<Ref<CommonCampaignQuestProficiencyExp>> campaignProficiencyExpList = Empty;
  List<Ref<QuestOrder>> questOrderList = Empty;
  QuestOrder_EnumQuestOrderDifficulty questOrderDifficulty{};
  QuestOrder_EnumQuestOrderDifficulty questOrderSelectedDifficulty{};
  bool HasOpenOrders = false;
  std::uint32_t ReceivableOrderNum = 0;
  std::uint32_t AutoLapNumLimit = 1;
  bool knowsTrackedQuest = false;
  bool isTrackedQuestCleared = false;
  Lazy<TalkSceneData> talkData;
};

}  // namespace velden
