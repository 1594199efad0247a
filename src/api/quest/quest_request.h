// The calls of the quests. Their answers go to the current QuestManager and to VeldenManager, whole or not at all.
#pragma once
#include "api/quest/battle_report.h"
#include "engine/values/enums.h"
#include "net/call.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
struct OutputQuestProgress;

// Why a battle ends without a win. From TITLE on: why an interrupted one isn't resumed.
VELDEN_ENUM(RetireReason, ALL_DEAD, RETIRE, OUT_OF_TURNS, TITLE, MISSING_DATA, OTHER_VERSION, OTHER_BATTLE,
            INVALID_DATA)

struct QuestRequest {
  // ---- lists and standings
  static Ref<AnyCall> Lists();
  // What a scene that lists quests must fetch first. Usually nothing, but more power may have opened quests, or the
  // refresh after the last play may have failed.
  static List<Ref<AnyCall>> CallsBeforeListing();
  static Ref<AnyCall> SkipsLeft();
  static Ref<AnyCall> BuyPlays(std::uint32_t category, const String& nodeId, std::uint32_t count, bool paysWithItems);
  static Ref<AnyCall> EventPointTotals();

  static Call<OutputQuestProgress> PendingBattle();  // if a battle is pending, a new QuestManager holds it afterwards

  // ---- a play (quest_play.cpp). These three send the tutorial's twin until the tutorial is over, then the ordinary
  // call.
  static Ref<AnyCall> StartBattle(EnumQuestCategory questCategory, const String& questId, bool isRetry, bool isAutoLap);
  static Ref<AnyCall> EndBattle(const List<String>& aliveTavrins,
                                const BattleReport& battle);  // with QuestManager's missions
  static Ref<AnyCall> StartScenario(EnumQuestCategory questCategory, const String& questId);

  static Ref<AnyCall> StartOrdinaryBattle(EnumQuestCategory questCategory, const String& questId, bool isRetry,
                                          bool isAutoLap);
  static Ref<AnyCall> StartTutorialBattle(EnumQuestCategory questCategory, const String& questId, bool isAutoLap);
  static Ref<AnyCall> EndOrdinaryBattle(std::uint32_t mission1State, std::uint32_t mission2State,
                                        std::uint32_t mission3State, const List<String>& aliveTavrins,
                                        const BattleReport& battle);
  static Ref<AnyCall> EndTutorialBattle(std::uint32_t mission1State, std::uint32_t mission2State,
                                        std::uint32_t mission3State, const List<String>& aliveTavrins,
                                        const BattleReport& battle);
  static Ref<AnyCall> RetireFromBattle(RetireReason reason, const BattleReport& battle = {});
  static Ref<AnyCall> BattleResult();
  static Ref<AnyCall> MarkResultAsSeen();
  static Ref<AnyCall> SkipBattle(EnumQuestCategory questCategory, const String& questId, std::uint32_t skipCount);

  static Ref<AnyCall> StartOrdinaryScenario(EnumQuestCategory questCategory, const String& questId);
  static Ref<AnyCall> StartTutorialScenario(EnumQuestCategory questCategory, const String& questId);
  static Ref<AnyCall> EndOrdinaryScenario(EnumQuestCategory questCategory, const String& questId, bool isAuto,
                                          bool isSkipped);
  static Ref<AnyCall> EndTutorialScenario(EnumQuestCategory questCategory, const String& questId);
};

}  // namespace velden
