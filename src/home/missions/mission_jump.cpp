// From a mission to the screen or the quest where it can be advanced.
#include "api/quest/quest_list.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "frame/tutorial/content_release_popups.h"
#include "home/missions/mission_detail_modal.h"
#include "master/loading.h"
#include "master/missions/clear_condition_tables.h"
#include "master/quests/disaster_quests.h"
#include "net/settings.h"
#include "state/content_release.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/disaster.h"
#include "state/modes/open_modes.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {

struct MissionSettings {
  static constexpr auto File = "settings/missions.json";
  String tavrinSelectRider;  // the rider whose tavrins KESSLA_RARE_3_TAVRIN_SELECT shows
};

namespace {

// If several categories have such a node, the last one counts.
String EventNodeOfGroup(const String& nodeGroupId) {
  String nodeId = "";
  for (auto& category : VeldenManager::state->quests->eventQuestList)
    if (auto* node = category->NodeList.Find([&](auto& node) { return node->NodeInfo->NodeGroupId == nodeGroupId; }))
      nodeId = (*node)->NodeInfo->Id;
  return nodeId;
}

// None if no event with that group is running; then the map opens.
std::optional<QuestPlace> QuestPlaceOf(const ClearTarget& target) {
  using enum ClearTarget::Kind;
  if (target.kind == QUEST || target.kind == NODE) {
    bool isQuest = target.kind == QUEST;
    String node = isQuest ? QuestLookups::NodeOfQuest(target.category, target.id) : target.id;
    return QuestPlace{.category = target.category,
                      .tab = QuestLookups::TabOfNode(target.category, node),
                      .nodeId = node,
                      .questId = isQuest ? target.id : "",
                      .depth = isQuest ? QuestPlace::DETAIL : QuestPlace::QUESTS};
  }
  bool isEvent = target.category == EnumQuestCategory::EVENT_QUEST;
  String node = isEvent ? EventNodeOfGroup(target.id) : "";
  if (isEvent && node.IsNullOrEmpty()) return {};
  return QuestPlace{
      .category = target.category, .tab = TabOf(target.category), .nodeId = node, .depth = QuestPlace::NODES};
}

// Loads the condition's table, which only this code needs.
template <class Conditions>
Task LoadClearTarget(Ptr<Component> owner, String conditionId, Ref<ClearTarget> target) {
  co_await MasterLoading::LoadTables(owner, MasterLoading::LoadTasksOf<Conditions>());
  if (auto row = Conditions::Instance().Get(conditionId)) *target = ClearTargetOf(*row);
  Conditions::Instance().Release();
}

}  // namespace

Task MissionDetailModal::JumpToTargetQuest(Ptr<Component> owner, EnumGameMissionConditionType missionConditionType,
                                           String missionConditionId) {
  LoadingHold loading;
  Task (*find)(Ptr<Component>, String, Ref<ClearTarget>) = nullptr;
  ForEachClearConditionTable([&]<class Conditions>(EnumGameMissionConditionType type, std::type_identity<Conditions>) {
    if (type == missionConditionType) find = &LoadClearTarget<Conditions>;
  });
  auto target = New<ClearTarget>();
  if (find) co_await find(owner, missionConditionId, target);
  if (String releaseId = ContentRelease::IdOf(TabOf(target->category)); ContentRelease::IsLocked(releaseId)) {
    LoadingPause pause;
    if (!co_await TouchLockedEntrance(releaseId)) co_return;
  }

  bool isDisaster = target->category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
  String scene = isDisaster ? SceneName::DodevoDidivaDisaster : SceneName::QuestStorySelect;
  // A disaster's quests are loaded only in some scenes, and the quest's row names its node.
  auto& disasterQuests = MasterQuestDragonHeavenDisasterQuest::Instance();
  bool lacksQuests = isDisaster && disasterQuests.Count() == 0;
  if (lacksQuests)
    co_await MasterLoading::LoadTables(owner, MasterLoading::LoadTasksOf<MasterQuestDragonHeavenDisasterQuest>());
  auto quest = QuestPlaceOf(*target);
  if (lacksQuests) disasterQuests.Release();
  LoadScene(owner, scene, {.quest = quest, .skipsNotices = true, .isInHistory = true});
}

void MissionDetailModal::Jump(Ptr<Component> owner, EnumGameMissionJumpSceneType jumpType,
                              EnumGameMissionConditionType conditionType, const String& conditionId) {
  using enum EnumGameMissionJumpSceneType;
  static constexpr struct {
    EnumGameMissionJumpSceneType type;
    const char* scene;
    ScenePage page = ScenePage::NONE;
  } Ways[] = {
      {KESSLA_RARE_3_TAVRIN_SELECT, SceneName::Buildup, ScenePage::BUILDUP_LEVELS},
      {STORY_QUEST_TOP, SceneName::QuestStorySelect},
      {LEVELUP, SceneName::Buildup},
      {PARTY, SceneName::Party},
      {GACHA, SceneName::Gacha},
      {SHOP, SceneName::Shop},
      {QUEST_BATTLE_ARENA, SceneName::BattleArena},
      {BUILDUP_LEVELS, SceneName::Buildup, ScenePage::BUILDUP_LEVELS},
      {DRAGON_HEAVEN_DISASTER, SceneName::DodevoDidivaDisaster},
      {FRIEND, SceneName::Menu, ScenePage::MENU_FRIEND},
      {TOWER, SceneName::Tower},
  };
  for (auto& way : Ways) {
    if (way.type != jumpType) continue;
    bool choosesRider = jumpType == KESSLA_RARE_3_TAVRIN_SELECT;
    String rider = choosesRider ? SettingsOf<MissionSettings>().tavrinSelectRider : "";
    LoadScene(owner, way.scene, {.page = way.page, .selected = rider, .isInHistory = true});
  }
  if (jumpType == TARGET_QUEST || jumpType == TARGET_QUEST_NODE_GROUP)
    owner->StartTask(JumpToTargetQuest(owner, conditionType, conditionId));
}

bool MissionDetailModal::CanJump(EnumGameMissionJumpSceneType jumpType) {
  using enum EnumGameMissionJumpSceneType;
  if (jumpType == DRAGON_HEAVEN_DISASTER) return OpenModes::HasDisaster() && Disaster::IsOpen();
  if (jumpType == QUEST_BATTLE_ARENA) return OpenModes::HasArena() && BattleArenaCommon::IsOpen();
  if (jumpType == TOWER) return OpenModes::HasTower();
  return jumpType != NONE;
}

}  // namespace velden
