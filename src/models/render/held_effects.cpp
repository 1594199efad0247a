#include "models/render/held_effects.h"

#include "engine/motion/camera.h"
#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "engine/space/particle_renderer.h"
#include "models/render/stencil_outline_filter.h"

namespace velden {

VELDEN_COMPONENT(HeldPlace)
VELDEN_COMPONENT(HeldRotation)
VELDEN_COMPONENT(SoftParticleDepth, "EffectShaderDepthSetting")

void HeldPlace::Hold(Vector3 offset, Vector3 rotation) {
  _offset = offset;
  _rotation = rotation;
  _isInitialized = true;
  NotePlace();
}

void HeldPlace::NotePlace() {
  GameObject* parent = gameObject().parent();
  if (!_isInitialized || !parent) return;
  GameObject* bone = parent->parent();
  Quaternion boneRotation = bone ? bone->transform.WorldRotation() : Quaternion{};
  _heldPosition = (bone ? bone->transform.WorldPosition() : Vector3{}) + boneRotation.Rotate(_offset);
  _heldRotation = boneRotation.ToEuler() + _rotation;
}

void HeldPlace::LateUpdate() {
  GameObject* parent = gameObject().parent();
  if (!_isInitialized || !parent) return;
  parent->transform.SetWorldPosition(_heldPosition);
  parent->transform.SetWorldRotation(Quaternion::FromEuler(_heldRotation));
}

void HeldRotation::LateUpdate() {
  if (GameObject* parent = gameObject().parent()) parent->transform.SetWorldRotation(Quaternion::FromEuler(rotation));
}

void SoftParticleDepth::Init(Camera* camera) {
  if (!camera) return Log::Error("カメラが見つかりませんでした");
  stencilOutlineFilter = camera->Get<StencilOutlineFilter>();
  particleRenderer = Get<ParticleRenderer>();
}

}  // namespace velden
