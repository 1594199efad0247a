// For flat pictures in 3D space: masks from an atlas, and a common opacity.
#pragma once
#include "frame/sprites/atlas_field.h"

namespace velden {

// Gives the sprite mask beside it a sprite by name.
class SpriteAtlasMask : public Component {
 public:
  AtlasField atlas{this, "atlas"};
  Setting<Array<String>> spriteNameList{this, "spriteNameList", Array<String>::Empty()};
  Setting<std::int32_t> spriteIndex{this, "spriteIndex", 0};  // the first one that is shown

  void SetMaskSprite(const String& name);  // the old one stays where the atlas has none
  void SetMaskSprite(const Ref<Sprite>& sprite);
  void SetMaskSpriteAndAtlas(const Ref<SpriteAtlas>& spriteAtlas, const String& name);
  void Created() override;
};

// Fades all sprite renderers below it. The opacities of nested groups multiply.
class SpriteRendererGroup : public Component {
 public:
  Setting<float> SerializeAlpha{this, "alpha", 1};  // for templates and animations; replaces SetAlpha each frame

  float Alpha() const { return _alpha; }
  void SetAlpha(float value);
  bool IgnoreParentGroups() const { return _ignoresParentGroups; }
  void SetIgnoreParentGroups(bool value);
  void PaintAlpha() const;  // to everything that is below it now
  float AlphaOfGroupsAbove() const;
  void Created() override { _alpha = SerializeAlpha; }
  void FirstFrame() override { PaintAlpha(); }
  void Update() override { SetAlpha(SerializeAlpha); }

 private:
  float _alpha = 1;
  Setting<bool> _ignoresParentGroups{this, "ignoreParentGroups", false};
};

}  // namespace velden
