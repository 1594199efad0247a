#include "modes/tower/rankings/fastest_ranking.h"

#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/sub_screen.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_rewards.h"
#include "master/tower/towers.h"
#include "modes/tower/tower_music.h"
#include "roster/views/parts/reward_cell.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/velden_manager.h"

namespace velden {

class FastestRankingCell : public ListCellOf<Ref<ClimberPlace>> {
  void ShowItem(const Ref<ClimberPlace>& climber) override {
    auto* row = Get<ClimberRow>();
    row->ResetLoading();
    row->Set(climber, /*marksOwn=*/true);
  }
};
VELDEN_COMPONENT(FastestRankingCell, "TowerFastestRankingVerticalViewCell")
VELDEN_COMPONENT(FastestRankingList, "TowerFastestRankingVerticalViewController")
VELDEN_COMPONENT(FastestRankingModal, "TowerFastestRankingModalController")
VELDEN_COMPONENT(FastestRankingRewardModal, "TowerFastestRankingRewardModalController")
VELDEN_COMPONENT(FastestRankingPlaceModal, "TowerFastestRankingRankInModalController")

void FastestRankingList::PrepareCell(GameObject& cell) { cell.GetOrAdd<FastestRankingCell>(); }

// ---- the list

void FastestRankingModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_ownRankButton, &FastestRankingModal::OpenRewards);
}

void FastestRankingModal::Open() {
  _rankingTitle->text = Format("{0}階層制覇 最速ランキング", TowerCommon::TopFloor());
  StartTask(Load());
}

Task FastestRankingModal::Load() {
  LoadingHold loading;
  auto climbers = co_await Send(TowerRequest::TopClimbers(TowerCommon::CurrentTowerId()));
  loading.Release();
  if (!climbers) {
    gameObject().Destroy();
    co_return;
  }
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ShowClimbers(*climbers.answer);
  *result = true;
  ModalOpen();
}

void FastestRankingModal::ShowClimbers(const OutputTowerTopClimber& answer) {
  auto climbers = ClimberPlace::CreateList(answer);
  _own = ClimberPlace::CreateOwn(answer, VeldenManager::state->userId);
  for (auto& climber : climbers) climber->Opener = &gameObject();
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  _eventTitleText->text = tower ? tower->DisplayName : "";
  _takenPlacesText->text = Format("{0}/{1}", answer.RankingListArray.Count(), climbers.Count());
  _list->Set(climbers);

  bool isRanked = TowerCommon::IsPastTop() && _own;
  _playerRankBlock->SetActive(isRanked);
  _outOfRankNote->SetActive(!isRanked);
  _outOfRankText->text = TowerCommon::IsPastTop() ? "今回はランク外でした" : "まだ塔の頂に着いていません";
  if (isRanked) _ownRow->Set(_own, /*marksOwn=*/false);
}

Task FastestRankingModal::OpenRewards() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<FastestRankingRewardModal> rewards(FastestRankingRewardModal::PREFAB);
  rewards->Open(/*isReceived=*/_own != nullptr);
  co_await rewards.Closed();
}

// ---- the rewards

void TopClimberRewards::ShowRewards(bool isReceived) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  auto climbers = tower ? RowOf<MasterTowerTopClimber>(tower->MasterTowerTopClimberId) : nullptr;
  for (auto& reward : RowsOrNone<MasterTowerRewardSet>(climbers ? climbers->MasterTowerRewardSetId : ""))
    _rewardTemplate.Create(_rewardPictures.get())
        ->Set(static_cast<EnumItemType>(reward->ItemType), reward->ItemId, reward->Amount, {.isReceived = isReceived});
  ModalOpen();
}

void FastestRankingPlaceModal::Open(std::uint32_t rank) {
  constexpr std::int32_t Jingle = 50;
  TowerMusic::PlayJingle(Jingle);
  _rankNumText->text = Format("{0}", rank);
  ShowRewards(/*isReceived=*/false);
}

}  // namespace velden
