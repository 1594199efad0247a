#include "modes/tower/parts/other_climbers.h"

#include "api/tower/tower.h"
#include "engine/ui/player_text.h"
#include "master/rows_or_none.h"
#include "master/tower/towers.h"
#include "roster/views/known_tag.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(FriendProgressRow)
VELDEN_COMPONENT(TowerLogTicker)
VELDEN_COMPONENT(StaminaPop)

namespace {

void ShowTag(TagThumbnail& picture, const String& personId, const String& tavrinId) {
  auto tag = KnownTag::Of(personId, tavrinId);
  picture.gameObject().SetActive(static_cast<bool>(tag));
  if (tag) picture.Set(tag.rider, tag.tavrin);
}

// Empty: no stretch of the tower holds the floor.
String BandPictureOf(const String& towerId, std::uint32_t floor) {
  int band = TowerFloors::BandIndexAt(towerId, floor);
  auto tower = RowOf<MasterTower>(towerId);
  return band >= 0 && tower ? RowsOrNone<MasterTowerFloorBand>(tower->MasterTowerFloorBandId)[band]->ImagePath : "";
}

}  // namespace

// ---- the ticker

void TowerLogTicker::Created() {
  OnClick(_logTouchButton, [this] { _logAnimator->Play("disable"); });
}

void TowerLogTicker::Update() {
  if (!TowerCommon::state->UserLogList.Count()) return;
  AnimatorState now = _logAnimator->CurrentState();
  if (now.IsNamed("disable") && now.normalizedTime >= 1) _logAnimator->SetTrigger("on");
  bool isNew = std::exchange(_shownState, now.fullPathHash) != now.fullPathHash;
  if (!isNew || !now.IsNamed("enable")) return;
  ShowLine();
  ++_currentLogIndex;
}

void TowerLogTicker::ShowLine() {
  auto& logs = TowerCommon::state->UserLogList;
  if (!logs.Count()) return;
  _currentLogIndex %= logs.Count();
  const CommonTowerUserLog& line = *logs[_currentLogIndex];
  _logText->text = line.Log;
  _currentLogUserId = line.UserId;
  AllowLike(_canLike);
  ShowTag(*_tagThumbnail, line.RiderCategoryId, line.TavrinId);
}

void TowerLogTicker::AllowLike(bool isEnabled) {
  _canLike = isEnabled;
  _likeButton->Set(_currentLogUserId, EnumLocationId::TOWER);
  if (!isEnabled || _currentLogUserId.IsNullOrEmpty()) _likeButton->SetInteractable(false);
}

// ---- a friend

void FriendProgressRow::Set(const FriendProgress& progress) {
  _progress = progress;
  const CommonTowerPlayerProgress& climber = *progress.Climber;
  _floorLabel->text = ToText(climber.Floor);
  _playerName->text = PlainText(climber.PlayerName);
  _likeToggleButton->Set(climber.UserId, EnumLocationId::TOWER);
  _badge.Cancel();
  _towerBlockBadge->gameObject().SetActive(false);
  if (String picture = BandPictureOf(progress.TowerId, climber.Floor); !picture.IsNullOrEmpty())
    _badge.Load(_towerBlockBadge.get(), picture);
  ShowPicture();
}

void FriendProgressRow::ShowPicture() const {
  const CommonTowerPlayerProgress& climber = *_progress.Climber;
  ShowTag(*_tagThumbnail, climber.RiderCategoryId, climber.TavrinId);
}

// ---- the stamina of a step

void StaminaPop::Update() {
  if (!std::exchange(_hasBegun, true)) return _animator->SetTrigger("In");
  AnimatorState now = _animator->CurrentState();
  if (!now.IsNamed("Wait") && now.normalizedTime >= 1) gameObject().Destroy();
}

}  // namespace velden
