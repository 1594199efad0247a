// The camera of a model's preview: it stands on a sphere around the model, and a button zooms in and out.
#pragma once
#include <numbers>

#include "engine/motion/curve.h"

namespace velden {

// On the object "DetailViewParameters": the model to show if no screen has handed one over.
class DetailViewParameters : public Component {
 public:
  Setting<String> modelPath{this, "modelPath", "Rider/pl_004_001/pl_004_001"};
};

class ModelPreviewCamera : public Component {
 public:
  VELDEN_ENUM_IN(PREVIEW_STATE, ZOOM_OUT, ZOOM_OUT_WAIT, ZOOM_IN, ZOOM_IN_WAIT)
  static constexpr float InterpolationTime = 0.5f;
  static constexpr auto ModelObjectName = "ModelViewObject";

  Setting<Ref<const Curve>> ZoomInAnimCurve{this, "ZoomInAnimCurve"},
      ZoomOutAnimCurve{this, "ZoomOutAnimCurve"};  // null: linear
  Event<> zoomInAction, zoomOutAction;             // a zoom begins

  void OnClickPreviewButton();  // does nothing during a zoom
  static Vector3 SphericalCoordinateSystem(float distance, float rad_x, float rad_y);
  void UpdateCameraTransform();

  void FirstFrame() override;
  void Update() override;

 private:
  Task LoadTarget();

  PREVIEW_STATE _state = PREVIEW_STATE::ZOOM_OUT;
  float _timer = 0;
  Ptr<GameObject> _targetObject;
  Setting<float> _distance{this, "_distance", 5};
  Setting<float> _radXRot{this, "_radXRot", std::numbers::pi_v<float> / 2};
  Setting<float> _radYRot{this, "_radYRot", -std::numbers::pi_v<float> / 2};
};

}  // namespace velden
