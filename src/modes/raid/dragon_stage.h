// A guardian dragon on its stage, behind the screens of the raid and of a tower's floor boss. It waits, roars when the
// screen is shown, and waits again; the camera keeps it in view.
//
//   auto* stage = Templates::Create<DragonStage>(DragonStage::PREFAB);
//   co_await stage->Load(boss, TowerFloors::StageOfDragon(towerId, /*isRaid=*/true));
//   stage->Roar(/*isSilent=*/false);
#pragma once
#include "engine/motion/virtual_camera.h"
#include "engine/values/string.h"
#include "models/assembly/model_handle.h"
#include "state/modes/tower_floors.h"

namespace velden {

class StagedAction;
struct CommonRaidBossInfo;

class DragonStage : public Component {
 public:
  static constexpr auto PREFAB = "Tower/Prefab/RaidTopPos";

  // Ends when both are loaded or have failed. Without a boss, or with one that the tables lack, the stage is empty.
  Task Load(Ref<CommonRaidBossInfo> boss, String stageName);
  bool HasDragon() const { return bool(_dragon); }
  void Roar(bool isSilent);
  void FadeOutRoar() const;

  void LateUpdate() override;  // some windows want a flat background in its place (OpenEntry::stage)
  void Destroyed() override;

 private:
  Task LoadStage(String stageName);
  Task LoadDragon(Ref<CommonRaidBossInfo> boss);
  void AimCameraAtDragon() const;

  Part<GameObject> _tavrinAnchor{this, "MonsterPos"}, _dragonBounds{this, "Atari"};
  Part<TargetGroup> _targetGroup{this, "TargetGroup"};
  Ptr<GameObject> _dragon, _stage, _flatBackground;
  Ptr<StagedAction> _roar;
};

}  // namespace velden
