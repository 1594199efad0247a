#include "state/velden_manager.h"

#include "api/box/tavrins.h"
#include "api/party/party.h"
#include "api/tutorial/tutorial_steps.h"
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
            itemDict, memoryStoneListBook, eventPointTotalList, mainStoryQuestList, dailyQuestList, eventQuestList,
            challengeQuestList, battleArenaQuestList, dodevoDidivaDisasterQuestList, EventInfoList,
            campaignQuestCountAddList, campaignQuestStaminaList, campaignProficiencyExpList, questOrderList,
            contentRelease, CompleteForcedOperationList, shopList, shopDetailList, GachaList,
            gameMissionZuvePointInfoList, loginBonusInfoList, expiredLoginBonusInfoList, _titleBannerList,
            _mstHomeBannerNoticeList, MstHomeBgScdlList, _offerWallListOrigin, _offerWallList);
}

void VeldenManager::Clear() {
  VeldenState& s = *state;
  EmptyAll(s.riderList, s.riderListNoBox, s.tavrinDict, s.eggList, s.tavrinProficiencyList, s.partyList,
           s.accessoryList, s.questOrderList, s.mainStoryQuestList, s.dailyQuestList, s.eventQuestList,
           s.challengeQuestList, s.battleArenaQuestList, s.dodevoDidivaDisasterQuestList, s.shopList, s.shopDetailList,
           s.EventInfoList, s.gameMissionZuvePointInfoList, s.campaignQuestCountAddList, s.campaignQuestStaminaList,
           s._offerWallListOrigin, s._offerWallList);
  *s.tavrinProficiencyReleaseLimitLevel = {};
  s.partySetNo = UserLocalData::Load()->PartySetNo;
  s.questOrderDifficulty = s.questOrderSelectedDifficulty = {};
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
