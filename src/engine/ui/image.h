#pragma once
#include "engine/draw/sprite.h"
#include "engine/ui/graphic.h"

namespace velden {

VELDEN_ENUM(ImageType, SIMPLE, SLICED, TILED, FILLED)
bool ReadSetting(const Json& from, Fill& to);  // {"method": "RADIAL_360", "origin": "TOP", "isClockwise": false}

// A sprite, or without one a rectangle filled with its color.
class Image : public Graphic {
 public:
  Setting<String> spritePath{this, "sprite"};  // the sprite that a template gives it
  Ref<Sprite> sprite;
  Setting<ImageType> type{this, "type", ImageType::SIMPLE};
  Setting<Fill> fill{this, "fill"};  // for FILLED; the amount is set separately
  Setting<float> fillAmount{this, "fillAmount", 1};
  Setting<bool> preserveAspect{this, "preserveAspect", false};

  void SetNativeSize();
  void Created() override;
  void CopyState(const Component& original) override { sprite = static_cast<const Image&>(original).sprite; }
  void Draw(const Brush& brush) override;
  float PreferredWidth() const override;
  float PreferredHeight() const override;

 private:
  struct ShapeSource {  // what the shape was built from
    Area area, uv;
    Border border;
    float width = 0, height = 0;
    ImageType type = ImageType::SIMPLE;
    Fill fill;
    bool operator==(const ShapeSource&) const = default;
  };
  void Build();
  ShapeSource _shapeSource;
  Shape _shape;
};

// A whole texture, such as a render target or a loaded picture.
class RawImage : public Graphic {
 public:
  std::shared_ptr<Texture> texture;
  Rect uvRect{0, 0, 1, 1};
  float colorWeight = 0;  // how much the color replaces the picture's: at 1 only its shape is left
  void Draw(const Brush& brush) override;
  void CopyState(const Component& original) override {
    texture = static_cast<const RawImage&>(original).texture;
    uvRect = static_cast<const RawImage&>(original).uvRect;
    colorWeight = static_cast<const RawImage&>(original).colorWeight;
  }
};

}  // namespace velden
