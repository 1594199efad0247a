// The scene "DodevoDidivaDisaster": loads the event's tables and screens, and decides what the player sees first.
#include "api/event/event_requests.h"
#include "api/quest/quest_request.h"
#include "basics/define.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/questions.h"
#include "frame/scenes/covered_scene.h"
#include "frame/scenes/scene_history.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/ui_camera.h"
#include "frame/sprites/preload_pictures.h"
#include "master/loading.h"
#include "master/missions/campaign_missions.h"
#include "quest/lists/quest_lists.h"
#include "quest/result/battle/disaster_tables.h"
#include "sound/players/stream_player.h"
#include "sound/se.h"
#include "state/content_release.h"
#include "state/modes/disaster.h"
#include "state/quest/event_effects.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {

// ---- what the player sees first

class DisasterScreens : public Component {
 public:
  static constexpr auto PREFAB = "UI/DodevoDidivaDisaster/Prefab/DodevoDidivaDisaster";

  void Begin() {
    SceneOpening opening = TakeOpening();
    OpenOnReturn(
        [lists = Ptr<QuestLists>(Get<QuestLists>())] { return lists ? lists->OpeningOnReturn() : SceneOpening(); });
    _storm->SetActive(Disaster::IsOpen());
    StartTask(ShowLists(std::move(opening)));
  }

 private:
  Task ShowLists(SceneOpening opening) {
    Task lists = opening.quest ? ShowListsOf(*opening.quest, opening.skipsNotices) : Task();
    if (!lists) lists = Get<QuestLists>()->ShowCategories(EnumQuestListTabType::DRAGON_HEAVEN_DISASTER);
    co_await lists;
    SceneHistory::LoadPreviousScene(this);
  }

  // Each disaster is an entry of its own.
  Task ShowListsOf(const QuestPlace& place, bool skipsNotices) const {
    auto disaster =
        QuestLookups::FindEntry(EnumQuestListTabType::DRAGON_HEAVEN_DISASTER,
                                EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST, place.nodeId, /*onlyOpen=*/false);
    if (!disaster || (!disaster->HasOpenNode() && !disaster->HasAnnouncedNode())) return {};
    return Get<QuestLists>()->ShowNode(
        disaster, disaster->NodeList[0], /*startsAtNodes=*/false,
        {.disasterTab = TabOfQuest(place.questId), .skipsNotices = skipsNotices, .detailQuestId = place.DetailId()});
  }

  // A link or a mission may name no quest, and a link from outside may name anything.
  static EnumQuestDisasterTab TabOfQuest(const String& questId) {
    auto& quests = MasterQuestDragonHeavenDisasterQuest::Instance();
    return quests.ContainsKey(questId) ? static_cast<EnumQuestDisasterTab>(quests.Get(questId)->TabType)
                                       : EnumQuestDisasterTab::MATERIAL_GET;
  }

  Part<GameObject> _storm{this, "_effectDodevoDidivaDisaster"};
};
VELDEN_COMPONENT(DisasterScreens, "DodevoDidivaDisasterController")

// ---- the scene

class DisasterScene : public CoveredScene {
 public:
  DisasterScene() : CoveredScene({.header = true}) {}
  void CleanUp() override {
    DisasterResultTables::Release();
    MasterGameMissionLimitedTerm::Instance().Release();
  }

 private:
  Task Load() override {
    Tasks tables = DisasterResultTables::LoadTasks();
    for (auto& load : MasterLoading::LoadTasksOf<MasterGameMissionLimitedTerm>()) tables.Add(std::move(load));
    tables.Add(
        PreloadPictures(*this, {"UI/WorldMap/Atlas", "UI/QuestCommon/Atlas", "UI/DodevoDidivaDisaster/Image/sky"}));
    co_await MasterLoading::LoadTables(this, std::move(tables));
    if ((co_await WebRequestManager::RunInOrder(QuestRequest::CallsBeforeListing())).leadsToTitle)
      co_return StayCovered();
    bool isReleased = ContentRelease::IsOpen(Common::Define::DisasterContentOpenKey);
    if (!isReleased || !Disaster::IsHeld()) co_return co_await Leave(isReleased);

    Disaster::RefreshEvents();
    if (LacksEvent()) {
      if ((co_await WebRequestManager::RunInOrder({EventRequest::Events()})).leadsToTitle) co_return StayCovered();
      Disaster::RefreshEvents();
      EventEffects::RefreshEffects();
    }
    auto* jingle = World::Current().Create<StreamPlayer>("DodevoDidivaDisasterJingleObject");
    jingle->Load("Sound/se/jingle_str/snd_jingle_str_stqr");
    auto* screens = Templates::Create<DisasterScreens>(DisasterScreens::PREFAB);
    UseUICamera(screens->gameObject());
    Uncover();
    screens->Begin();
  }

  // The list of events is fetched with home's data. One that has begun since is missing there.
  static bool LacksEvent() {
    return VeldenManager::state->quests->disasterQuestList.Any([](auto& category) {
      return category->NodeList.Any([](auto& node) {
        return (node->IsAnnounced() || node->IsOpenNode() || node->IsClosedButListed()) &&
               !Disaster::EventOfNode(node->NodeInfo->Id);
      });
    });
  }

  Task Leave(bool isReleased) {
    FooterMenu::Instance()->Hide();
    Uncover();
    co_await TellAndWait(
        "確認",
        isReleased ? "龍天災が開催されていません。\n\nホームに戻ります。"
                   : "龍天災が解放されていません。\nクエストを進めることで解放されます。\n\nホームに戻ります。",
        Se::SND_SYSTEM_DECIDE, {.okText = "OK", .isError = true});
    LoadScene(this, SceneName::Home, {.fades = false});
  }
};
VELDEN_COMPONENT(DisasterScene, "DodevoDidivaDisasterSceneController")

}  // namespace velden
