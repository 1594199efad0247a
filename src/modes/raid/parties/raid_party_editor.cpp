#include "modes/raid/parties/raid_party_editor.h"

#include "api/party/party_request.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "api/user/user_request.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/ui_camera.h"
#include "master/riders/riders.h"
#include "modes/tower/screen_scene.h"
#include "net/web_request_manager.h"
#include "roster/party/roster_actions.h"
#include "sound/se.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_stats.h"

namespace velden {

VELDEN_COMPONENT(RaidPartyEditor, "UICanvasRaidPartyEditController")

namespace {

// The strongest tags of the exploration team, each person only once.
std::vector<PartyPlans::StrongTag> ChooseExplorers() {
  auto explorers = List<Ref<CommonTowerRegularTag>>(TowerCommon::state->RegularTagList.ToArray());
  explorers.AddRange(TowerCommon::state->SpecialRegularTagList);
  explorers.Sort([](auto& a, auto& b) { return a->CombatPower > b->CombatPower; });

  std::vector<PartyPlans::StrongTag> tags;
  auto takenPersons = List<String>::Empty();
  for (auto& explorer : explorers) {
    auto rider = MasterRider::Instance().Find(explorer->RiderId);
    if (!rider || takenPersons.Contains(rider->MasterRiderCategoryId)) continue;
    takenPersons.Add(rider->MasterRiderCategoryId);
    tags.push_back({explorer->RiderId, explorer->TavrinId});
    if (std::ssize(tags) == Common::Define::MaxTagsInParty) break;
  }
  return tags;
}

}  // namespace

void RaidPartyEditor::UpdatePartyList() {
  _partyList.Clear();
  if (auto party = RaidParties::GetRaidParty()) _partyList.Add(party);
}

void RaidPartyEditor::RedrawPartyName() { _partyNameText->text = "守護竜戦パーティ"; }

void RaidPartyEditor::RedrawCombatPower() {
  _combatPower->Set(TowerStats::PartyPower(TowerCommon::CurrentTowerId(), GetCurrentPartyInfo()->TagListArray));
}

void RaidPartyEditor::BeforeShowing() { _scrollView->ShowPages(_currentIndex); }

void RaidPartyEditor::AfterShowing() {
  Reopen(TakeOpening());
  HelpPages::ShowOnce(HelpKind());
}

Task RaidPartyEditor::FillParty(std::uint32_t setNo) {
  LoadingHold loading;
  auto call = TowerRequest::TowerResources({.MasterTowerId = TowerCommon::CurrentTowerId(), .RegularTag = true});
  if (!co_await WebRequestManager::RunInOrder({call})) co_return;
  auto tags = ChooseExplorers();
  if (tags.empty()) {
    loading.Release();
    co_await TellAndWait("自動編成", "探索隊にタッグがいないため、\n自動編成できません。", Se::SND_SYSTEM_CANCEL);
    co_return;
  }
  auto party = RequestToFill(EnumPartyType::TOWER, setNo, tags);
  if (co_await RosterActions::EditParty(EnumPartyType::TOWER, PartyRequest::SetWholeParty(party))) {
    UpdatePartyList();
    co_await FillAccessories(setNo);
  }
  UpdatePartyList();
  RefillCards();
}

// ---- the scene

class RaidPartyEditorScene : public TowerScreenScene {
  TaskOf<bool> Build() override {
    List<Ref<AnyCall>> calls{
        PartyRequest::Parties(EnumPartyType::TOWER),
        TowerRequest::TowerResources({.MasterTowerId = TowerCommon::CurrentTowerId(), .RegularTag = true}),
        UserRequest::Resources({.Header = true, .BoxItem = true, .BoxCityBless = true, .GameMissionInfo = true})};
    if (!co_await WebRequestManager::RunInOrder(calls)) co_return false;
    Ptr<RaidPartyEditor> editor = Templates::Create<RaidPartyEditor>(RaidPartyEditor::PREFAB);
    UseUICamera(editor->gameObject());
    while (editor && !editor->IsSetup) co_await NextFrame();
    co_return true;
  }
};
VELDEN_COMPONENT(RaidPartyEditorScene, "TowerPartySceneController")

}  // namespace velden
