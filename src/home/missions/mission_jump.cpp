// From a mission to the screen or the quest where it can be advanced.
#include "api/quest/quest_list.h"
#include "boot/web_view_manager.h"
#include "frame/helpers/define.h"
#include "frame/scenes/scene_opening.h"
#include "frame/state/velden_manager.h"
#include "home/missions/mission_detail_modal.h"
#include "master/missions/clear_condition_tables.h"
#include "master/quests/disaster_quests.h"
#include "modes/arena/battle_arena_common.h"
#include "modes/disaster/disaster_common.h"
#include "net/settings.h"
#include "net/web_request_manager.h"
#include "quest/quest_manager.h"
#include "quest/quest_nodes.h"

namespace velden {

struct MissionSettings {
  static constexpr auto File = "settings/missions.json";
  String tavrinSelectRider;  // whose tavrins the first kind of jump shows
};

namespace {

// The last category that has one holds.
String EventNodeOfGroup(const String& nodeGroupId) {
  String nodeId = "";
  for (auto& category : VeldenManager::state->eventQuestList)
    if (auto* node = category->NodeList.Find([&](auto& node) { return node->NodeInfo->NodeGroupId == nodeGroupId; }))
      nodeId = (*node)->NodeInfo->Id;
  return nodeId;
}

void PointAt(QuestManager& quest, const ClearPlace& place) {
  using enum ClearPlace::Kind;
  quest.QuestCategory = place.category;
  quest.QuestId = place.kind == QUEST  ? place.id
                  : place.kind == NODE ? "クエストID_ノード指定"
                                       : WebViewManager::NO_QUEST;
  quest.IsForceQuestDetailDisp = place.kind == QUEST;
  if (place.kind == QUEST || place.kind == NODE) {
    quest.QuestNodeId = place.kind == NODE ? place.id : VeldenManager::GetNodeIdFromMaster(place.category, place.id);
    quest.QuestListTabType = VeldenManager::GetTabTypeFromNodeId(place.category, quest.QuestNodeId);
  } else {
    quest.QuestNodeId = place.category == EnumQuestCategory::EVENT_QUEST ? EventNodeOfGroup(place.id) : "";
    quest.QuestListTabType = TabOf(place.category);
  }
}

// Its table is loaded only for this.
template <class Conditions>
Task FindPlace(Ptr<Component> owner, String conditionId, Ref<ClearPlace> place) {
  co_await WebRequestManager::ParallelMasterLoad(owner, WebRequestManager::MstDataLoads<Conditions>());
  if (auto row = Conditions::Instance().Get(conditionId)) *place = PlaceOfCondition(*row);
  Conditions::Instance().Release();
}

}  // namespace

Task GameMissionDetailModalController::ToTargetQuest(Ptr<Component> owner,
                                                     EnumGameMissionConditionType missionConditionType,
                                                     String missionConditionId) {
  Task (*find)(Ptr<Component>, String, Ref<ClearPlace>) = nullptr;
  ForEachClearConditionTable([&]<class Conditions>(EnumGameMissionConditionType type, std::type_identity<Conditions>) {
    if (type == missionConditionType) find = &FindPlace<Conditions>;
  });
  auto place = New<ClearPlace>();
  if (find) co_await find(owner, missionConditionId, place);

  bool isDisaster = place->category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
  String scene = isDisaster ? "DodevoDidivaDisaster" : "QuestStorySelect";
  // A disaster's quests are loaded only in some scenes, and the quest's row names its node.
  auto& disasterQuests = MasterQuestDodevoDidivaDisasterQuest::Instance();
  bool lacksQuests = isDisaster && disasterQuests.Count() == 0;
  if (lacksQuests)
    co_await WebRequestManager::ParallelMasterLoad(
        owner, WebRequestManager::MstDataLoads<MasterQuestDodevoDidivaDisasterQuest>());
  PointAt(*QuestManager::KeepFor({"GameMission", scene}), *place);
  if (lacksQuests) disasterQuests.Release();
  ExSceneManager::LoadScene(owner, scene, FadeInOut::FADE_TIME::SUPER_SHORT, true);
}

void GameMissionDetailModalController::Jump(Ptr<Component> owner, EnumGameMissionJumpSceneType jumpType,
                                            EnumGameMissionConditionType conditionType, const String& conditionId) {
  using enum EnumGameMissionJumpSceneType;
  using Param = ExSceneManager::EX_PARAM;
  static constexpr struct {
    EnumGameMissionJumpSceneType type;
    const char* scene;
    Param param = Param::NONE;
  } Ways[] = {
      {KESSLA_RARE_3_TAVRIN_SELECT, "Buildup", Param::BUILDUP_BREED},
      {STORY_QUEST_TOP, "QuestStorySelect", Param::QUEST_TOP},
      {LEVELUP, "Buildup"},
      {PARTY, "Party"},
      {GACHA, "Gacha"},
      {SHOP, "Shop"},
      {QUEST_BATTLE_ARENA, "BattleArena"},
      {BUILDUP_BREED, "Buildup", Param::BUILDUP_BREED},
      {DRAGON_HEAVEN_DISASTER, "DodevoDidivaDisaster"},
      {FRINED, "Menu", Param::MENU_FRIEND},
      {TOWER, "Tower"},
  };
  for (auto& way : Ways) {
    if (way.type != jumpType) continue;
    bool choosesRider = jumpType == KESSLA_RARE_3_TAVRIN_SELECT;
    String rider = choosesRider ? SettingsOf<MissionSettings>().tavrinSelectRider : "";
    LoadScene(owner, way.scene, {.page = way.param, .detail = rider, .isInHistory = true});
  }
  if (jumpType == STORY_QUEST_TOP) WebViewManager::Instance()->IsSkipPerformanceJump = false;
  if (jumpType == TARGET_QUEST || jumpType == TARGET_QUEST_NODE_GROUP) {
    WebViewManager::Instance()->IsSkipPerformanceJump = true;
    owner->StartTask(ToTargetQuest(owner, conditionType, conditionId));
  }
}

bool GameMissionDetailModalController::IsOpenDodevoDidivaDisaster() {
  using Disaster = DodevoDidivaDisasterCommon;
  return Disaster::IsPrepareDodevoDidivaDisaster() || Disaster::IsOpenDodevoDidivaDisaster() ||
         Disaster::IsDelayOpenDodevoDidivaDisaster();
}

bool GameMissionDetailModalController::CanJump(EnumGameMissionJumpSceneType jumpType) {
  using enum EnumGameMissionJumpSceneType;
  if (jumpType == DRAGON_HEAVEN_DISASTER) return IsOpenDodevoDidivaDisaster() && VeldenManager::ContentCheck("龍天災");
  if (jumpType == QUEST_BATTLE_ARENA)
    return VeldenManager::ContentCheck(Common::Define::BATTLE_ARENA_CONTENT_OPEN_KEY) &&
           BattleArenaCommon::IsOpenBattleArena();
  return jumpType != NONE;
}

}  // namespace velden
