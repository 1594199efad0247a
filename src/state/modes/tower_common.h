// The tower mode's state, and the rules that its screens and others ask for. What has no row in its table gives null,
// 0, -1 or an empty text or list.
#pragma once
#include "engine/objects/world.h"
#include "engine/values/dictionary.h"
#include "state/modes/tower_state.h"

namespace velden {

struct CommonAllParameter;
struct CommonPartyInfo;
struct CommonPartyTag;
struct CommonRaidDamageRankingSummary;
struct CommonRaidPartyTag;
struct CommonRaidStamina;
struct CommonTowerStamina;
struct DailyLocalSaveData;
enum class LogRequest_HOWTO_DOING : std::int32_t;
enum class LogRequest_HOWTO_IS_FIRST_VIEW : std::int32_t;
struct MasterRaidGuardianDragonAppearanceRecord;
struct MasterRaidGuardianDragonRecord;
struct MasterTowerDefeatRankingRecord;
struct MasterTowerFloorBandRecord;
struct MasterTowerFloorClearRewardRecord;
struct OutputRaidResource;
struct OutputTowerList;
struct OutputTowerResource;
struct OutputTowerStart;
struct TowerEndInfo;
struct TowerPyramidRankingInfo;

struct TowerCommon {
  enum class EventState { NO_EVENT, STARTING, RANKING, FINISHED, ENDING };
  enum class TowerFloor { NORMAL_FLOOR, LAST_FLOOR, TOP_FLOOR };  // the last before the loop floors, and their first
  enum class MemberSortType { KILL, DAMAGE, POINT, POWER, FLOOR, Length };
  enum class EnumHpDispType { DEFEAT_SCENE, RESULT_SCENE };
  struct RaidScoreInfo {
    String RankingClass;
    std::uint32_t RankingPercent{}, TotalDefeatPoint{}, DefeatPt{}, AllDamage{}, DamageRank{};
    String DefeatMissionText;
    std::uint32_t GetPt{}, DamageRankingRate{}, DefeatMissionRate{};
  };

  static constexpr const char* SortTypeLabel[] = {"総守護竜討伐数", "総与ダメージ", "討伐pt", "探索隊戦力", "到達階層"};
  static constexpr std::uint32_t TowerDispStaminaMax = 999, RaidDispStaminaMax = 999;
  static constexpr float FloorStartBgmDelayTime = 0, FloorStartBgmDelayTimeFirst = 0.3f,  // seconds
      FloorStartBgmFadeOutTimeFIrst = 1, FloorClearBgmFadeOutStartTime = 1.5f, FloorClearBgmFadeOutTime = 1;

  static inline constinit Global<TowerState> state;
  static String TowerNodeId();  // the current tower; empty: none
  static std::uint32_t TopFloor() { return state->_towerTopFloor; }
  static bool IsReachTopFloor() { return state->Floor > TopFloor(); }

  // ---- answers that have been checked (tower_common.cpp). A part that an answer lacks stays as it is.
  static void SetTowerList(const OutputTowerList& output);
  static void SetTowerFloorEvent(const OutputTowerStart& output);
  static void SetTowerResource(const OutputTowerResource& output);
  static void SetRaidResource(const OutputRaidResource& resource);  // but for the solo bosses, which are then gone
  static void SetSupportParties(const Array<Ref<CommonRaidRentalPartyInfo>>& parties);
  static void SetTowerStamina(const CommonTowerStamina& stamina);
  static void SetRaidStamina(const CommonRaidStamina& stamina);
  static void RecoverTowerStamina(std::uint32_t points, std::uint64_t lastRecoverTime);
  static void RecoverRaidStamina(std::uint32_t points, std::uint64_t lastRecoverTime);
  static void SetTowerRentalPartyReward(const Ref<OutputTowerRentalPartyReward>& output);
  static void InitInBattleFlag();

