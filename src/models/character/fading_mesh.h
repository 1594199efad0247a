// One renderer of a fading figure, with what its materials were before the fade.
#pragma once
#include "engine/space/space_renderer.h"

namespace velden {

enum class ColorWarning : std::uint8_t { SILENT, ALLOWED };  // about a material without a main color

class FadingMaterial {
 public:
  static constexpr std::string_view BaseColorNames[] = {"_FinalBaseColor", "_Color"};
  FadingMaterial(Ref<Material> mat, std::int32_t renderQueue, ColorWarning warning);
  void SetAlpha(float alpha);

  std::int32_t OriginalRenderQueue, TransparentRenderQueue;

 private:
  Ref<Material> _material;
  Color _baseColor;
  std::string_view _colorPropertyName;  // empty: it has none
};

class FadingMesh {
 public:
  FadingMesh(SpaceRenderer& renderer, std::int32_t renderQueue, ColorWarning warning);

  bool Exists() const { return bool(_renderer); }
  GameObject* GetOwner() const { return _renderer ? &_renderer->gameObject() : nullptr; }
  bool Contains(Vector3 position, float margin) const;

  bool SetAlpha(float alpha);  // false: its object is gone
  void SetRenderQueue(std::int32_t renderQueue);
  SpaceRenderer& CopyBeside(const String& nameEnding) const;
  void Destroy();

 private:
  Ptr<SpaceRenderer> _renderer;
  std::vector<FadingMaterial> _materials;  // by their original queues
};

}  // namespace velden
