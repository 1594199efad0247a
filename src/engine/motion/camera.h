// Cameras look at what stands in space.
#pragma once
#include <memory>

#include "engine/objects/fields.h"

namespace velden {

class RenderTarget;
struct OutlinePass;

// What a camera may leave out: bit numbers of its culling mask, GameObject::layer.
VELDEN_ENUM(Layer, Default = 0, UI = 5, Enemy = 8, Command, TouchEffect, HitEffect)
constexpr std::int32_t MaskOf(Layer layer) { return 1 << static_cast<std::int32_t>(layer); }

VELDEN_ENUM(CameraClear, COLOR, DEPTH, NOTHING)

// Which side of a physical camera's sensor fills the view.
VELDEN_ENUM(GateFit, VERTICAL, HORIZONTAL)

// Looks along its z axis, y up. It draws onto the screen, or into its target texture, which a RawImage may show; the
// one of the greatest depth draws last. Canvases that are given a camera with a target are drawn there too.
class Camera : public Component {
 public:
  Setting<float> depth{this, "depth", 0};
  Setting<bool> isOrthographic{this, "isOrthographic", false};
  Setting<float> orthographicSize{this, "orthographicSize", 5};  // half the height that it sees
  Setting<float> fieldOfView{this, "fieldOfView", 60};           // degrees, of the height
  Setting<float> nearPlane{this, "nearPlane", 0.3f}, farPlane{this, "farPlane", 1000};
  Setting<Vector2> lensShift{this, "lensShift"};  // moves the view aside, in parts of its own width and height
  Setting<std::int32_t> cullingMask{this, "cullingMask", -1};
  Setting<CameraClear> clear{this, "clear", CameraClear::COLOR};
  Setting<Color> backgroundColor{this, "backgroundColor", Color{0, 0, 0, 1}};
  // A physical camera's field of view is that of its sensor's height. Of the sensor's size only the proportion counts.
  Setting<bool> usePhysicalProperties{this, "usePhysicalProperties", false};
  Setting<Vector2> sensorSize{this, "sensorSize", {36, 24}};
  Setting<GateFit> gateFit{this, "gateFit", GateFit::VERTICAL};
  Setting<bool> allowMSAA{this, "allowMSAA", true};  // smooth edges, where the device can afford them
  Setting<bool> isOverInterface{this, "isOverInterface", false};
  std::shared_ptr<RenderTarget> targetTexture;
  Ref<const OutlinePass> outline;  // null: none

  static Camera* Main();  // that of the object "Main Camera" or "MainCamera"; null: none, or it is switched off
  static const std::vector<Camera*>& All();  // that are switched on
  Vector2 SizeInPixels() const;
  Vector2 HalfViewAt(float distance) const;  // half of what it sees there
  bool SeesLayerOf(const GameObject& object) const { return cullingMask >> (object.layer & 31) & 1; }
  void Render() const;  // into its target texture, now, also while it is switched off; nothing without a window

  // From the lower left of the view, (1, 1) its upper right, or of the screen in pixels; z is the distance before the
  // camera, negative behind it.
  Vector3 WorldToViewport(Vector3 world) const;
  Vector3 ViewportToWorld(Vector3 viewport) const;
  Vector3 WorldToScreen(Vector3 world) const;
  Vector3 ScreenToWorld(Vector3 screen) const;

  void Enabled() override;
  void Disabled() override;
};

}  // namespace velden
