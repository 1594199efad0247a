// The quest lists, what the player may still play, and his orders: VeldenManager::state->quests->questOrderList.
// The first entry of the story's list is the main story: its nodes are the chapters in order.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/empty.h"
#include "engine/values/lazy.h"

namespace velden {

struct CommonCampaignExtraPlays;
struct CommonCampaignProficiency;
struct CommonCampaignStamina;
struct CommonEventInfo;
struct QuestListEntry;
struct QuestOrder;
struct QuestSkipInfo;
struct TalkSceneData;
enum class EnumQuestOrderDifficulty : std::int32_t;

struct QuestsState {
  QuestsState();

  List<Ref<QuestListEntry>> mainStoryQuestList = Empty;
  List<Ref<QuestListEntry>> dailyQuestList = Empty;
  List<Ref<QuestListEntry>> eventQuestList = Empty;
  List<Ref<QuestListEntry>> challengeQuestList = Empty;
  List<Ref<QuestListEntry>> battleArenaQuestList = Empty;
  List<Ref<QuestListEntry>> disasterQuestList = Empty;
  Lazy<QuestSkipInfo> questSkipInfo;
  List<Ref<CommonEventInfo>> eventInfoList = Empty;
  List<Ref<CommonCampaignExtraPlays>> extraPlaysCampaigns = Empty;
  List<Ref<CommonCampaignStamina>> staminaCampaigns = Empty;
  List<Ref<CommonCampaignProficiency>> proficiencyCampaigns = Empty;
  List<Ref<QuestOrder>> questOrderList = Empty;
  EnumQuestOrderDifficulty orderDifficultyToday{};
  EnumQuestOrderDifficulty orderDifficultyNext{};
  bool hasOpenOrders = false;
  std::uint32_t receivableOrderCount = 0;
  std::uint32_t maxAutoLaps = 1;
  bool knowsTrackedQuest = false;
  bool isTrackedQuestCleared = false;
  Lazy<TalkSceneData> talkData;
};

}  // namespace velden
