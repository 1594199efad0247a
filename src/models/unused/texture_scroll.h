// Textures that flow: on a mesh, and on particles. Both move the renderer's own materials, never the shared ones.
#pragma once
#include "engine/objects/fields.h"
#include "engine/space/material.h"

namespace velden {

class MeshRenderer;
class ParticleSystem;

class MaterialScroll : public Component {
 public:
  Setting<Array<std::int32_t>> materialIndex{this, "materialIndex", Array<std::int32_t>::Empty()};
  Setting<Vector2> moveSpeed{this, "moveSpeed"};  // textures per second

  void FirstFrame() override;
  void Update() override;

 private:
  Vector2 offset;
  Ptr<MeshRenderer> meshRenderer;
};

// Scrolls while its system plays. When played again, it continues from where it was, without the delay.
class ParticleModelUVScroll : public Component {
 public:
  Setting<float> scrollSpeed_U{this, "scrollSpeed_U", 0}, scrollSpeed_V{this, "scrollSpeed_V", 0};
  Setting<float> coef{this, "coef", 1};  // below 1 it slows down
  Setting<float> delayTime{this, "delayTime", 0};

  void FirstFrame() override;
  void Update() override;

 private:
  Ptr<ParticleSystem> particleSystem;
  Ref<Material> material;
  Vector2 mainTexStartOffset, defaultOffset, speed;
  float lifeTime = 0;
};

}  // namespace velden
