#include "state/velden_manager.h"

#include "api/box/tavrins.h"
#include "api/party/party.h"
#include "api/tutorial/tutorial_steps.h"
#include "net/request_runs.h"
#include "state/economy/special_pass_common.h"
#include "state/home/seen_emblems.h"
#include "state/home_state.h"
#include "state/items_state.h"
#include "state/missions_state.h"
#include "state/modes/disaster.h"
#include "state/quests_state.h"
#include "state/roster_state.h"
#include "state/shops_state.h"
#include "state/user_local_data.h"
#include "storage/local_save_manager.h"

namespace velden {

constinit Global<VeldenState> VeldenManager::state;

namespace {
template <class... T>
void EmptyAll(const T&... containers) {
  (containers.Clear(), ...);
}
}  // namespace

VeldenState::VeldenState() = default;
RosterState::RosterState() = default;
ItemsState::ItemsState() = default;
QuestsState::QuestsState() = default;
ShopsState::ShopsState() = default;
MissionsState::MissionsState() = default;
HomeState::HomeState() = default;

void VeldenManager::Clear() {
  VeldenState& s = *state;
  EmptyAll(s.roster->riderList, s.roster->tavrinsByPerson, s.roster->eggList, s.roster->tavrinProficiencyList,
           s.roster->partyList, s.roster->accessoryList, s.quests->questOrderList, s.quests->mainStoryQuestList,
           s.quests->dailyQuestList, s.quests->eventQuestList, s.quests->challengeQuestList,
           s.quests->battleArenaQuestList, s.quests->disasterQuestList, s.shops->shopList, s.shops->shopDetailList,
           s.quests->eventInfoList, s.missions->zuvePointMissions, s.quests->extraPlaysCampaigns,
           s.quests->staminaCampaigns, s.home->announcements, s.relations);
  *s.roster->lastProficiencyCapRise = {};
  s.roster->selectedPartyNo = UserLocalData::Load()->PartySetNo;
  s.quests->orderDifficultyToday = s.quests->orderDifficultyNext = {};
  s.belongingsAreOld = StaleMark();
  s.rewardsAreMissing = StaleMark();
  Disaster::state->ShownEventId = "";
  Disaster::state->ReceivedUpTo.Clear();
  SpecialPassCommon::Init();
}

const String& VeldenManager::playerName() {
  if (state->gameId.IsNullOrEmpty()) Log::Error("[playerName] has not been set");
  return state->_playerName;
}

List<Ref<CommonPartyInfo>> VeldenManager::GetPartyList(EnumPartyType partyType) {
  return partyType == EnumPartyType::TOWER ? state->roster->raidPartyList : state->roster->partyList;
}
Ref<CommonPartyInfo> VeldenManager::SelectedParty() {
  return state->roster->partyList[std::int64_t{state->roster->selectedPartyNo} - 1];
}

bool IsInTutorial() { return VeldenManager::state->tutorialStep != TutorialComplete; }
static const DoorWay tutorial(IsTutorialBattle, IsInTutorial);

static const OnSavesDeleted openAndNew([] {
  VeldenManager::state->contentRelease.Clear();
  VeldenManager::state->seenEmblems->Load();
});

}  // namespace velden
