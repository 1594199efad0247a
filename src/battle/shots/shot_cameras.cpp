// The camera work of each shot.
#include "battle/shots/shot_director.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/units/battle_units.h"
#include "engine/motion/timeline_player.h"
#include "engine/objects/log.h"
#include "models/assembly/monster_settings.h"

namespace velden {
namespace {

constexpr auto NoCamera = BATTLE_CAMERA_TYPE::MAX;
constexpr int MostAllies = 2 * SlotsPerParty;

// The first of each party's three cameras, which are one for each slot.
struct SlotCameras {
  BATTLE_CAMERA_TYPE player, enemy, friendly;

  BATTLE_CAMERA_TYPE Of(int slot) const {
    BATTLE_CAMERA_TYPE first = IsEnemySlot(slot) ? enemy : slot < SlotsPerParty ? player : friendly;
    return IsUnitSlot(slot) && first != NoCamera ? NthFrom(first, slot % SlotsPerParty) : NoCamera;
  }
};

namespace cameras {
using enum BATTLE_CAMERA_TYPE;
constexpr SlotCameras Solo{SOLO_PLAYER_1, SOLO_ENEMY_1, SOLO_FRIEND_1};
constexpr SlotCameras Attack{LOOK_ENEMY_1, NoCamera, LOOK_ENEMY_FRIEND_1};
constexpr SlotCameras FacingEnemies{LOOK_ENEMY_1, SOLO_ENEMY_1, LOOK_ENEMY_FRIEND_1};
constexpr SlotCameras Command{COMMAND_SELECT_1, SOLO_ENEMY_1, COMMAND_SELECT_FRIEND_1};
constexpr SlotCameras Boss{NoCamera, BOSS_APPEAR_1, NoCamera};

// By side: the player's, the enemy's, all.
constexpr std::array Target{TARGET_SELECT_PLAYER, TARGET_SELECT_ENEMY, ALL_VIEW_CAMERA};
constexpr std::array Reaction{REACTION_PLAYER, REACTION_ENEMY, ALL_VIEW_CAMERA};
BATTLE_CAMERA_TYPE OfSide(const std::array<BATTLE_CAMERA_TYPE, 3>& sides, int side) {
  return side >= 0 && side < std::ssize(sides) ? sides[side] : NoCamera;
}
BATTLE_CAMERA_TYPE OfDamage(int subject) {
  return subject < UnitSlotCount ? FacingEnemies.Of(subject) : OfSide(Reaction, subject - UnitSlotCount);
}
}  // namespace cameras

}  // namespace

bool ShotDirector::BeginTimeline(STATE next) {
  if (!CurrentTimeline()) {
    Log::Debug("タイムライン情報がnullです:" + ShotName());
    _state = STATE::END;
    return false;
  }
  StartTimeline();
  _state = next;
  return true;
}

void ShotDirector::CutTo(BATTLE_CAMERA_TYPE camera) {
  DropGoneFromGroupViews(/*isCut=*/true);
  FinishFadeIns();
  SetCamera(CameraFor(camera));
  _state = STATE::READY;
}

void ShotDirector::BlendTo(BATTLE_CAMERA_TYPE camera, BATTLE_TIMELINE_TYPE timeline) {
  DropGoneFromGroupViews(/*isCut=*/false);
  BlendCameras(_currentCamera.get(), CameraFor(camera), TimelineFor(timeline));
  BeginTimeline();
}

void ShotDirector::BeginCameraWork() {
  using enum SHOT_TYPE;
  constexpr auto AllView = BATTLE_CAMERA_TYPE::ALL_VIEW_CAMERA;
  switch (_shotType) {
    case NONE:
      SetCamerasRendering(false);
      _state = STATE::END;
      break;
    case BATTLE_START:
      SetTimeline(TimelineFor(BATTLE_TIMELINE_TYPE::BATTLE_START));
      _state = STATE::READY;
      break;
    case BOSS_APPEAR:
      BlendCameras(CameraFor(cameras::Boss.Of(_subject)), CameraFor(AllView),
                   TimelineFor(BATTLE_TIMELINE_TYPE::BOSS_APPEAR));
      BeginTimeline();
      break;
    case TURN_START:
      if (_previousShotType > BOSS_APPEAR && _currentCamera)
        BlendTo(AllView);
      else
        CutTo(AllView);
      break;
    case STATE_CHANGE:
      CutTo(cameras::Solo.Of(_subject));
      break;
    case COMMAND_SELECT:
      BeginCommandSelect();
      break;
    case TARGET_SELECT:
      BlendTo(cameras::OfSide(cameras::Target, _subject));
      break;
    case ATTACK:
      if (_previousShotType == TARGET_SELECT)  // its camera is ahead of the party, so a blend would show nobody
        CutTo(cameras::Attack.Of(_subject));
      else
        BlendTo(cameras::Attack.Of(_subject));
      break;
    case DAMAGE:
      CutTo(cameras::OfDamage(_subject));
      break;
    case COVER:
      BlendTo(cameras::FacingEnemies.Of(_subject));
      break;
    case SKILL_ACTIVATE:
      BeginSkillActivate();
      break;
    case ENEMY_ALL_DEAD:
      BeginAllDead(UNIT_POSITION_TYPE::STATE_CHANGE_ENEMY, BATTLE_TIMELINE_TYPE::ENEMY_ALL_DEAD);
      break;
    case PLAYER_ALL_DEAD:
      BeginAllDead(UNIT_POSITION_TYPE::STATE_CHANGE_PLAYER, BATTLE_TIMELINE_TYPE::PLAYER_ALL_DEAD);
      break;
    case WIN:
      PlaceWinners();
      BeginWinCut();
      break;
    case LOSE:
      CutTo(AllView);
      break;
    case RAID_BATTLE_START:
      BeginRaidBattleStart();
      break;
    case RAID_TURN_START_LOOKAT_ENEMY:
    case RAID_TURN_START_LOOKAT_PLAYER:
      BeginRaidTurnStart();
      break;
    case RAID_WIN:
      BeginRaidWin();
      break;
  }
}

void ShotDirector::AwaitCamera() {
  constexpr int LastWinCut = 2;
  if (!HasTimelineEnded()) return;
  if (_shotType == SHOT_TYPE::COMMAND_SELECT && _cutNo == 0) {
    BlendToCommand();
  } else if (_shotType == SHOT_TYPE::WIN && _cutNo < LastWinCut) {
    ++_cutNo;
    BeginWinCut();
  } else {
    _state = STATE::READY;
  }
}

void ShotDirector::BeginCommandSelect() {
  ShowInTagView(_subject);
  if (_previousShotType == SHOT_TYPE::TARGET_SELECT)
    BlendToCommand();
  else
    BlendTo(cameras::FacingEnemies.Of(_subject));
}

void ShotDirector::BlendToCommand() {
  BlendTo(cameras::Command.Of(_subject), BATTLE_TIMELINE_TYPE::SHORT);
  if (HasEnded()) return;
  SetTagViewHeight(_unitModels[_subject]->riderHeight);
  SetTagViewShown(true);
  ++_cutNo;
}

void ShotDirector::BeginSkillActivate() {
  bool isOfParty = IsUnitSlot(_subject) && !IsEnemySlot(_subject);
  bool isPlayer = isOfParty && _subject < SlotsPerParty, isFriend = isOfParty && !isPlayer;
  if (BattleCommon::Battle) BattleCommon::Battle->units.ShowUnits(!isFriend, /*isEnemyVisible=*/true, !isPlayer);
  if (IsEnemySlot(_subject))
    BlendTo(cameras::Solo.Of(_subject));
  else
    CutTo(cameras::Solo.Of(_subject));
}

void ShotDirector::BeginAllDead(UNIT_POSITION_TYPE spot, BATTLE_TIMELINE_TYPE timeline) {
  if (IsUnitSlot(_subject)) {
    _movedSlot = _subject;
    ShowOnly(_movedSlot);
    PutUnitAt(spot, *_unitModels[_movedSlot]);
    if (_shotType == SHOT_TYPE::ENEMY_ALL_DEAD) FitLastFallCameras();
  }
  SetTimeline(TimelineFor(timeline));
  BeginTimeline();
}

void ShotDirector::FitLastFallCameras() {
  const Ptr<GameObject>& monster = _unitModels[_movedSlot]->monsterModel;
  auto* settings = monster ? monster->Get<MonsterSettings>() : nullptr;
  bool isRaidBoss = settings && settings->monsterType == MONSTER_TYPE::RAID;
  ScaleFinalBlowCameras(isRaidBoss ? settings->asset->sizeAgainstCommonEnemy : 1);
}

void ShotDirector::BeginRaidBattleStart() {
  bool isLongRow = AlliesWithRider().size() > SlotsPerParty;
  GameObject* start = CameraFor(BATTLE_CAMERA_TYPE::RAID_BATTLE_START);
  SetCamera(start);
  BlendCameras(start,
               CameraFor(isLongRow ? BATTLE_CAMERA_TYPE::RAID_BATTLE_END : BATTLE_CAMERA_TYPE::RAID_BATTLE_HALF_END),
               TimelineFor(BATTLE_TIMELINE_TYPE::RAID_BATTLE_START));
  _state = STATE::READY;
}

void ShotDirector::BeginRaidTurnStart() {
  if (_currentCamera && _currentCamera.get() == CameraFor(BATTLE_CAMERA_TYPE::RAID_TURN_END)) {
    _state = CurrentTimeline() ? STATE::CAMERA_MOVES : STATE::READY;  // after a cut there is nothing to wait for
  } else if (_shotType == SHOT_TYPE::RAID_TURN_START_LOOKAT_ENEMY) {
    BlendTo(BATTLE_CAMERA_TYPE::RAID_TURN_START);
  } else {
    PutAllHome();
    BlendTo(BATTLE_CAMERA_TYPE::RAID_TURN_END, BATTLE_TIMELINE_TYPE::RAID_TURN_START);
  }
}

// Moves along the row to its first unit. A shorter row is passed more slowly, so that the time is always the same.
void ShotDirector::BeginRaidWin() {
  SetCamera(CameraFor(BATTLE_CAMERA_TYPE::RAID_WIN_START));
  BlendTo(BATTLE_CAMERA_TYPE::RAID_WIN_END, BATTLE_TIMELINE_TYPE::RAID_WIN);
  if (HasEnded()) return;
  float share = static_cast<float>(AlliesWithRider().size()) / MostAllies;
  TimelinePlayer& player = *CurrentTimeline()->timelinePlayer;
  player.time = player.Duration() * (1 - share);
  player.speed = share;
}

}  // namespace velden
