#include "frame/velden_manager.h"

namespace velden {

constinit Global<VeldenState> VeldenManager::state;

namespace {
template <class... T>
void MakeEmpty(T&... containers) {
  ((containers = T::Empty()), ...);
}
}  // namespace

VeldenState::VeldenState() {
  MakeEmpty(EmblemList, OhtersEmblemList, _userWarningMessageList, riderList, riderListNoBox, tavrinDict,
            tavrinListBook, eggList, tavrinProficiencyList, accessoryList, cityBlessList, partyList, raidPartyList,
            partySkillListInfoList, itemDict, memoryStoneListBook, eventPointTotalList, mainStoryQuestList,
            dailyQuestList, eventQuestList, challengeQuestList, battleArenaQuestList, dodevoDidivaDisasterQuestList,
            EventInfoList, campaignQuestCountAddList, campaignQuestStaminaList, campaignProficiencyExpList,
            questOrderList, contentRelease, CompleteForcedOperationList, shopList, shopDetailList, GachaList,
            gameMissionZuvePointInfoList, loginBonusInfoList, expiredLoginBonusInfoList, _titleBannerList,
            _mstHomeBannerNoticeList, MstHomeBgScdlList, _offerWallListOrigin, _offerWallList);
}

}  // namespace velden
