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
  static Ref<RequestTask> QuestListRequest();
  // What a scene of quests fetches first, mostly nothing: more power may have released quests, and the refresh after a
  // play may have failed.
  static List<Ref<RequestTask>> OverdueLists();
  static Ref<RequestTask> QuestSkipInfoRequest();
  static Ref<RequestTask> BuyPlays(std::uint32_t cat, const String& nodeId, std::uint32_t count, bool isItem);
  static Ref<RequestTask> EventPointTotalListRequest();

  static Call<OutputQuestProgress> Progress();  // where a battle is pending, a new QuestManager holds it afterwards

  // ---- a play (quest_play.cpp). These three send the tutorial's twin until the tutorial is over, then the ordinary
  // call.
  static Ref<RequestTask> StartBattle(EnumQuestCategory questCategory, const String& questId, bool isRetry,
                                      bool isAuto);
  static Ref<RequestTask> EndBattle(const List<String>& strTavrinAliveList,
                                    const BattleReport& battle);  // with QuestManager's missions
  static Ref<RequestTask> StartScenario(EnumQuestCategory questCategory, const String& questId);

  static Ref<RequestTask> BattleQuestStartRequest(EnumQuestCategory questCategory, const String& questId, bool isRetry,
                                                  bool isAuto);
  static Ref<RequestTask> TutorialBattleQuestStartRequest(EnumQuestCategory questCategory, const String& questId,
                                                          bool isAuto);
  static Ref<RequestTask> BattleQuestEndRequest(std::uint32_t mission1State, std::uint32_t mission2State,
                                                std::uint32_t mission3State, const List<String>& strTavrinAliveList,
                                                const BattleReport& battle);
  static Ref<RequestTask> TutorialBattleQuestEndRequest(std::uint32_t mission1State, std::uint32_t mission2State,
                                                        std::uint32_t mission3State,
                                                        const List<String>& strTavrinAliveList,
                                                        const BattleReport& battle);
  static Ref<RequestTask> QuestBattleRetireRequest(RETIRE_TYPE_ID retireId, const BattleReport& battle = {});
  static Ref<RequestTask> QuestBattleResultRequest();
  static Ref<RequestTask> QuestBattleResultEndRequest();
  static Ref<RequestTask> BattleQuestSkipRequest(EnumQuestCategory questCategory, const String& questId,
                                                 std::uint32_t skipCount);

  static Ref<RequestTask> ScenarioQuestStartRequest(EnumQuestCategory questCategory, const String& questId);
  static Ref<RequestTask> TutorialScenarioQuestStartRequest(EnumQuestCategory questCategory, const String& questId);
  static Ref<RequestTask> ScenarioQuestEndRequest(EnumQuestCategory questCategory, const String& questId, bool isAuto,
                                                  bool isSkip);
  static Ref<RequestTask> TutorialScenarioQuestEndRequest(EnumQuestCategory questCategory, const String& questId);
};

}  // namespace velden
