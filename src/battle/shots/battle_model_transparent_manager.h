// In raids, fades the units that would block the view: those beside the one in a shot, and any around the camera.
#pragma once
#include "battle/shots/battle_unit_object.h"
#include "combat/core/shots.h"

namespace velden {

class ModelTransparent;

class BattleModelTransparentManager {
 public:
  void Setup(bool isEnable);
  void AddBattleUnitInfo(const UnitModels& battleUnitObject, int index);
  void FadeForScene(SCENE_TYPE sceneType, int subject);
  void EndAppearing() const;  // a cut shows those whole who are still fading in
  void FadeAroundCamera(const GameObject* camera, bool isEnable);

  // A slot that there isn't is ignored.
  void RequestTransparentTag(int targetIndex, const String& requestName);
  void RequestOpaqueTag(int targetIndex, const String& requestName);
  void RequestOpaqueAllUnit(const String& requestName);

 private:
  struct ModelTransparentPair {
    Ptr<GameObject> riderObj, monsterObj;
    std::array<Ptr<ModelTransparent>, 2> fades;  // the rider's and the monster's

    void FindFades();
    void Request(const String& requestName, void (ModelTransparent::*request)(const String&));
    bool IsCollisionCamera(Vector3 cameraPosition) const;
    bool hasCameraInside = false;  // until it is well outside again, so that nobody flickers
  };

  std::array<ModelTransparentPair, UnitSlotCount> _modelTransparentPairs;
  bool isEnableTransparent = false;
  const String _cameraTypeRequestName = "CameraType", _cameraCollisionRequestName = "CameraCollision";
};

}  // namespace velden
