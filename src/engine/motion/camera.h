// Cameras look at what stands in space.
#pragma once
#include <memory>

#include "engine/objects/fields.h"

namespace velden {

class RenderTarget;

// What a camera may leave out: bit numbers of its culling mask, GameObject::layer.
VELDEN_ENUM(Layer, Default = 0, UI = 5)

VELDEN_ENUM(CameraClear, COLOR, DEPTH, NOTHING)

// Looks along its z axis, y up. It draws onto the screen, or into its target texture, which a RawImage may show; the
// one of the greatest depth draws last. Canvases that are given a camera with a target are drawn there too.
class Camera : public Component {
 public:
  Setting<float> depth{this, "depth", 0};
  Setting<bool> isOrthographic{this, "isOrthographic", false};
  Setting<float> orthographicSize{this, "orthographicSize", 5};  // half the height that it sees
  Setting<float> fieldOfView{this, "fieldOfView", 60};           // degrees, of the height
  Setting<float> nearPlane{this, "nearPlane", 0.3f}, farPlane{this, "farPlane", 1000};
  Setting<Vector2> lensShift{this, "lensShift"};  // the view's way aside, in views
  Setting<std::int32_t> cullingMask{this, "cullingMask", -1};
  Setting<CameraClear> clear{this, "clear", CameraClear::COLOR};
  Setting<Color> backgroundColor{this, "backgroundColor", Color{0, 0, 0, 1}};
  std::shared_ptr<RenderTarget> targetTexture;

  static Camera* Main();  // that of the object "Main Camera"; null: there is none, or it is switched off
  Vector2 PixelSize() const;

  // From the lower left of the view, (1, 1) its upper right, or of the screen in pixels; z is the distance before the
  // camera, negative behind it.
  Vector3 WorldToViewport(Vector3 world) const;
  Vector3 ViewportToWorld(Vector3 viewport) const;
  Vector3 WorldToScreen(Vector3 world) const;
  Vector3 ScreenToWorld(Vector3 screen) const;

  void Enabled() override;
  void Disabled() override;

 private:
  Vector2 ViewAt(float distance) const;  // half of what it sees there
};

}  // namespace velden
