// Cameras look at what stands in space.
#pragma once
#include <memory>

#include "engine/objects/fields.h"

namespace velden {

class RenderTarget;
struct OutlinePass;

// Groups of objects that a camera may leave out. The values are GameObject::layer, and bit numbers in the culling mask.
VELDEN_ENUM(Layer, Default = 0, UI = 5, Enemy = 8, Command, TouchEffect, HitEffect)
constexpr std::int32_t MaskOf(Layer layer) { return 1 << static_cast<std::int32_t>(layer); }

VELDEN_ENUM(CameraClear, COLOR, DEPTH, NOTHING)

// Which side of a physical camera's sensor fills the view.
VELDEN_ENUM(GateFit, VERTICAL, HORIZONTAL)

// Looks along its z axis, with y up. It draws onto the screen, or into its target texture, which a RawImage may show.
// The camera with the greatest depth draws last. A canvas whose camera has a target is drawn into that, too.
class Camera : public Component {
 public:
  Setting<float> depth{this, "depth", 0};
  Setting<bool> isOrthographic{this, "isOrthographic", false};
  Setting<float> orthographicSize{this, "orthographicSize", 5};  // half the height that it sees
  Setting<float> fieldOfView{this, "fieldOfView", 60};           // the vertical angle, in degrees
  Setting<float> nearPlane{this, "nearPlane", 0.3f}, farPlane{this, "farPlane", 1000};
  Setting<Vector2> lensShift{this, "lensShift"};  // shifts the view, in fractions of its width and height
  Setting<std::int32_t> cullingMask{this, "cullingMask", -1};
  Setting<CameraClear> clear{this, "clear", CameraClear::COLOR};
  Setting<Color> backgroundColor{this, "backgroundColor", Color{0, 0, 0, 1}};
  // A physical camera's field of view applies to the height of its sensor. Only the sensor's proportions matter, not
  // its size.
  Setting<bool> usePhysicalProperties{this, "usePhysicalProperties", false};
  Setting<Vector2> sensorSize{this, "sensorSize", {36, 24}};
  Setting<GateFit> gateFit{this, "gateFit", GateFit::VERTICAL};
  Setting<bool> allowMSAA{this, "allowMSAA", true};  // smooth edges, where the device can afford them
  Setting<bool> isOverInterface{this, "isOverInterface", false};
  std::shared_ptr<RenderTarget> targetTexture;
  Ref<const OutlinePass> outline;  // null: none

  static Camera* Main();  // the one on the object "Main Camera" or "MainCamera"; null: there is none, or it is off
  static const std::vector<Camera*>& All();  // only those that are switched on
  Vector2 SizeInPixels() const;
  Vector2 HalfViewAt(float distance) const;  // half the width and height of its view at that distance
  bool SeesLayerOf(const GameObject& object) const { return cullingMask >> (object.layer & 31) & 1; }
  void Render() const;  // into its target texture, at once, even while it is off; does nothing without a window

  // Viewport coordinates run from (0, 0) at the lower left of the view to (1, 1); screen coordinates are in pixels. z
  // is the distance in front of the camera, negative behind it.
  Vector3 WorldToViewport(Vector3 world) const;
  Vector3 ViewportToWorld(Vector3 viewport) const;
  Vector3 WorldToScreen(Vector3 world) const;
  Vector3 ScreenToWorld(Vector3 screen) const;

  void Enabled() override;
  void Disabled() override;
};

}  // namespace velden
