// In raids, fades the units that would block the view: those beside the one in a shot, and any around the camera.
#pragma once
#include "battle/shots/unit_models.h"
#include "combat/core/shots.h"

namespace velden {

class ModelFade;

class UnitFader {
 public:
  void SetEnabled(bool isEnabled);
  void SetModels(const UnitModels& models, int slot);
  void FadeForShot(SHOT_TYPE shotType, int subject);
  void FinishFadeIns() const;  // for a cut: whoever is fading in is fully visible at once
  void FadeAroundCamera(const GameObject* camera, bool isEnabled);

  // An invalid slot is ignored.
  void FadeOut(int slot, const String& requestName);
  void WithdrawFade(int slot, const String& requestName);
  void WithdrawAllFades(const String& requestName);

 private:
  struct UnitFades {
    Ptr<GameObject> riderModel, monsterModel;
    std::array<Ptr<ModelFade>, 2> fades;  // the rider's and the monster's

    void FindFades();
    void Request(const String& requestName, void (ModelFade::*request)(const String&));
    bool Contains(Vector3 cameraPosition) const;
    bool hasCameraInside = false;  // until it is well outside again, so that nobody flickers
  };

  std::array<UnitFades, UnitSlotCount> _units;
  bool _isEnabled = false;
  const String _shotRequest = "CameraType", _collisionRequest = "CameraCollision";
};

}  // namespace velden
