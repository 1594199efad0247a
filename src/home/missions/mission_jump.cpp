// From a mission to the screen or the quest where it can be advanced.
#include "api/quest/quest_list.h"
#include "frame/popups/loading_disp.h"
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
  String tavrinSelectRider;  // whose tavrins the first kind of jump shows
};

namespace {

// Where several categories have such a node, the last one counts.
String EventNodeOfGroup(const String& nodeGroupId) {
  String nodeId = "";
  for (auto& category : VeldenManager::state->quests->eventQuestList)
    if (auto* node = category->NodeList.Find([&](auto& node) { return node->NodeInfo->NodeGroupId == nodeGroupId; }))
      nodeId = (*node)->NodeInfo->Id;
  return nodeId;
}

// None where no event with the group is held: then the map opens.
std::optional<QuestPlace> PlaceIn(const ClearPlace& place) {
  using enum ClearPlace::Kind;
  if (place.kind == QUEST || place.kind == NODE) {
    bool isQuest = place.kind == QUEST;
    String node = isQuest ? QuestLookups::NodeOfQuest(place.category, place.id) : place.id;
    return QuestPlace{.category = place.category,
                      .tab = QuestLookups::TabOfNode(place.category, node),
                      .nodeId = node,
                      .questId = isQuest ? place.id : "",
                      .depth = isQuest ? QuestPlace::DETAIL : QuestPlace::QUESTS};
  }
  bool isEvent = place.category == EnumQuestCategory::EVENT_QUEST;
  String node = isEvent ? EventNodeOfGroup(place.id) : "";
  if (isEvent && node.IsNullOrEmpty()) return {};
  return QuestPlace{
      .category = place.category, .tab = TabOf(place.category), .nodeId = node, .depth = QuestPlace::NODES};
}

// Its table is loaded only for this.
template <class Conditions>
Task FindPlace(Ptr<Component> owner, String conditionId, Ref<ClearPlace> place) {
  co_await MasterLoading::LoadTables(owner, MasterLoading::LoadsOf<Conditions>());
  if (auto row = Conditions::Instance().Get(conditionId)) *place = PlaceOfCondition(*row);
  Conditions::Instance().Release();
}

}  // namespace

Task GameMissionDetailModalController::JumpToTargetQuest(Ptr<Component> owner,
                                                         EnumGameMissionConditionType missionConditionType,
                                                         String missionConditionId) {
  LoadingHold loading;
  Task (*find)(Ptr<Component>, String, Ref<ClearPlace>) = nullptr;
  ForEachClearConditionTable([&]<class Conditions>(EnumGameMissionConditionType type, std::type_identity<Conditions>) {
    if (type == missionConditionType) find = &FindPlace<Conditions>;
  });
  auto place = New<ClearPlace>();
  if (find) co_await find(owner, missionConditionId, place);
  if (String door = ContentRelease::IdOf(TabOf(place->category)); ContentRelease::IsLocked(door)) {
    LoadingPause asksThePlayer;
    if (!co_await TouchLockedDoor(door)) co_return;
  }

  bool isDisaster = place->category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
  String scene = isDisaster ? SceneName::DodevoDidivaDisaster : SceneName::QuestStorySelect;
  // A disaster's quests are loaded only in some scenes, and the quest's row names its node.
  auto& disasterQuests = MasterQuestDragonHeavenDisasterQuest::Instance();
  bool lacksQuests = isDisaster && disasterQuests.Count() == 0;
  if (lacksQuests)
    co_await MasterLoading::LoadTables(owner, MasterLoading::LoadsOf<MasterQuestDragonHeavenDisasterQuest>());
  auto quest = PlaceIn(*place);
  if (lacksQuests) disasterQuests.Release();
  LoadScene(owner, scene, {.quest = quest, .skipsNotices = true, .isInHistory = true});
}

void GameMissionDetailModalController::Jump(Ptr<Component> owner, EnumGameMissionJumpSceneType jumpType,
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
    LoadScene(owner, way.scene, {.page = way.page, .detail = rider, .isInHistory = true});
  }
  if (jumpType == TARGET_QUEST || jumpType == TARGET_QUEST_NODE_GROUP)
    owner->StartTask(JumpToTargetQuest(owner, conditionType, conditionId));
}

bool GameMissionDetailModalController::CanJump(EnumGameMissionJumpSceneType jumpType) {
  using enum EnumGameMissionJumpSceneType;
  if (jumpType == DRAGON_HEAVEN_DISASTER) return OpenModes::HasDisaster() && Disaster::IsOpen();
  if (jumpType == QUEST_BATTLE_ARENA) return OpenModes::HasArena() && BattleArenaCommon::IsOpen();
  if (jumpType == TOWER) return OpenModes::HasTower();
  return jumpType != NONE;
}

}  // namespace velden
