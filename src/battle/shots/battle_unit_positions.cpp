#include "battle/shots/battle_unit_positions.h"

#include "battle/shots/battle_camera_offsets.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/units/battle_units.h"
#include "engine/objects/log.h"
#include "models/assembly/rider_model.h"

namespace velden {
namespace {

using Pos = UNIT_POSITION_TYPE;
using PartyPos = PARTY_POSITION_TYPE;

struct PositionGroup {
  const char* path;
  Pos first;
  int count;
  bool isOfRaid = false;
  bool isPortrait = false;  // the figures stand close together, whatever their settings say
};
constexpr bool OfRaid = true, Portrait = true;
constexpr ArrayByKind<PartyPos, PositionGroup> PositionGroups{{{
    {"PlayerPartyPos", Pos::PLAYER_1, 3},
    {"EnemyPartyPos", Pos::ENEMY_1, 3},
    {"FriendPartyPos", Pos::FRIEND_1, 3},
    {"WinPlayerPartyPos", Pos::WIN_PLAYER_1, 3, !OfRaid, Portrait},
    {"LosePlayerPartyPos", Pos::LOSE_PLAYER_1, 3},
    {"RaidBattleStartCameraParent/PlayerAndFriendPartyPos", Pos::RAID_BATTLE_START_PLAYER_AND_FRIEND_1, 6, OfRaid},
    {"RaidBattleStartCameraParent/EnemyPos", Pos::RAID_BATTLE_START_ENEMY, 1, OfRaid},
    {"RaidTurnStartCameraParent/PlayerPartyPos", Pos::RAID_TURN_START_PLAYER_1, 3, OfRaid},
    {"RaidTurnStartCameraParent/FriendPartyPos", Pos::RAID_TURN_START_FRIEND_1, 3, OfRaid},
    {"RaidTurnStartCameraParent/EnemyPos", Pos::RAID_TURN_START_ENEMY, 1, OfRaid},
    {"RaidWinCameraParent/PlayerAndFriendPartyPos", Pos::RAID_WIN_PLAYER_AND_FRIEND_1, 6, OfRaid, Portrait},
}}};

// Null for the places of a single figure: in the tag view, for a change of form, and for the last fall.
const PositionGroup* GroupOf(Pos position) {
  for (PartyPos party{}; party < PartyPos::MAX; party = NthFrom(party, 1)) {
    const PositionGroup& group = PositionGroups[party];
    if (position >= group.first && position < NthFrom(group.first, group.count)) return &group;
  }
  return nullptr;
}

bool IsPortraitPosition(Pos position) {
  const PositionGroup* group = GroupOf(position);
  return group ? group->isPortrait : position == Pos::TAG_VIEW;
}

// Whether a unit brings its hit volume along, so that the cameras there frame a beast of any size.
bool TakesHitVolume(Pos position) {
  const PositionGroup* group = GroupOf(position);
  return group ? group->isOfRaid : position != Pos::TAG_VIEW;
}

void PutModel(const Ptr<GameObject>& model, GameObject* place, Vector3 offset) {
  if (!model || !place) return;
  if (model->parent() != place) model->SetParent(place);
  model->transform.SetPosition(offset);
  model->transform.rotation = {};
}

// The home of the player's unit that acted last; MAX: there is none.
Pos HomeOfLastActor() {
  const BattleUnits* units = BattleCommon::Battle ? &BattleCommon::Battle->units : nullptr;
  const BaseBattleUnit* unit = units ? units->GetBattleUnit(units->LatestActingPlayerNo()) : nullptr;
  return unit ? HomeOfSlot(unit->PosNo) : Pos::MAX;
}

}  // namespace

void BattleUnitPositions::FindPositions(bool isRaidBattle) {
  if (!_rig) return;
  for (PartyPos party{}; party < PartyPos::MAX; party = NthFrom(party, 1)) {
    const PositionGroup& group = PositionGroups[party];
    if (group.isOfRaid && (!isRaidBattle || !_raidRig)) break;
    GameObject* object = (group.isOfRaid ? _raidRig : _rig)->Find(group.path);
    _partyPositions[party] = object;
    for (int place = 0; object && place < group.count; ++place) {
      GameObject* pivot = object->Find(Format("TargetPos{0}", place + 1).view());
      _unitPivots[NthFrom(group.first, place)] = pivot;
      _unitHolders[NthFrom(group.first, place)] = pivot && !group.isOfRaid ? pivot->Find("UnitPos") : pivot;
    }
  }
  _unitHolders[Pos::STATE_CHANGE_PLAYER] = _rig->Find("PlayerStateChangePos");
  _unitHolders[Pos::STATE_CHANGE_ENEMY] = _rig->Find("EnemyStateChangePos");
  _unitHolders[Pos::TAG_VIEW] = _rig->Find("ActiveUnitPos");
}

GameObject* BattleUnitPositions::PartOfPosition(UNIT_POSITION_TYPE position, std::string_view name) const {
  return _unitHolders[position] ? _unitHolders[position]->Find(name) : nullptr;
}

void BattleUnitPositions::SetUnitModels(Ptr<GameObject> rider, Ptr<GameObject> monster, Ptr<GameObject> riderInTagView,
                                        Ptr<GameObject> monsterInTagView, int posNo) {
  Ref<UnitModels>& unit = _unitModels.at(posNo);
  unit = New<UnitModels>(rider, monster, riderInTagView, monsterInTagView);
  _fader.SetModels(*unit, posNo);
  PutUnitAt(Pos::TAG_VIEW, *unit);
  PutUnitAt(HomeOfSlot(posNo), *unit);
}

void BattleUnitPositions::PutUnitAt(UNIT_POSITION_TYPE position, UnitModels& unit) {
  if (!_unitHolders[position]) return;
  bool isCopy = position == Pos::TAG_VIEW, hasOffsets = !IsPortraitPosition(position);
  const Ptr<GameObject>& rider = isCopy ? unit.riderTagViewModel : unit.riderModel;
  PutModel(isCopy ? unit.monsterTagViewModel : unit.monsterModel,
           PartOfPosition(position, rider ? "TavrinPos" : "MonsterPos"),
           hasOffsets ? unit.monsterPosOffset : Vector3{});
  PutModel(rider, PartOfPosition(position, "RiderPos"), hasOffsets ? unit.riderPosOffset : Vector3{});
  if (position <= Pos::FRIEND_3) RegisterCameras(static_cast<int>(position), *_unitHolders[position]);
  if (TakesHitVolume(position) && (unit.monsterModel || unit.riderModel))
    CopyVolume(PartOfPosition(position, HitVolumeName), PartOfPosition(unit.position, HitVolumeName));
  unit.position = position;
}

void BattleUnitPositions::RegisterCameras(int slot, const GameObject& holder) {
  using enum BATTLE_CAMERA_TYPE;
  auto add = [&](const char* name, BATTLE_CAMERA_TYPE first) {
    RegisterCamera(name, NthFrom(first, slot % SlotsPerParty), holder);
  };
  if (IsEnemySlot(slot)) {
    add("CM_SoloEnemy", SOLO_ENEMY_1);
    add("CM_BossAppear", BOSS_APPEAR_1);
  } else if (slot < SlotsPerParty) {
    add("CM_SoloPlayer", SOLO_PLAYER_1);
    add("CM_CommandSelect", COMMAND_SELECT_1);
    add("CM_LookEnemy", LOOK_ENEMY_1);
  } else {
    add("CM_SoloFriend", SOLO_FRIEND_1);
    add("CM_CommandSelect", COMMAND_SELECT_FRIEND_1);
    add("CM_LookEnemy", LOOK_ENEMY_FRIEND_1);
  }
}

void BattleUnitPositions::PutPartyAt(PARTY_POSITION_TYPE position, PartySide party) {
  if (position < PartyPos::PLAYER || position >= PartyPos::MAX) return;
  const PositionGroup& group = PositionGroups[position];
  int firstSlot = static_cast<int>(party) * SlotsPerParty;
  for (int place = 0; place < std::max(group.count, SlotsPerParty) && IsUnitSlot(firstSlot + place); ++place)
    PutUnitAt(NthFrom(group.first, std::min(place, group.count - 1)), *_unitModels[firstSlot + place]);
}

void BattleUnitPositions::PutAllHome() {
  PutPartyAt(PartyPos::PLAYER, PartySide::PLAYER);
  PutPartyAt(PartyPos::FRIEND, PartySide::FRIEND);
  PutPartyAt(PartyPos::ENEMY, PartySide::ENEMY);
}

void BattleUnitPositions::PlaceUnitsForShot(SHOT_TYPE shotType) {
  switch (shotType) {
    case SHOT_TYPE::WIN:
    case SHOT_TYPE::LOSE:
    case SHOT_TYPE::RAID_TURN_START_LOOKAT_ENEMY:
    case SHOT_TYPE::RAID_TURN_START_LOOKAT_PLAYER:
      break;
    case SHOT_TYPE::RAID_BATTLE_START:
      LineUpAllies(Pos::RAID_BATTLE_START_PLAYER_AND_FRIEND_1, Pos::MAX);
      PutPartyAt(PartyPos::RAID_BATTLE_START_ENEMY, PartySide::ENEMY);
      break;
    case SHOT_TYPE::RAID_WIN:
      LineUpAllies(Pos::RAID_WIN_PLAYER_AND_FRIEND_1, HomeOfLastActor());
      if (auto& boss = _unitModels[static_cast<int>(Pos::ENEMY_2)]->monsterModel) boss->SetActive(false);
      break;
    default:
      PutAllHome();
      if (_animatedCameraHolder) _animatedCameraHolder->SetParent(_rig.get());
  }
}

std::vector<UnitModels*> BattleUnitPositions::AlliesWithRider() const {
  std::vector<UnitModels*> units;
  for (int slot = 0; slot < UnitSlotCount; ++slot)
    if (!IsEnemySlot(slot) && _unitModels[slot]->riderModel) units.push_back(_unitModels[slot].get());
  return units;
}

// Lines up those that stand at home, the one at `leader` first.
void BattleUnitPositions::LineUpAllies(UNIT_POSITION_TYPE first, UNIT_POSITION_TYPE leader) {
  std::vector<UnitModels*> units = AlliesWithRider();
  std::erase_if(units, [](auto* unit) { return unit->position > Pos::FRIEND_3; });
  std::ranges::stable_partition(units, [leader](auto* unit) { return unit->position == leader; });
  for (int place = 0; UnitModels * unit : units) PutUnitAt(NthFrom(first, place++), *unit);
}

void BattleUnitPositions::PlaceWinners() {
  Pos lastActor = HomeOfLastActor();
  if (lastActor == Pos::MAX) {
    PutPartyAt(PartyPos::WIN_PLAYER, PartySide::PLAYER);
    return;
  }
  constexpr Pos FirstOfOthers[] = {Pos::WIN_PLAYER_1, Pos::WIN_PLAYER_2, Pos::WIN_PLAYER_3,
                                   Pos::WIN_PLAYER_2};  // by count
  Pos next = FirstOfOthers[_playerUnitCount];
  for (int slot = 0; slot < SlotsPerParty; ++slot) {
    UnitModels& unit = *_unitModels[slot];
    if (unit.riderChains) {
      unit.riderChains->SetSwingsOnlyWhenSeen(false);
      unit.riderChains->ResetChains();
    }
    if (HomeOfSlot(slot) == lastActor) {
      PutUnitAt(_playerUnitCount == 1 ? Pos::WIN_PLAYER_2 : Pos::WIN_PLAYER_1, unit);
    } else {
      PutUnitAt(next, unit);
      next = std::min(NthFrom(next, 1), Pos::WIN_PLAYER_3);
    }
  }
}

void BattleUnitPositions::ArrangeForRaid() {
  auto moveParty = [this](Pos home, Pos raid, int count) {
    const Ptr<GameObject>& middle = _unitHolders[NthFrom(raid, 1)];
    for (int place = 0; place < SlotsPerParty; ++place) {
      const Ptr<GameObject>&holder = _unitHolders[NthFrom(home, place)], &spot = _unitHolders[NthFrom(raid, place)];
      if (!holder || !spot || !middle) continue;
      Vector3 position = spot->transform.WorldPosition();
      if (count == 2) position.x = (position.x + middle->transform.WorldPosition().x) / 2;
      holder->transform.SetWorldPosition(position);
    }
  };
  moveParty(Pos::PLAYER_1, Pos::RAID_TURN_START_PLAYER_1, _playerUnitCount);
  moveParty(Pos::FRIEND_1, Pos::RAID_TURN_START_FRIEND_1, _friendUnitCount);

  GameObject* bossPlace = PartOfPosition(Pos::RAID_TURN_START_ENEMY, "MonsterPos");
  for (Pos enemy : {Pos::ENEMY_1, Pos::ENEMY_2, Pos::ENEMY_3}) {
    GameObject* tavrinPlace = PartOfPosition(enemy, "TavrinPos");
    if (!bossPlace || !tavrinPlace) continue;
    _unitHolders[enemy]->transform.SetWorldPosition(
        _unitHolders[Pos::RAID_TURN_START_ENEMY]->transform.WorldPosition());
    tavrinPlace->transform.SetWorldPosition(bossPlace->transform.WorldPosition());
  }
}

// Units that have run away stay hidden.
void BattleUnitPositions::ShowAllModels(bool exceptEnemies) {
  for (int slot = 0; slot < UnitSlotCount; ++slot) {
    const BattleUnits* units = BattleCommon::Battle ? &BattleCommon::Battle->units : nullptr;
    const BaseBattleUnit* unit = units ? units->UnitAt(slot) : nullptr;
    if (unit && unit->HasVanished()) continue;
    const UnitModels& models = *_unitModels[slot];
    models.SetModelsShown(!exceptEnemies || !IsEnemySlot(static_cast<int>(models.position)));
  }
}

void BattleUnitPositions::ShowOnly(int slot) {
  for (int other = 0; other < UnitSlotCount; ++other) _unitModels[other]->SetModelsShown(other == slot);
}

void BattleUnitPositions::ShowInTagView(int slot) {
  if (!IsUnitSlot(slot) || IsEnemySlot(slot)) {
    Log::Debug("Player側のみ有効です");
    return;
  }
  if (_slotInTagView != -1) _unitModels[_slotInTagView]->SetTagViewModelsShown(false);
  UnitModels& unit = *_unitModels[slot];
  unit.SetTagViewModelsShown(true);
  GameObject* place = PartOfPosition(Pos::TAG_VIEW, "TavrinPos");
  if (auto* offset = place ? place->Get<TagViewTavrinOffset>() : nullptr) offset->FitTo(unit.monsterTagViewModel.get());
  unit.position = Pos::TAG_VIEW;
  _slotInTagView = slot;
}

void BattleUnitPositions::ShowOnlyWinner(int winnerPlace) {
  for (int place = 0; place < SlotsPerParty; ++place)
    if (auto& pivot = _unitPivots[NthFrom(Pos::WIN_PLAYER_1, place)]) pivot->SetActive(place == winnerPlace);
}

}  // namespace velden
