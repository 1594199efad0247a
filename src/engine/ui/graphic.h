// What the interface shows: pictures and texts.
#pragma once
#include "engine/draw/sprite.h"
#include "engine/draw/text_layout.h"
#include "engine/objects/component.h"
#include "engine/objects/fields.h"

namespace velden {

class DrawList;

// Receives the triangles of the element beside it and may replace them.
class MeshEffect : public Component {
 public:
  virtual void ModifyMesh(Shape& shape) = 0;
};

class Graphic : public Component {
 public:
  Setting<Color> color{this, "color", Color{}};
  Setting<bool> raycastTarget{this, "raycastTarget", true};
  Setting<bool> isGrey{this, "isGrey", false};

  virtual void Draw(DrawList& list, const Affine& place, Rgba tint) = 0;
  virtual Vector2 PreferredSize() const { return {}; }  // for layout groups
  virtual bool IsHit(Vector2) const { return true; }    // inside its rectangle, in its own units
  void Created() override;
};

enum class ImageType : std::int32_t { SIMPLE, SLICED, TILED, FILLED };

class Image : public Graphic {
 public:
  Setting<String> spritePath{this, "sprite"};  // what a template shows from the start
  Ref<Sprite> sprite;
  ImageType type = ImageType::SIMPLE;
  Fill fill;
  Setting<float> fillAmount{this, "fillAmount", 1};
  Setting<bool> preserveAspect{this, "preserveAspect", false};
  void SetNativeSize();
  void Draw(DrawList& list, const Affine& place, Rgba tint) override;
  Vector2 PreferredSize() const override;
};

class RawImage : public Graphic {
 public:
  std::shared_ptr<Texture> texture;
  Rect uvRect{0, 0, 1, 1};
  void Draw(DrawList& list, const Affine& place, Rgba tint) override;
};

class TextElement : public Graphic {
 public:
  Setting<String> text{this, "text", ""};
  Setting<float> fontSize{this, "fontSize", 28};
  TextStyle style;               // its size and colour come from the fields above
  float PreferredWidth() const;  // on one line
  float PreferredHeight() const;
  void Draw(DrawList& list, const Affine& place, Rgba tint) override;
  Vector2 PreferredSize() const override;

 private:
  TextLayout _layout;  // as long as nothing has changed
};

}  // namespace velden
