// Keeps the units' models on the positions of the camera rig, and the hit volumes that its cameras frame. If the rig
// lacks a position, nobody is put there.
#pragma once
#include "battle/shots/battle_camera_rig.h"
#include "battle/shots/unit_fader.h"

namespace velden {

class TargetGroup;

class BattleUnitPositions : public BattleCameraRig {
 public:
  // By MONSTER_SIZE_TYPE: how many degrees of its party's arc a unit takes, and how wide its hit volume is.
  static constexpr std::array ArcDegrees{2.5f, 5.f, 7.5f, 7.5f, 7.5f}, VolumeWidths{0.3f, 0.5f, 0.8f, 1.f, 1.f};
  static constexpr float TagVolumeWidth = 0.6f;

  static void FitVolume(GameObject& volume, const GameObject& monster);  // its hit volume

  // Call SetUnitModels for each unit of a party, then arrange the party. Any model may be null.
  void SetUnitModels(Ptr<GameObject> rider, Ptr<GameObject> monster, Ptr<GameObject> riderInTagView,
                     Ptr<GameObject> monsterInTagView, int posNo);
  void ArrangePlayers() { _playerUnitCount = ArrangeParty(PartySide::PLAYER); }
  void ArrangeEnemies() { ArrangeParty(PartySide::ENEMY); }
  void ArrangeFriends() { _friendUnitCount = ArrangeParty(PartySide::FRIEND); }
  void ArrangeForRaid();  // call it after these three
  void SetFadesEnabled(bool isEnabled) { _fader.SetEnabled(isEnabled); }
  void FinishFadeIns() const { _fader.FinishFadeIns(); }
  void PutPartyAt(PARTY_POSITION_TYPE position, PartySide party);

  // The rig's objects. A unit's pivot turns it in its party's arc; its holder holds its models.
  const ArrayByKind<PARTY_POSITION_TYPE, Ptr<GameObject>>& PartyPositions() const { return _partyPositions; }
  const ArrayByKind<UNIT_POSITION_TYPE, Ptr<GameObject>>& UnitPivots() const { return _unitPivots; }
  const ArrayByKind<UNIT_POSITION_TYPE, Ptr<GameObject>>& UnitHolders() const { return _unitHolders; }
  GameObject* HolderAt(int posNo) const { return _unitHolders[HomeOfSlot(posNo)].get(); }

 protected:
  void FindPositions(bool isRaidBattle);
  GameObject* PartOfPosition(UNIT_POSITION_TYPE position, std::string_view name) const;  // null: none
  void PutUnitAt(UNIT_POSITION_TYPE position, UnitModels& unit);
  void PlaceUnitsForShot(SHOT_TYPE shotType);
  void PutAllHome();
  void PlaceWinners();
  std::vector<UnitModels*> AlliesWithRider() const;  // the player's and the friend's units that have a rider

  void ShowAllModels(bool exceptEnemies);
  void ShowOnly(int slot);
  void ShowInTagView(int slot);  // the small second view, beside the commands
  void ShowOnlyWinner(int winnerPlace);

  // battle_hit_volumes.cpp
  void ResetVolumes();
  static void CopyVolume(GameObject* target, const GameObject* source);
  void FillTargetGroupOfAll();
  void DropGoneFromGroupViews(bool isCut);

  UnitFader _fader;
  static constexpr auto HitVolumeName = "Atari";  // below each unit's holder
  Ptr<GameObject> _usualVolume;                   // the shape that each starts with; switched off
  int _playerUnitCount = 0, _friendUnitCount = 0;

 private:
  void RegisterCameras(int slot, const GameObject& holder);
  void LineUpAllies(UNIT_POSITION_TYPE first, UNIT_POSITION_TYPE leader);
  int ArrangeParty(PartySide party);  // returns the number of its units
  void AddToTargetGroup(TargetGroup* group, int slot);
  void TurnPivot(int slot, float degrees);

  ArrayByKind<PARTY_POSITION_TYPE, Ptr<GameObject>> _partyPositions;
  ArrayByKind<UNIT_POSITION_TYPE, Ptr<GameObject>> _unitPivots, _unitHolders;
  int _slotInTagView = -1;
};

}  // namespace velden