  // ---- what the screens of the tower and its raids send (tower_flow.cpp). False: a call was not answered, which the
  // player has been told, and the caller's screen is to be used on.
  static TaskOf<bool> ApiExecuteDefeatMySelf(Ptr<Component> owner);    // the player's rank
  static TaskOf<bool> ApiExecuteDefeatOther(Ptr<Component> owner);     // rewards and rank, once others have won
  static TaskOf<bool> OtherDefeat(Ptr<Component> owner, bool noFade);  // the same, and leaves for "RaidResult"
  static Task EnterRaid(Ptr<Component> owner);                         // or to its result, where others have won unseen
  // These two go on also without an answer, so that a result can always be left. False: the player is on the way to the
  // title.
  static TaskOf<bool> AlreadyReadResult(Ptr<Component> owner);
  static TaskOf<bool> ResultEnd(Ptr<Component> owner);  // the same, and returns to the tower
  static Task RefreshLikes();                           // once a day; a failure has been shown
  static void KpiExecuteHowtoMenu(const String& towerId, LogRequest_HOWTO_IS_FIRST_VIEW firstView,
                                  LogRequest_HOWTO_DOING doing);
  static String HowtoPath();  // of the current tower's help page; empty: it has none
  static Task OpenHowto(LogRequest_HOWTO_IS_FIRST_VIEW firstView);
  static void PlayJingle(std::int32_t jingle);  // in the scene "Tower", which has the player
  static void ExplainDamageRate();
  static void RegisterAdditionalBGMToRaid();
  static void FadeOutMonsterRoarVoice();  // of the dragon that stands at "RaidTopPos/RaidMonster/MonsterPos"

  // ---- rankings (tower_rankings.cpp). Of members, "my" is the player's own entry; null: none.
  using Members = Array<Ref<CommonRaidDamageRankingSummary>>;
  static Members GetRankingArrayFromRaidGroupSummary();      // of the player's group; null: none
  static Members GetRankingSummaryArray(bool isFromBattle);  // of the last battle, or else the group's
  static Ref<CommonRaidDamageRankingSummary> GetMyRankingSummary(bool isBattleEnd);
  static Ref<CommonRaidDamageRankingSummary> GetMyRankingSummaryFromArray(const Members& rankingArray);
  static std::uint32_t ValueOf(const CommonRaidDamageRankingSummary& member, std::uint32_t sortType);
  static Members SortedMembers(const Members& members, std::uint32_t sortType);  // the highest first; never null
  static Ref<MasterTowerDefeatRankingRecord> GetRank(std::uint32_t rank, std::uint32_t rankMax);  // null: no class
  static TowerPyramidRankingInfo GetPyramidRankingInfo();

  // ---- floors, rewards and dragons (tower_floors.cpp); without a floor among the arguments, of the player's
  static String GetDispLayName(const String& nodeId);
  static String ProgressPerStepText();                                                        // "+1.25%"
  static int GetTowerBand(const String& nodeId, std::uint32_t myFloor);                       // its index
  static Ref<MasterTowerFloorBandRecord> BandAt(const String& towerId, std::uint32_t floor);  // null: none
  static String GetTowerFloorResourcePath(const String& towerId);
  static int GetTowerFloorBGM(const String& towerId, std::uint32_t floor);
  static bool IsTowerTopFloor(const String& towerId);  // the next floor begins a loop
  static TowerFloor GetTowerFloorState(const Ref<TowerEndInfo>& endInfo);
  static List<Ref<MasterTowerFloorClearRewardRecord>> GetTowerFloorRewards(const String& nodeId);
  static List<Ref<CommonAllItem>> GetNowFloorRewardList(const String& nodeId, std::uint32_t nowFloor);
  static std::uint32_t GetBlessNum();
  static std::uint32_t GetBlessMax();
  static String GetBlessResourcePath();
  static String GetBlessDescription();
  static Ref<CommonRaidBossInfo> GetRaidBossInfo(bool isSolo);
  static bool IsUnseenDefeat();  // others of the group have beaten its dragon, and the player hasn't been told
  static Ref<MasterRaidGuardianDragonRecord> GetTowerGurdianRecord(const String& bossId, std::uint32_t level);
  static Ref<MasterRaidGuardianDragonAppearanceRecord> AppearanceAt(const String& appearanceId, std::uint32_t floor);
  static String DamageRankingIdOf(const CommonRaidBossInfo& boss);  // its own, or else that of the player's floor
  static List<String> GetTowerClassAllRaidGurdianRecord(const String& towerNodeId);
  static String GetBackgroundResourceName(const String& towerNodeId, bool isRaid);

  // ---- dates and notices (tower_schedule.cpp)
  static EventState CurrentTowerEventState();
  static bool IsOpenTowerRaid(bool isDelay);  // `isDelay`: also while only its results can be seen
  static bool IsNewTowerRaid();
  static bool IsButtonNotice();
  static bool IsOpenSupportRewardModal();  // this and the next are due once a day
  static bool IsExcuteLikeList(const DailyLocalSaveData& data);
  static bool IsCheckTopClimber();
  static String GetTowerRaidRemainTimeText();
  static String RaidButtleRemainTime();                // of the player's group: "1時間0分5秒"
  static String RaidButtleRemainTimeForColonFormat();  // "01:00:05"
  static bool IsRaidButtleEnd();

