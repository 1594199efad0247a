#include "modes/tower/friends/support_modals.h"

#include "api/shared/item.h"
#include "api/tower/tower_calls.h"
#include "basics/children.h"
#include "frame/popups/questions.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "sound/se.h"
#include "storage/records/mode_records.h"

namespace velden {

VELDEN_COMPONENT(SupportRewardModal, "SupportRewardModalController")
VELDEN_COMPONENT(LentPartyInfoModal, "TowerFriendEntryTeamModalController")
VELDEN_COMPONENT(TowerLogInfoModal, "TowerFriendLogModalController")
VELDEN_COMPONENT(FriendPartingModal, "TowerFriendReleaseModalController")
VELDEN_COMPONENT(SupportInfoModal, "TowerFriendSupportRequestModalController")

void SupportRewardModal::Open(const OutputTowerRentalPartyReward& loans) {
  PlaySe(Se::SND_SYSTEM_MONEY);
  DestroyChildren(*_rewardPictures);
  for (auto& reward : loans.RewardListArray)
    _thumbnailTemplate.Create(_rewardPictures.get())
        ->SetFitted(static_cast<EnumItemType>(reward->ItemType), reward->ItemId, reward->Amount);
  _headText->text = Format("昨日、あなたの守護竜戦パーティが\n他ユーザーに<color=stressed>{0}回</color>使用されました",
                           loans.TimesLentYesterday);
  ModalOpen();
}

Task ThankForLoans(LoanThanks thanks) {
  if (!thanks.answer || !thanks.answer->RewardListArray.Length()) co_return;
  TowerLocalData marks = TowerLocalData::Load();
  marks.SupportRewardCheckTime = thanks.askedAt;
  marks.Save();
  SubScreen<SupportRewardModal> window(SupportRewardModal::PREFAB);
  window->Open(*thanks.answer);
  window->ShowOverflowNote(thanks.overflows);
  co_await window.Closed();
}

void FriendPartingModal::Initialize() {
  TowerPageModal::Initialize();
  OnClick(_releaseButton, [this] {
    OpenList::Leave(gameObject());
    Tell("フレンド", "フレンドと別れました");
  });
}

}  // namespace velden
