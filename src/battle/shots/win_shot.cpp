// The three shots of a victory, each of one tag, taken by the animated camera.
#include "battle/shots/battle_camera_offsets.h"
#include "battle/shots/shot_director.h"
#include "models/assembly/monster_settings.h"

namespace velden {
namespace {

namespace win {
using enum UNIT_POSITION_TYPE;
using enum WinCameraOffsetRow::Side;
// By the number of units, then by shot.
constexpr UNIT_POSITION_TYPE Shown[4][3] = {{WIN_PLAYER_1, WIN_PLAYER_1, WIN_PLAYER_1},
                                            {WIN_PLAYER_2, WIN_PLAYER_2, WIN_PLAYER_2},
                                            {WIN_PLAYER_1, WIN_PLAYER_3, WIN_PLAYER_1},
                                            {WIN_PLAYER_3, WIN_PLAYER_2, WIN_PLAYER_1}};
constexpr UNIT_POSITION_TYPE Measured[4][3] = {{PLAYER_1, PLAYER_1, PLAYER_1},
                                               {WIN_PLAYER_2, WIN_PLAYER_2, WIN_PLAYER_2},
                                               {WIN_PLAYER_3, WIN_PLAYER_3, WIN_PLAYER_1},
                                               {WIN_PLAYER_3, WIN_PLAYER_2, WIN_PLAYER_1}};
constexpr WinCameraOffsetRow::Side Sides[3] = {RIGHT, LEFT, CENTER};
}  // namespace win

}  // namespace

void ShotDirector::BeginWinCut() {
  UNIT_POSITION_TYPE position = win::Shown[_playerUnitCount][_cutNo];
  SetTimeline(TimelineFor(NthFrom(BATTLE_TIMELINE_TYPE::WIN_1, _cutNo)));
  ShowOnlyWinner(static_cast<int>(position) - static_cast<int>(UNIT_POSITION_TYPE::WIN_PLAYER_1));
  PutAnimatedCameraAt(position);
  ChooseMeasuredWinner();
  if (!BeginTimeline()) return;
  CurrentTimeline()->timelinePlayer->Evaluate();  // the offset is measured where the shot begins
  FitCameraToWinner(position);
}

void ShotDirector::PutAnimatedCameraAt(UNIT_POSITION_TYPE position) {
  if (!_animatedCameraHolder || !UnitHolders()[position]) return;
  _animatedCameraHolder->SetParent(UnitHolders()[position].get());
  _animatedCameraHolder->transform.SetPosition({});
  _animatedCameraHolder->transform.rotation = {};
}

void ShotDirector::ChooseMeasuredWinner() {
  auto found = std::ranges::find_if(_unitModels, [this](const Ref<UnitModels>& unit) {
    return unit->monsterModel && unit->position == win::Measured[_playerUnitCount][_cutNo];
  });
  if (found != _unitModels.end()) _measuredWinner = *found;
}

void ShotDirector::FitCameraToWinner(UNIT_POSITION_TYPE position) {
  const GameObject* place = PartOfPosition(position, "TavrinPos");
  auto tavrins = place ? place->GetInChildren<MonsterSettings>(/*inactiveToo=*/true) : std::vector<MonsterSettings*>();
  auto* offset = _animatedCameraHolder ? _animatedCameraHolder->Get<WinCameraOffset>() : nullptr;
  if (tavrins.empty() || !offset) return;
  offset->FitTo(&tavrins.front()->gameObject(), win::Sides[_cutNo]);
  if (win::Sides[_cutNo] == win::CENTER)
    CurrentTimeline()->object->GetOrAdd<CameraOffsetFollower>()->Setup(_animatedCameraHolder);
  else
    offset->MoveAsideAtOnce();
}

// Only while a timeline places the camera in each frame. Otherwise the correction would add up.
void ShotDirector::FitCameraHeight() {
  const CameraTimeline* timeline = CurrentTimeline();
  if (!timeline || !timeline->object->activeInHierarchy() || !_animatedCamera || !_measuredWinner) return;
  auto height = static_cast<std::size_t>(_measuredWinner->riderHeight);
  if (!_measuredWinner->riderModel || height >= WinCameraHeights.size()) return;
  _animatedCamera->transform.SetPosition(_animatedCamera->transform.Position() +
                                         Vector3{0, WinCameraHeights[height], 0});
}

}  // namespace velden
