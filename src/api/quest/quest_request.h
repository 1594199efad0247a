// The calls of the quests. Their answers go to the current QuestManager and to VeldenManager, whole or not at all.
#pragma once
#include "api/quest/battle_report.h"
#include "engine/values/enums.h"
#include "net/call.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
struct OutputQuestProgress;

// Why a battle ends without a win. From TITLE on: why an interrupted one isn't resumed.
VELDEN_ENUM(QuestRequest_RETIRE_TYPE_ID, ALL_DEAD, RETIRE, TURN_OVER, TITLE, MISSING_DATA, VERSION_ERR, UNIQUE_ID_ERR,
            INVALID_DATA)

struct QuestRequest {
  using RETIRE_TYPE_ID = QuestRequest_RETIRE_TYPE_ID;

  // ---- lists and standings
  static Ref<AnyCall> Lists();
  // What a scene of quests fetches first, mostly nothing: more power may have released quests, and the refresh after a
  // play may have failed.
  static List<Ref<AnyCall>> OverdueLists();
  static Ref<AnyCall> SkipRation();
  static Ref<AnyCall> BuyPlays(std::uint32_t category, const String& nodeId, std::uint32_t count, bool paysWithItems);
  static Ref<AnyCall> EventPointTotals();

  static Call<OutputQuestProgress>
  PendingBattle();  // where a battle is pending, a new QuestManager holds it afterwards

  // ---- a play (quest_play.cpp). These three send the tutorial's twin until the tutorial is over, then the ordinary
  // call.
  static Ref<AnyCall> StartBattle(EnumQuestCategory questCategory, const String& questId, bool isRetry, bool isAuto);
  static Ref<AnyCall> EndBattle(const List<String>& standingTavrins,
                                const BattleReport& battle);  // with QuestManager's missions
  static Ref<AnyCall> StartScenario(EnumQuestCategory questCategory, const String& questId);

  static Ref<AnyCall> StartOrdinaryBattle(EnumQuestCategory questCategory, const String& questId, bool isRetry,
                                          bool isAuto);
  static Ref<AnyCall> StartTutorialBattle(EnumQuestCategory questCategory, const String& questId, bool isAuto);
  static Ref<AnyCall> EndOrdinaryBattle(std::uint32_t mission1State, std::uint32_t mission2State,
                                        std::uint32_t mission3State, const List<String>& standingTavrins,
                                        const BattleReport& battle);
  static Ref<AnyCall> EndTutorialBattle(std::uint32_t mission1State, std::uint32_t mission2State,
                                        std::uint32_t mission3State, const List<String>& standingTavrins,
                                        const BattleReport& battle);
  static Ref<AnyCall> RetireFromBattle(RETIRE_TYPE_ID reason, const BattleReport& battle = {});
  static Ref<AnyCall> BattleResult();
  static Ref<AnyCall> MarkResultAsSeen();
  static Ref<AnyCall> SkipBattle(EnumQuestCategory questCategory, const String& questId, std::uint32_t skipCount);

  static Ref<AnyCall> StartOrdinaryScenario(EnumQuestCategory questCategory, const String& questId);
  static Ref<AnyCall> StartTutorialScenario(EnumQuestCategory questCategory, const String& questId);
  static Ref<AnyCall> EndOrdinaryScenario(EnumQuestCategory questCategory, const String& questId, bool isAuto,
                                          bool isSkip);
  static Ref<AnyCall> EndTutorialScenario(EnumQuestCategory questCategory, const String& questId);
};

}  // namespace velden
