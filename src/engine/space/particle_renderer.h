// Shows the particles of the system beside it: in space, or in the interface.
#pragma once
#include "engine/space/space_renderer.h"
#include "engine/ui/graphic.h"

namespace velden {

struct Sprite;

VELDEN_ENUM(ParticleFacing, CAMERA,
            VELOCITY,  // the picture's top points in the direction of flight
            UPRIGHT,   // turns to the camera, but only around the vertical
            EMITTER)   // the mesh has the emitter's rotation, and turns around its y axis

class ParticleRenderer : public SpaceRenderer {
 public:
  Setting<String> spritePath{this, "sprite"};
  Setting<bool> isAdditive{this, "isAdditive", false};
  Setting<String> meshName{this, "mesh", "Quad"};  // one of the primitives from mesh.h
  Setting<ParticleFacing> facing{this, "facing", ParticleFacing::CAMERA};
  Setting<float> aspect{this, "aspect", 1};              // height divided by width
  Setting<float> stretch{this, "stretch", 0};            // made longer by the distance it flies in this many seconds
  Setting<float> towardCamera{this, "towardCamera", 0};  // drawn so much nearer, so that no body hides it

  Bounds WorldBounds() const override;
  Geometry GeometryFor(const View& view) override;
  void Created() override;

 private:
  Ref<const Mesh> _shape;
  Mesh _mesh;
};

// Sizes and speeds are in the canvas' units. Only x and y matter.
class ParticleImage : public Graphic {
 public:
  ParticleImage() { raycastTarget = false; }
  Setting<String> spritePath{this, "sprite"};
  Setting<bool> isAdditive{this, "isAdditive", false};
  Setting<ParticleFacing> facing{this, "facing", ParticleFacing::CAMERA};
  Setting<float> aspect{this, "aspect", 1};

  void Draw(const Brush& brush) override;
  void Created() override;

 private:
  Ref<Sprite> _sprite;
};

}  // namespace velden
