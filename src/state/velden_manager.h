// The game-wide state and the questions that many screens ask of it.
#pragma once
#include "engine/objects/world.h"
#include "state/velden_state.h"

namespace velden {

enum class EnumOfferWallDisplayLocationType : std::int32_t;
enum class EnumPartyType : std::int32_t;
enum class EnumQuestCategory : std::int32_t;
enum class EnumQuestDifficulty : std::int32_t;
enum class EnumQuestListTabType : std::int32_t;
struct CommonQuestInfo;
struct QuestNodeInfo;

// VeldenManager::state->riderList
struct VeldenManager {
  using FavoriteTag = VeldenManager_FavoriteTag;
  static constinit Global<VeldenState> state;
  static void Clear();  // before a new login

  static const String& playerName();
  static List<Ref<CommonPartyInfo>> GetPartyList(EnumPartyType partyType);
  static Ref<CommonPartyInfo> GetParty();
  static Ref<CommonPartyInfo> GetRaidParty();

  // contents that open step by step (content_release.cpp)
  static String CheckContentRelease(std::uint32_t checkRelease, const String& contentReleaseId = "");
  static void SetContentRelease(const String& contentReleaseId, std::uint32_t viewRelease);
  static bool ContentCheck(const String& contentReleaseId);
  static String GetContentReleaseCondition(const String& contentReleaseId);
  static bool CityReleaseCheck(const String& cityId);
  static bool GachaReviewCheck();

  // story quests that are announced once (story_notices.cpp)
  static bool StoryQuestDifficultyReleaseNotifyCheck(std::int32_t& chapterIndex, EnumQuestDifficulty& difficulty,
                                                     String& chapter, String& questId);
  static void StoryQuestDifficultyReleaseNotifyOK(std::int32_t chapterIndex, EnumQuestDifficulty difficulty);
  static bool StoryQuestChapterReleaseNotifyCheck(std::int32_t& chapterIndex);
  static void StoryQuestChapterUnlockNotifyOK(std::int32_t chapterIndex);

  // the story quest whose clear is reported to the attribution service (story_notices.cpp)
  static void InitTrackingTargetQuestInStory();
  static void UpdateTrackingTargetQuestInStory(const String& questId);
  static bool IsTrackingTargetQuestInStoryCleared();

  // quests and campaigns (quest_lookups.cpp); null: none
  static List<Ref<QuestCategoryInfo>> GetCategoryList(EnumQuestListTabType tab);
  static bool IsDailyQuestRemainCount();
  static bool IsEventQuestRemainCount();
  static bool IsChallengeQuestRemainCount();
  static String GetNodeIdFromMaster(EnumQuestCategory category, const String& questId);
  static Ref<QuestCategoryInfo> GetCategoryInfoFromNodeId(EnumQuestListTabType tab, EnumQuestCategory category,
                                                          const String& nodeId, bool isOpenCheck);
  static Ref<QuestCategoryInfo> GetCategoryInfoFromNodeGroupId(EnumQuestListTabType tab, EnumQuestCategory category,
                                                               const String& nodeGroupId, bool isOpenCheck);
  static Ref<QuestNodeInfo> GetQuestNodeInfoFromNodeId(EnumQuestListTabType tab, EnumQuestCategory category,
                                                       const String& nodeId, bool isOpenCheck);
  static Ref<CommonQuestInfo> GetQuestInfoFromNodeIdQuestId(EnumQuestListTabType tab, EnumQuestCategory category,
                                                            const String& nodeId, const String& questId);
  static EnumQuestListTabType GetTabTypeFromNodeId(EnumQuestCategory category, const String& nodeId);
  static bool IsCampaignQuestAddCount(const Ref<QuestNodeInfo>& nodeInfo);
  static bool IsCampaignQuestStamina(const Ref<QuestNodeInfo>& nodeInfo, const String& questId);
  static bool IsCampaignQuestStamina(EnumQuestCategory category, const String& nodeGroupId, const String& nodeId,
                                     const String& questId);
  static bool IsCampaignQuestProficiencyExp(const Ref<QuestNodeInfo>& nodeInfo, const String& questId);

  // orbs, items and points (belongings.cpp)
  static std::uint32_t GetOrbTotalNum();
  static std::uint32_t GetOrbNum(bool free);
  static void RememberOrbNum();
  static void OrbConsumeCheck();
  static std::uint32_t GetItemAmount(EnumItemType itemType, const String& itemId);
  static std::uint32_t GetEventPointTotalAmount(const String& itemId);

  static std::uint32_t WaitingMissionRewards();  // of the missions that the mission screen's tabs list

  // gacha banners in force (gacha_list.cpp)
  static void SetupGachaList(const Array<Ref<CommonGachaInfo>>& list);
  static void updateGachaList(const Ref<CommonGachaInfo>& info);
  static void CheckFreeGacha();

  // the highest levels that the tables know (level_caps.cpp)
  static std::uint32_t GetRiderMaxLevel();
  static std::uint32_t GetRiderMaxTrust();
  static std::uint32_t GetTavrinMaxLevel();
  static std::uint32_t GetTavrinMaxProficiency();
  static std::uint32_t GetCityBlessMaxLevel();
  static std::uint32_t GetAccessoryMaxLevel();

  // notices that are shown once (offer_wall.cpp)
  static constexpr auto SAVE_NAME_OFFER_READ = "offerWallRead.dat";
  static String SAVE_DATA_FOLDER_PATH();
  static void SetupOfferWall();
  static Ref<OutputOfferWallList_ScheduleClass> GetOfferWall(std::int32_t& index,
                                                             EnumOfferWallDisplayLocationType type);
  static void RemoveOfferWall(std::int32_t index);

  // the home screen (home_stage.cpp)
  static Ref<OutputHomeBackgroundSchedule_ScheduleClass> UpdateHomeBackGroundScheduleCache();
  static String GetHomeBGName();
  static String GetCurrentTimeHomeBGM();
  static Task GenerateStageModel();
  static bool CheckStoreReview();
};

}  // namespace velden
