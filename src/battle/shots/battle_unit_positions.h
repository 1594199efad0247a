// Keeps the units' models on the positions of the camera rig, and the hit volumes that its cameras frame.
// A position that the rig lacks takes nobody.
#pragma once
#include "battle/shots/battle_camera_rig.h"
#include "battle/shots/battle_model_transparent_manager.h"

namespace velden {

class TargetGroup;

class BattleUnitPositions : public BattleCameraRig {
 public:
  using PARTY_TYPE = Common::Define::PARTY_TYPE;
  // By MONSTER_SIZE_TYPE: degrees that a unit takes of its party's arc, and the width of its hit volume.
  static constexpr std::array TARGET_POS_ROTATE{2.5f, 5.f, 7.5f, 7.5f, 7.5f}, VOLUME_WIDTHS{0.3f, 0.5f, 0.8f, 1.f, 1.f};
  static constexpr float TAG_VOLUME_WIDTH = 0.6f;

  static void FitVolume(GameObject& volume, const GameObject& monster);  // its hit volume

  // First each unit of a party, of whose models any may be null; then the party.
  void SetUnitModels(Ptr<GameObject> rider, Ptr<GameObject> monster, Ptr<GameObject> riderActiveUnit,
                     Ptr<GameObject> monsterActiveUnit, int posNo);
  void SetupPlayerUnitPosition() { playerUnitCount = SetupUnitPosition(PARTY_TYPE::PLAYER); }
  void SetupEnemyUnitPosition() { SetupUnitPosition(PARTY_TYPE::ENEMY); }
  void SetupFriendUnitPosition() { friendUnitCount = SetupUnitPosition(PARTY_TYPE::FRIEND); }
  void SetupRaidUnitPosition();  // after the three
  void SetupTransparentManager(bool isEnable) { _transparentManager.Setup(isEnable); }
  void EndAppearing() const { _transparentManager.EndAppearing(); }
  void SetPartyUnitPos(PARTY_POSITION_TYPE partyPosType, PARTY_TYPE partyType);

  // For the gauges' anchors. TargetUnitPosList has the pivots, UnitPosList what holds the models.
  const ListByKind<PARTY_POSITION_TYPE, Ptr<GameObject>>& PartyPosList() const { return _partyPosList; }
  const ListByKind<UNIT_POSITION_TYPE, Ptr<GameObject>>& TargetUnitPosList() const { return _targetUnitPosList; }
  const ListByKind<UNIT_POSITION_TYPE, Ptr<GameObject>>& UnitPosList() const { return _unitPosList; }
  GameObject* HolderAt(int posNo) const { return _unitPosList[HomeOfSlot(posNo)].get(); }

 protected:
  void FindPositions(bool isRaidBattle);
  GameObject* PartOfPosition(UNIT_POSITION_TYPE position, std::string_view name) const;  // null: none
  void SetUnitPos(UNIT_POSITION_TYPE posType, UnitModels& unitObject);
  void SetSceneUnitPos(SCENE_TYPE sceneType);
  void SetHomeUnitPos();
  void SetWinPlayerUnitPos();
  std::vector<UnitModels*> FindExistUnitObjects() const;  // of the player's and the friend's, those with a rider

  void ShowAllModels(bool isWin);
  void ShowOnly(int slot);
  void ShowInTagView(int unitNo);
  void ShowOnlyWinner(int unitIndex);

  // battle_hit_volumes.cpp
  void ResetVolumes();
  static void CopyVolume(GameObject* target, const GameObject* source);
  void SetupTargetAllGroup();
  void LeaveOutTheGone(bool isCut);

  BattleModelTransparentManager _transparentManager;
  Ptr<GameObject> _usualVolume;  // switched off
  int playerUnitCount = 0, friendUnitCount = 0;

 private:
  void RegisterCameras(int slot, const GameObject& holder);
  void SetPlayerAndFriendUnits(UNIT_POSITION_TYPE first, UNIT_POSITION_TYPE leader);
  int SetupUnitPosition(PARTY_TYPE party);  // gives the number of its units
  void TargetGroupSetting(TargetGroup* group, int slot);
  void SetTargetPosRotate(int slot, float rotate);

  ListByKind<PARTY_POSITION_TYPE, Ptr<GameObject>> _partyPosList;
  ListByKind<UNIT_POSITION_TYPE, Ptr<GameObject>> _targetUnitPosList, _unitPosList;
  int _slotInTagView = -1;
};

}  // namespace velden