  // ---- stats in a tower (tower_stats.cpp). A tag whose rider, tavrin or proficiency is missing has five zeros.
  static Ref<CommonAllParameter> GetTowerRaidRiderParam(const String& mstTowerId, const String& riderId,
                                                        std::uint32_t level, std::uint32_t trustLevel,
                                                        std::uint32_t potentialLevel, bool excludeTrust = false,
                                                        bool excludePotential = false);
  static Ref<CommonAllParameter> GetTowerRaidTavrinParam(const String& mstTowerId, const String& tavrinId,
                                                         std::uint32_t level);  // with the player's proficiency
  static Ref<CommonAllParameter> GetTowerRaidTavrinParam(const String& mstTowerId, const String& tavrinId,
                                                         std::uint32_t level, std::uint32_t proficiencyLevel);
  static Ref<CommonAllParameter> GetTowerTagParam(const String& mstTowerId, const Ref<CommonTowerRegularTag>& tagInfo);
  static Ref<CommonAllParameter> GetRaidRegularTagBonusParam(const String& mstTowerId);  // for support tags too
  static Ref<CommonAllParameter> GetRaidTagParam(const String& mstTowerId, const Ref<CommonPartyTag>& tagInfo,
                                                 bool isExcludeCityBless = false, bool isExcludeAccessory = false,
                                                 bool isExcludeRegularTagBonus = false);
  static Ref<CommonAllParameter> GetRaidSupportTagParam(const String& mstTowerId,
                                                        const Ref<CommonRaidPartyTag>& tagInfo);
  static std::uint32_t GetRaidTagCombatPower(const String& mstTowerId, const Ref<CommonPartyTag>& tagInfo);
  static std::uint32_t GetRaidPartyCombatPower(const String& mstTowerId,
                                               const Array<Ref<CommonPartyTag>>& tagListArray);
  static std::uint32_t GetRaidSupportTagCombatPower(const String& mstTowerId, const Ref<CommonRaidPartyTag>& tagInfo);
  static std::uint32_t GetRaidSupportPartyCombatPower(const String& mstTowerId,
                                                      const Array<Ref<CommonRaidPartyTag>>& tagListArray);
  static std::int32_t GetTowerRecomCombatPower();  // the exploration team's; -1 without a tower

  // ---- the parties of a raid (raid_parties.cpp). A support tag is read from its record alone.
  static Ref<CommonPartyInfo> GetRaidParty();
  static Ref<CommonRaidRentalPartyInfo> GetRaidSupportParty() { return state->NowSelectSupportParty; }  // or null
  static Ref<CommonPartyTag> CreatePartyTagInfo(const CommonTowerRegularTag& regularTagInfo);
  static Ref<CommonPartyTag> ConvertRaidPartyTagToCommonPartyTag(const CommonRaidPartyTag& tag);  // without accessories
  static String CategoryIdIn(const String& unitId);  // "aoi" in "rider_aoi", "homura" in "★3_homura"

  static Ref<CommonAllParameter> GetRaidSupportTagAccessoryTotalParam(const Ref<CommonRaidPartyTag>& tagInfo);
  static List<String> GetRaidSupportTagAccessoryPassiveSkillList(const Ref<CommonRaidPartyTag>& tagInfo);
  static std::uint32_t GetRaidSupportTagAccessoryReleasedSlotMax(const Ref<CommonRaidPartyTag>& tagInfo);
  static int GetRaidSupportTagAccessoryEquipmentNum(const Ref<CommonRaidPartyTag>& tagInfo);
  static int GetRaidSupportTagAccessoryValidEquipmentNum(const Ref<CommonRaidPartyTag>& tagInfo);  // in open slots
  static Dictionary<std::uint32_t, std::uint32_t> GetRaidSupportTagPotentialAndAccessorySpTotalSkill(
      const Ref<CommonRaidPartyTag>& tagInfo);  // by EnumRiderPotentialSkillType

  static List<String> GetRaidSupportTagUsableRiderPassiveSkillList(const Ref<CommonRaidPartyTag>& info);
  static List<String> GetRaidSupportTagUsableTavrinPassiveSkillList(const Ref<CommonRaidPartyTag>& info);
  static List<String> GetRaidSupportTagUsableTagPassiveSkillList(const Ref<CommonRaidPartyTag>& info);
  static List<String> GetRaidSupportTagUsableRiderCombatPowerPassiveSkillList(const Ref<CommonRaidPartyTag>& info);
  static List<String> GetRaidSupportTagUsableTavrinCombatPowerPassiveSkillList(const Ref<CommonRaidPartyTag>& info);
  static bool IsRaidSupportTagSetting(const Ref<CommonRaidPartyTag>& tagInfo);  // it has a rider and a tavrin
};

}  // namespace velden
