// The quest or raid that is being played, from its choice to its result.
#pragma once
#include "basics/id.h"
#include "engine/objects/component.h"
#include "state/quest/quest_data.h"
#include "state/quest/quest_place.h"
#include "state/quest/quest_result.h"

namespace velden {

enum class EnumQuestDifficulty : std::int32_t;
enum class EnumBattleMonsterDownMotion : std::int32_t;
enum class EnumQuestProgressState : std::int32_t;
enum class EnumRaidProgressState : std::int32_t;
struct CommonQuestBattleBlock;
struct CommonQuestMissionInfo;
struct CommonQuestTagEffects;
struct MasterBattleClearConditionMessageRecord;
struct MasterQuestCommonLoseConditionRecord;
struct OutputRaidBattleStart;
struct QuestListEntry;
struct QuestNodeInfo;
struct QuestRow;

// It is filled step by step: the choice of a quest says which it is, the answer to its start adds the waves,
// ReadQuestTables works out the rest, and the answer to its end brings the result (quest_result.h).
class QuestManager : public Component, public QuestResultState {
  template <class T>
  using Refs = List<Ref<T>>;

 public:
  VELDEN_ENUM_IN(BATTLE_CATEGORY, NONE, STORY_QUEST, EVENT_QUEST, DAILY_QUEST, CHALLENGE_QUEST, COMMISSION_QUEST,
                 BATTLE_ARENA_QUEST, DRAGON_HEAVEN_DISASTER_QUEST, RAID_BATTLE, SOLO_RAID_BATTLE, MAX)
  static constexpr int MaxMissionNum = 3;
  static String DifficultyText(EnumQuestDifficulty difficulty);  // "Hard"; empty: there is none

  QuestManager();
  static Ptr<QuestManager> Current();  // null: none
  static Ptr<QuestManager> Create();   // it lives as long as the player is in a scene of quests
  static Ptr<QuestManager> CurrentOrNew();
  static String CurrentCollaboId();  // empty: none

  // ---- which quest
  EnumQuestCategory QuestCategory{};  // none in a raid
  EnumQuestListTabType QuestListTabType{};
  String QuestNodeId = "";
  String QuestId = "";

  BATTLE_CATEGORY GetBattleCategory() const;
  bool IsRaidBattle() const;
  void Choose(const QuestPlace& place);           // it stays until another is chosen
  Ref<QuestNodeInfo> CurrentNode() const;         // may be locked; null: the quest lists don't have it
  std::optional<QuestPlace> ReturnPlace() const;  // where the lists open after it; none: no quest is known
  bool TakesPlay() const;                         // it uses up one of its node's counted plays

  // ---- what the server says of this play
  String QuestUniqueId = "";
  EnumQuestProgressState QuestProgressState{};  // of a battle that waits to be resumed, like the next
  EnumRaidProgressState RaidProgressState{};
  Refs<CommonQuestBattleBlock> BlockList = Refs<CommonQuestBattleBlock>::Empty();
  Refs<CommonQuestTagEffects> SpecialEffectTagList = Refs<CommonQuestTagEffects>::Empty();
  Refs<CommonQuestTagEffects> RentalSpecialEffectTagList = Refs<CommonQuestTagEffects>::Empty();
  Ref<CommonQuestMissionInfo> QuestMissionInfo;
  Ref<OutputRaidBattleStart> RaidBattleInfo;

  void ChooseRaid(const Ref<OutputRaidBattleStart>& info);  // from its start, or from what the server remembers of it
  bool MakeRaidWave();  // a raid has one wave. False: the tables lack it, and nothing changes

  // ---- what the tables say of it (quest_setup.cpp). A missing row is reported, and whatever needs it is left out.
  void ReadQuestTables();
  void ForgetQuestTables();
  void AddBlessings(const String& towerBlessSetId, std::uint32_t amount);  // adds to the present ones

  Ref<QuestSummary> CurrentSummary;
  Array<Ref<QuestMissionData>> CurrentMissionData = Array<Ref<QuestMissionData>>::OfLength(MaxMissionNum);  // or null
  Refs<MasterQuestCommonLoseConditionRecord> CurrentLoseConditionList =
      Refs<MasterQuestCommonLoseConditionRecord>::Empty();
  Refs<BattleRule> CurrentRules = Refs<BattleRule>::Empty();
  Refs<BattleBlessing> CurrentBlessings = Refs<BattleBlessing>::Empty();
  float DamageBonusRate = 0;
  EnumBattleMonsterDownMotion BattleMonsterDownMotionType{};
  String CollaboId = "";  // of the campaign with another world; NoId or empty: none

  Ref<MasterBattleClearConditionMessageRecord> GetCurrentClearCondition() const;  // null: there are no waves
  String GetCurrentLoseConditionText() const;

  // ---- cost and orders (quest_cost.cpp)
  void LocateQuest();  // sets QuestListTabType and QuestNodeId from the tables
  Ref<CurrentQuestCost> GetCurrentQuestCost() const;
  String NameOfPrice() const;  // all that is spent: "スタミナと受注可能回数"; empty: nothing
  static bool HasOpenOrder(const String& questId, std::uint32_t category);
  static std::uint32_t OrderedPlaysLeft(const String& questId, std::uint32_t category);
  static std::uint32_t ReducedStamina(std::uint32_t cost, float rate);

  // ---- missions (quest_missions.cpp)
  Refs<ArenaMissionLine> ArenaMissionLines = Refs<ArenaMissionLine>::Empty();

  void JudgeMissions(MissionJudge& judge);
  void JudgeArenaMissions(MissionJudge& judge);
  bool JudgeArenaMission(std::int32_t index, MissionJudge& judge);  // true: decided now
  void LoadArenaMissions(const String& questId);
  static Refs<ArenaMissionLine> ArenaMissionsOf(const String& questId);
  Refs<ArenaMissionLine> ArenaMissionResults() const;

  // ---- the result, and what may follow it
  void ForgetGains();  // resets the gains and the waves; the quest stays chosen
  bool CanPlayAgain() const;
  static bool IsLastOfItsChapter(const QuestRow& storyQuest);  // among those of its difficulty
  static bool AllowsAutoLap(const String& questId);

  bool IsAutoLap = false;
  bool IsPriceTaken = false;  // of a resumed battle: its price has already been taken

  // ---- for the quest lists
  static String ItemThatAddsPlays(const Ref<QuestNodeInfo>& info);  // empty: no item adds plays
  static bool AreAllQuestsComplete(const Ref<QuestListEntry>& entry);
  static bool AreAllQuestsComplete(const Ref<QuestNodeInfo>& nodeInfo);

 private:
  bool IsFreePlay() const;  // a disaster's quest that takes none of its node's plays
  void SetQuestData(const QuestRow& quest);
  void SetMissionData(const QuestRow& quest);
  void SetRaidData();
  BATTLE_CATEGORY _battleCategory = BATTLE_CATEGORY::NONE;  // used while there is no QuestCategory
};

}  // namespace velden
