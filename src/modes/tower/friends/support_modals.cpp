#include "modes/tower/friends/support_modals.h"

#include "api/shared/item.h"
#include "api/tower/tower_calls.h"
#include "basics/children.h"
#include "frame/popups/questions.h"
#include "frame/screens/open_list.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"

namespace velden {

VELDEN_COMPONENT(SupportRewardModalController)
VELDEN_COMPONENT(TowerFriendEntryTeamModalController)
VELDEN_COMPONENT(TowerFriendLogModalController)
VELDEN_COMPONENT(TowerFriendReleaseModalController)
VELDEN_COMPONENT(TowerFriendSupportRequestModalController)

void SupportRewardModalController::Set(Action<> callback) {
  OnCloseAction = std::move(callback);
  PlaySe(Se::SND_SYSTEM_MONEY);
  const OutputTowerRentalPartyReward& loans = *TowerCommon::state->TowerRentalPartyReward;
  DestroyChildren(*_blockRewardTrans);
  if (!loans.RewardListArray.IsNull())
    for (auto& reward : loans.RewardListArray)
      _allThumbnailPrefab.Create(_blockRewardTrans.get())
          ->SetFitted(static_cast<EnumItemType>(reward->ItemType), reward->ItemId, reward->Amount);
  _headText->text = Format("昨日、あなたの守護竜戦パーティが\n他ユーザーに<color=stressed>{0}回</color>使用されました",
                           loans.FixRentedTimesYesterday);
  ModalOpen();
}

void SupportRewardModalController::OnModalCloseAction() {
  VeldenModalBaseController::OnModalCloseAction();
  if (OnCloseAction) OnCloseAction();
}

void TowerFriendReleaseModalController::Initialize() {
  TowerPageModal::Initialize();
  OnClick(_releaseButton, [this] {
    OpenList::Leave(gameObject());
    Tell("", "フレンドと別れました");
  });
}

}  // namespace velden
