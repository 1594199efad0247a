// Flat things that stand in space: their mask from an atlas, and a common opacity.
#pragma once
#include "frame/sprites/atlas_field.h"

namespace velden {

// Gives the sprite mask beside it a sprite by name.
class SpriteAtlasMask : public Component {
 public:
  AtlasField atlas{this, "atlas"};
  Setting<Array<String>> spriteNameList{this, "spriteNameList", Array<String>::Empty()};
  Setting<std::int32_t> spriteIndex{this, "spriteIndex", 0};  // what it begins with

  void SetMaskSprite(const String& name);  // the old one stays where the atlas has none
  void SetMaskSprite(const Ref<Sprite>& sprite);
  void SetMaskSpriteAndAtlas(const Ref<SpriteAtlas>& spriteAtlas, const String& name);
  void Created() override;
};

// Fades all sprite renderers below it. Groups within groups multiply.
class SpriteRendererGroup : public Component {
 public:
  Setting<float> SerializeAlpha{this, "alpha", 1};  // for templates and animations; it wins in each frame

  float Alpha() const { return _alpha; }
  void SetAlpha(float value);
  bool IgnoreParentGroups() const { return _ignoresParentGroups; }
  void SetIgnoreParentGroups(bool value);
  void PaintAlpha() const;  // on all that is below it now
  float AlphaOfGroupsAbove() const;
  void Created() override { _alpha = SerializeAlpha; }
  void FirstFrame() override { PaintAlpha(); }
  void Update() override { SetAlpha(SerializeAlpha); }

 private:
  float _alpha = 1;
  Setting<bool> _ignoresParentGroups{this, "ignoreParentGroups", false};
};

}  // namespace velden
