// One renderer of a fading figure, with what its materials were before the fade.
#pragma once
#include "engine/space/space_renderer.h"

namespace velden {

enum class ColorWarning : std::uint8_t { SILENT, ALLOWED };  // about a material without a main color

class ModelFade_MaterialInfo {
 public:
  static constexpr std::string_view BaseColorNames[] = {"_FinalBaseColor", "_Color"};
  ModelFade_MaterialInfo(Ref<Material> mat, std::int32_t renderQueue, ColorWarning warning);
  void SetAlpha(float alpha);

  std::int32_t OriginalRenderQueue, TransparentRenderQueue;

 private:
  Ref<Material> _material;
  Color _baseColor;
  std::string_view _colorPropertyName;  // empty: it has none
};

class ModelFade_MeshInfo {
 public:
  using MaterialInfo = ModelFade_MaterialInfo;
  ModelFade_MeshInfo(SpaceRenderer& renderer, std::int32_t renderQueue, ColorWarning warning);

  bool Exists() const { return bool(_renderer); }
  GameObject* GetOwner() const { return _renderer ? &_renderer->gameObject() : nullptr; }
  bool Contains(Vector3 position, float margin) const;

  bool SetAlpha(float alpha);  // false: its object is gone
  void SetRenderQueue(std::int32_t renderQueue);
  SpaceRenderer& CopyBeside(const String& namePostFix) const;
  void Destroy();

 private:
  Ptr<SpaceRenderer> _renderer;
  std::vector<MaterialInfo> _materialInfos;  // by their original queues
};

}  // namespace velden
