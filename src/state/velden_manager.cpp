#include "state/velden_manager.h"

#include "api/box/tavrins.h"
#include "api/party/party.h"
#include "api/tutorial/tutorial_steps.h"
#include "state/home_state.h"
#include "state/missions_state.h"
#include "state/quests_state.h"
#include "state/shops_state.h"
#include "storage/local_records.h"

namespace velden {

constinit Global<VeldenState> VeldenManager::state;

namespace {
template <class... T>
void MakeEmpty(T&... containers) {
  ((containers = T::Empty()), ...);
}
template <class... T>
void EmptyAll(const T&... containers) {
  (containers.Clear(), ...);
}
}  // namespace

VeldenState::VeldenState() {
  MakeEmpty(EmblemList, _userWarningMessageList, riderList, riderListNoBox, tavrinDict, tavrinListBook, eggList,
            tavrinProficiencyList, accessoryList, cityBlessList, partyList, raidPartyList, partySkillListInfoList,
            itemDict, memoryStoneListBook, eventPointTotalList, contentRelease, CompleteForcedOperationList, relations);
}
QuestsState::QuestsState() {
  MakeEmpty(mainStoryQuestList, dailyQuestList, eventQuestList, challengeQuestList, battleArenaQuestList,
            dodevoDidivaDisasterQuestList, EventInfoList, campaignQuestCountAddList, campaignQuestStaminaList,
            campaignProficiencyExpList, questOrderList);
}
ShopsState::ShopsState() { MakeEmpty(shopList, shopDetailList, GachaList); }
MissionsState::MissionsState() {
  MakeEmpty(gameMissionZuvePointInfoList, loginBonusInfoList, expiredLoginBonusInfoList);
}
HomeState::HomeState() { MakeEmpty(_mstHomeBannerNoticeList, MstHomeBgScdlList, _offerWallListOrigin, _offerWallList); }

void VeldenManager::Clear() {
  VeldenState& s = *state;
  EmptyAll(s.riderList, s.riderListNoBox, s.tavrinDict, s.eggList, s.tavrinProficiencyList, s.partyList,
           s.accessoryList, s.quests->questOrderList, s.quests->mainStoryQuestList, s.quests->dailyQuestList,
           s.quests->eventQuestList, s.quests->challengeQuestList, s.quests->battleArenaQuestList,
           s.quests->dodevoDidivaDisasterQuestList, s.shops->shopList, s.shops->shopDetailList, s.quests->EventInfoList,
           s.missions->gameMissionZuvePointInfoList, s.quests->campaignQuestCountAddList,
           s.quests->campaignQuestStaminaList, s.home->_offerWallListOrigin, s.home->_offerWallList, s.relations);
  *s.tavrinProficiencyReleaseLimitLevel = {};
  s.partySetNo = UserLocalData::Load()->PartySetNo;
  s.quests->questOrderDifficulty = s.quests->questOrderSelectedDifficulty = {};
  s.refreshIsMissing = OldNote();
  s.rewardsAreMissing = OldNote();
}

const String& VeldenManager::playerName() {
  if (state->gameID.IsNullOrEmpty()) Log::Error("[playerName] has not been set");
  return state->_playerName;
}

List<Ref<CommonPartyInfo>> VeldenManager::GetPartyList(EnumPartyType partyType) {
  return partyType == EnumPartyType::TOWER ? state->raidPartyList : state->partyList;
}
Ref<CommonPartyInfo> VeldenManager::GetParty() { return state->partyList[std::int64_t{state->partySetNo} - 1]; }
Ref<CommonPartyInfo> VeldenManager::GetRaidParty() { return state->raidPartyList[0]; }

bool IsInTutorial() { return VeldenManager::state->TutorialStep != TutorialComplete; }

}  // namespace velden
