// What the client knows of its servers and of the player: the answers write it, the screens read it.
#pragma once
#include "engine/objects/ptr.h"
#include "engine/values/callback.h"
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/lazy.h"
#include "engine/values/string.h"
#include "net/old_note.h"

namespace velden {

class GameObject;
class EmblemNewNotifyManager;
class LoginBonusManager;
class ShopReleaseManager;
class ShopStateManager;
class StoryQuestReleaseNotifyManager;
enum class EnumItemType : std::int32_t;
enum class QuestOrder_EnumQuestOrderDifficulty : std::int32_t;
struct AutoQuestRestartLocalData;
struct CityBlessInfo;
struct CommonBoxAccessory;
struct CommonBoxEmblem;
struct CommonCampaignQuestCountAdd;
struct CommonCampaignQuestProficiencyExp;
struct CommonCampaignQuestStamina;
struct CommonCombatPowerGroupRankingInfo;
struct CommonEventInfo;
struct CommonEventPointTotal;
struct CommonGachaInfo;
struct CommonPartyInfo;
struct CommonProficiencyTavrinLimitLevel;
struct CommonResourceGameMissionInfo;
struct CommonUserMessage;
struct EggInfo;
struct GameMissionInfo;
struct GameMissionZuvePointInfo;
struct ItemInfo;
struct LimitedMissionInfo;
struct LoginBonusInfo;
struct MasterHomeBannerNoticeRecord;
struct OutputHomeBackgroundSchedule_ScheduleClass;
struct OutputOfferWallList_ScheduleClass;
struct OutputTitleBannerExternalLink_BannerListClass;
struct PartySkillListInfo;
struct PresentBoxListInfo;
struct QuestCategoryInfo;
struct QuestOrder;
struct QuestSkipInfo;
struct RiderInfo;
struct SeasonPassPassInfo;
struct SerialCodeListInfo;
struct ShopDetailInfo;
struct ShopInfo;
struct ShopPlayerLevelUpListCanReceiveInfo;
struct TalkSceneData;
struct TavrinInfo;
struct TavrinProficiencyInfo;

struct VeldenManager_FavoriteTag {
  String RiderCategoryId;
  String TavrinId;
};

// Lists and maps are emptied and refilled in place: whoever holds one sees the live state. Times are Unix seconds.
struct VeldenState {
  VeldenState();

  // What an answer has changed. Whoever shows it holds a Listening.
  Event<> onBelongings;  // items, level and stamina
  Event<> onNotices;     // what is open, free or waiting for the player, as the footer's buttons say
  Event<> onTutorialStep;
  Event<const AutoQuestRestartLocalData&> onTally;  // of an auto lap
  Event<const String&, std::uint32_t> onRelation;   // another player's id, and his EnumRelation
  Event<> onLikes;                                  // that the player has given

  // servers and versions
  String apiHost = "";   // with its final "/"
  String hostName = "";  // of a developer's connection, which then keeps files and downloads of its own
  String dlHost = "";
  String webHost = "";  // with its final "/"
  String systemVersion = "";
  String AssetBundleHash = "";
  String AssetBundleVersion = "";
  String MasterDataHash = "";
  String MasterDataVersion = "";
  bool IsMasterError = false;  // a row was missing or damaged; the loading screen tells the player

  // the player
  String _playerName = "リーダー";  // read through VeldenManager::playerName
  String gameID = "";               // empty until the first login
  String UserID = "";
  std::uint32_t level = 0;
  std::uint32_t exp = 0;
  std::uint32_t maxTotalCombatPower = 0;
  std::uint32_t beforeTotalCombatPower = 0;  // of the last build-up or draw
  std::uint32_t afterTotalCombatPower = 0;
  std::uint32_t questListGetTotalCombatPower = 0;  // maxTotalCombatPower when the quest list came
  OldNote refreshIsMissing;                        // after an action: home or a scene of quests asks for all of it
  OldNote rewardsAreMissing;                       // of missions: they are fetched on the way out of the scene
  std::uint32_t questStaminaNow = 0;
  std::uint32_t questStaminaMax = 0;
  std::uint32_t questStaminaLastNow = 0;
  std::uint64_t questStaminaLastRecoverTime = 0;
  std::uint32_t arenaTicketNow = 0;
  std::uint32_t zuvePointValue = 0;  // per 10,000 more of them
  Lazy<VeldenManager_FavoriteTag> favoriteTag;
  String emblemResourceId;
  List<Ref<CommonBoxEmblem>> EmblemList;
  Lazy<velden::EmblemNewNotifyManager> EmblemNewNotifyManager;
  List<Ref<CommonUserMessage>> _userWarningMessageList;
  Lazy<CommonCombatPowerGroupRankingInfo> _combatPowerGroupRankingInfo;

