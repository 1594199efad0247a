#include "modes/tower/results/floor_clear.h"

#include "api/quest/battle_rewards.h"
#include "api/shared/item.h"
#include "api/shared/location_id.h"
#include "api/tower/tower.h"
#include "basics/find_object.h"
#include "basics/utility.h"
#include "frame/menu/footer_menu.h"
#include "master/tower/tower_rewards.h"
#include "master/tower/towers.h"
#include "modes/tower/tower_music.h"
#include "sound/audio.h"
#include "sound/engine/bgm_fades.h"
#include "sound/players/stream_player.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_end_info.h"
#include "state/modes/tower_floors.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(FloorClearScreen, "UICanvasTowerFloorClearResultController")
VELDEN_COMPONENT(FriendsProgressModal, "UICanvasTowerFloorClearSituationController")
VELDEN_COMPONENT(TowerClearScreen, "UICanvasTowerTopClearResultController")
VELDEN_COMPONENT(FloorRewardList, "TowerRewardVerticalViewController")
VELDEN_COMPONENT(AllFloorRewardsModal, "UICanvasTowerFloorRewardController")
VELDEN_COMPONENT(ContributionInfoModal, "UICanvasTowerContributionRewardController")

namespace {

using Floor = TowerFloors::TowerFloor;

constexpr std::int32_t GoalJingle = 70, TopJingle = 71, TopEndJingle = 72, TopMusic = 106;

TowerRewards AsRewards(const List<Ref<CommonAllItem>>& items) {
  auto rewards = TowerRewards::Empty();
  for (auto& item : items) rewards.Add(New<CommonQuestRewardListContent>(item->ItemType, item->ItemId, item->Amount));
  return rewards;
}

}  // namespace

void FloorClearScreen::Open(const Ref<TowerEndInfo>& walk) {
  _walk = walk;
  _clearFloorText->text = ToText(walk->BeforeFloorInfo->Floor);
  ShowRewards(_clearedFloorRewards, walk->FloorClearRewardList);
  ShowRewards(_nextFloorRewards,
              AsRewards(TowerFloors::RewardsAt(TowerCommon::CurrentTowerId(), walk->AfterFloorInfo->Floor)));
  _note->SetActive(walk->IsConverted);
  _overflowNote->SetActive(walk->HasOverflowed);
}

void FloorClearScreen::ShowRewards(const Part<GameObject>& row, const TowerRewards& rewards) const {
  for (auto& reward : rewards) _rewardTemplate.Create(row.get())->Set(reward);
}

Task FloorClearScreen::Play() {
  Floor floor = TowerFloors::FloorReached(_walk);
  bool isTop = floor == Floor::FIRST_LOOP_FLOOR;
  if (!isTop) TowerMusic::PlayJingle(GoalJingle);  // the top has another, which still sounds
  _staging->Begin();
  co_await _staging->Play(_animator, isTop ? "In03Top" : floor == Floor::LAST_FLOOR ? "In02BeforeTop" : "In01");
  co_await _staging->WaitForTap();

  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (isTop) TowerMusic::PlayJingle(TopEndJingle);
  PlaySe(Se::SND_SYSTEM_WINDOW_SLIDE);
  co_await _staging->Play(_animator, "Next");
  co_await _staging->WaitForTap();

  PlaySe(Se::SND_SYSTEM_DECIDE);
  ChangeMusicForNextFloor();
  co_await _staging->Play(_animator, "Out");
  gameObject().Destroy();
}

void FloorClearScreen::ChangeMusicForNextFloor() const {
  std::int32_t next = TowerMusic::OfFloor(_walk->BeforeFloorInfo->Floor + 1);
  TowerMusic::SetForScenes(next);
  if (next != Audio::GetAudioManager()->LastMusicNumber)
    World::Current().Create<Utility::BgmFadeOutBehaviour>("BgmFadeObj")->FadeOut(1);
}

void FriendsProgressModal::Open(const Ref<TowerEndInfo>& walk) {
  auto others = List<String>::Empty();
  for (auto& climber : walk->TowerSummaryList)
    if (climber->UserId != VeldenManager::state->userId) others.Add(climber->UserId);
  _likeAllButton->Set(others.ToArray(), EnumLocationId::HOME);
  _list->Set(TowerCommon::CurrentTowerId(), walk->TowerSummaryList);
  _alertBlock->SetActive(!walk->TowerSummaryList.Count());
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

Task TowerClearScreen::Play() {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  TowerMusic::PlayJingle(TopJingle);
  if (auto music = Audio::MenuMusicPlayer()) music->PlayMusic(TopMusic);
  _staging->Begin();
  co_await _staging->Play(_animator, "303In");
  co_await _staging->WaitForTap();
  PlaySe(Se::SND_SYSTEM_DECIDE);
  co_await _staging->Play(_animator, "303Out");
  gameObject().Destroy();
}

// ---- the rewards of all floors

class FloorRewardCell : public ListCellOf<FloorStretchReward> {
  void ShowItem(const FloorStretchReward& floors) override { Get<FloorRewardRow>()->Set(floors); }
};
VELDEN_COMPONENT(FloorRewardCell, "TowerRewardVerticalViewCell")

void FloorRewardList::PrepareCell(GameObject& cell) { cell.GetOrAdd<FloorRewardCell>(); }

float FloorRewardList::CellHeightAtIndex(std::int32_t index) {
  constexpr int Head = 115, Line = 180, RewardsInLine = 5;
  bool isThere = index >= 0 && index < _itemDataList.Count();
  int rewards = isThere ? _itemDataList[index].ItemList.Count() : 0;
  return Head + Line * std::max((rewards + RewardsInLine - 1) / RewardsInLine, 1);
}

void FloorRewardList::Set(const List<FloorStretchReward>& rewards, std::uint32_t currentFloor) {
  _itemDataList = rewards;
  ShowFromIndex(std::max(rewards.FindIndex([&](auto& row) { return row.UnderFloor <= currentFloor; }), 0));
}

void AllFloorRewardsModal::Open() {
  std::uint32_t floor = TowerCommon::state->Floor;
  auto rewards = List<FloorStretchReward>::Empty();
  for (auto& row : TowerFloors::GetTowerFloorRewards(TowerCommon::CurrentTowerId())) {
    bool isLoop = row->LoopFlag;
    FloorStretchReward floors{row->UnderFloor, row->UpperFloor, !isLoop && row->UpperFloor < floor, isLoop};
    for (auto& item : MasterTowerRewardSet::Instance().GetListOrNone(row->MasterTowerRewardSetId))
      floors.ItemList.Add(New<CommonQuestRewardListContent>(item.ItemType, item.ItemId, item.Amount));
    rewards.Add(floors);
  }
  rewards.Sort([](auto& a, auto& b) { return a.UpperFloor > b.UpperFloor; });
  _ownFloorText->text = ToText(floor);
  _list->Set(rewards, floor);
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

}  // namespace velden
