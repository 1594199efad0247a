#include "modes/tower/results/floor_clear.h"

#include "api/quest/battle_rewards.h"
#include "api/shared/shared.h"
#include "api/tower/tower.h"
#include "frame/helpers/bgm_fades.h"
#include "frame/helpers/find_object.h"
#include "frame/helpers/utility.h"
#include "modes/tower/tower_common.h"
#include "modes/tower/tower_end_info.h"
#include "sound/audio_common_system.h"
#include "sound/players/audio_stream_request.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(UICanvasTowerFloorClearResultController)

namespace {

using Floor = TowerCommon::TowerFloor;

constexpr std::int32_t GoalJingle = 70, TopJingle = 71, TopEndJingle = 72, TopMusic = 106;

// The scene "Tower" has the player; elsewhere the screen is silent.
void PlayTowerJingle(std::int32_t jingle) {
  GameObject* object = FindActiveObject("TowerStreamObject");
  if (auto* player = object ? object->Get<AudioStreamRequest>() : nullptr) player->Request(jingle);
}

TowerRewards AsRewards(const List<Ref<CommonAllItem>>& items) {
  auto rewards = TowerRewards::Empty();
  for (auto& item : items) rewards.Add(New<CommonQuestRewardListContent>(item->ItemType, item->ItemId, item->Amount));
  return rewards;
}

}  // namespace

void UICanvasTowerFloorClearResultController::Set(const Ref<TowerEndInfo>& endInfo) {
  _towerEndInfo = endInfo;
  _clearFloorText->text = ToText(endInfo->BeforeFloorInfo->Floor);
  ShowRewards(_blockNowRewardTrans, endInfo->FloorClearRewardList);
  ShowRewards(_blockNextRewardTrans, AsRewards(TowerCommon::GetNowFloorRewardList(TowerCommon::TowerNodeId(),
                                                                                  endInfo->AfterFloorInfo->Floor)));
  _blockNote->SetActive(endInfo->IsConverted);
}

void UICanvasTowerFloorClearResultController::ShowRewards(const Layout<GameObject>& row,
                                                          const TowerRewards& rewards) const {
  for (auto& reward : rewards) _rewardPrefab.Create(row.get())->Set(reward);
}

Task UICanvasTowerFloorClearResultController::Play() {
  Floor floor = TowerCommon::GetTowerFloorState(_towerEndInfo);
  bool isTop = floor == Floor::TOP_FLOOR;
  PlayTowerJingle(isTop ? TopJingle : GoalJingle);
  if (auto music = AudioCommonSystem::GetBgmCommonRequest(); isTop && music) music->BgmRequest(TopMusic);
  _staging->Begin();
  co_await _staging->Play(_animator, isTop ? "In03Top" : floor == Floor::LAST_FLOOR ? "In02BeforeTop" : "In01");
  co_await _staging->WaitForTap();

  PlaySe(Se::SND_SYSTEM_KETTEI);
  if (isTop) PlayTowerJingle(TopEndJingle);
  co_await _staging->Play(_animator, "Next");
  co_await _staging->WaitForTap();

  PlaySe(Se::SND_SYSTEM_KETTEI);
  FadeOutBgm();
  co_await _staging->Play(_animator, "Out");
  gameObject().Destroy();
}

void UICanvasTowerFloorClearResultController::FadeOutBgm() const {
  std::uint32_t cleared = _towerEndInfo->BeforeFloorInfo->Floor;
  String tower = TowerCommon::TowerNodeId();
  bool isSame = TowerCommon::GetTowerFloorBGM(tower, cleared) == TowerCommon::GetTowerFloorBGM(tower, cleared + 1);
  if (!isSame) World::Current().Create<Utility::BgmFadeOutBehaviour>("BgmFadeObj")->FadeOut("TowerResult", 1.0f, {});
}

}  // namespace velden
