// What EffectPlacing adds to an effect.
#pragma once
#include "engine/objects/game_object.h"

namespace velden {

class Camera;
class ParticleRenderer;
class StencilOutlineFilter;

// Holds the effect's parent where its bone was when the effect was placed, or last switched on.
class HeldPlace : public Component {
 public:
  void Hold(Vector3 offset, Vector3 rotation);
  void NotePlace();

  void Enabled() override { NotePlace(); }
  void LateUpdate() override;

 private:
  Vector3 _offset, _rotation, _heldPosition, _heldRotation;
  bool _isInitialized = false;
};

// Holds the effect's parent in one rotation of the world.
class HeldRotation : public Component {
 public:
  void Hold(Vector3 degrees) { rotation = degrees; }
  void LateUpdate() override;

 private:
  Vector3 rotation;
};

// Ties soft particles to the filter that has their camera's depth.
class SoftParticleDepth : public Component {
 public:
  void Init(Camera* camera);

  Ptr<StencilOutlineFilter> stencilOutlineFilter;
  Ptr<ParticleRenderer> particleRenderer;
};

}  // namespace velden