  // riders, tavrins and what they carry
  List<Ref<RiderInfo>> riderList;
  List<Ref<RiderInfo>> riderListNoBox;                   // shown without being owned
  Dictionary<String, List<Ref<TavrinInfo>>> tavrinDict;  // by the category of the rider they belong to
  List<Ref<TavrinInfo>> tavrinListBook;
  List<Ref<EggInfo>> eggList;
  List<Ref<TavrinProficiencyInfo>> tavrinProficiencyList;
  Lazy<CommonProficiencyTavrinLimitLevel> tavrinProficiencyReleaseLimitLevel;  // the last rise of a cap
  List<Ref<CommonBoxAccessory>> accessoryList;
  List<Ref<CityBlessInfo>> cityBlessList;
  std::uint32_t partySetNo = 1;              // the selected party, from 1
  List<Ref<CommonPartyInfo>> partyList;      // of all types but TOWER
  List<Ref<CommonPartyInfo>> raidPartyList;  // of type TOWER
  List<Ref<PartySkillListInfo>> partySkillListInfoList;

  // items and orbs
  Dictionary<EnumItemType, Dictionary<String, std::uint32_t>> itemDict;  // owned amounts by type and master id
  List<Ref<ItemInfo>> memoryStoneListBook;
  List<Ref<CommonEventPointTotal>> eventPointTotalList;
  std::uint32_t _orbFree = 0;  // what was there before a request that may spend orbs
  std::uint32_t _orbPay = 0;
  bool IsOrbCheck = false;  // such a request is on its way

  // quests; the first story category is the main story, its nodes are the chapters in order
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

  // what is open; the values are EnumTutorialViewRelease
  Dictionary<String, std::uint32_t> contentRelease;
  Lazy<StoryQuestReleaseNotifyManager> _storyQuestReleaseNotifyManager;
  std::uint32_t TutorialStep = 0;
  List<std::uint32_t> CompleteForcedOperationList;

  // shops and draws
  List<Ref<ShopInfo>> shopList;
  List<Ref<ShopDetailInfo>> shopDetailList;
  Lazy<ShopPlayerLevelUpListCanReceiveInfo> shopPlayerLevelUpCanReceiveInfo;
  Lazy<ShopStateManager> _shopStateManager;
  Lazy<ShopReleaseManager> _shopReleaseManager;
  Lazy<SeasonPassPassInfo> seasonPassInfo;
  List<Ref<CommonGachaInfo>> GachaList;
  bool IsFindFreeGacha = false;

  // missions, presents and login bonuses
  Lazy<velden::GameMissionInfo> DailyMissionInfo;
  Lazy<velden::GameMissionInfo> WeeklyMissionInfo;
  Lazy<velden::GameMissionInfo> RegularMissionInfo;
  Lazy<LimitedMissionInfo> LimitedMissionList;
  Lazy<CommonResourceGameMissionInfo> GameMissionInfo;
  List<Ref<GameMissionZuvePointInfo>> gameMissionZuvePointInfoList;
  std::uint32_t NewPresentNum = 0;
  Lazy<PresentBoxListInfo> presentBoxListInfo;
  Lazy<SerialCodeListInfo> serialCodeListInfo;
  List<Ref<LoginBonusInfo>> loginBonusInfoList;
  List<Ref<LoginBonusInfo>> expiredLoginBonusInfoList;
  Lazy<LoginBonusManager> _loginBonusManager;
  bool IsGreetingFlg = false;  // a login bonus has just come, and the home screen shall greet

  // title and home
  List<Ref<OutputTitleBannerExternalLink_BannerListClass>> _titleBannerList;
  List<Ref<MasterHomeBannerNoticeRecord>> _mstHomeBannerNoticeList;
  bool BannerSpecialFlag = true;
  List<Ref<OutputHomeBackgroundSchedule_ScheduleClass>> MstHomeBgScdlList;
  Ref<OutputHomeBackgroundSchedule_ScheduleClass> _homeBgScdCache;  // in force when "Home" was last entered
  List<Ref<OutputOfferWallList_ScheduleClass>> _offerWallListOrigin;
  List<Ref<OutputOfferWallList_ScheduleClass>> _offerWallList;  // still to be shown
  Ptr<GameObject> StageObject;                                  // the stage model on show
};

}  // namespace velden
