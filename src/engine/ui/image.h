#pragma once
#include "engine/draw/sprite.h"
#include "engine/ui/graphic.h"

namespace velden {

VELDEN_ENUM(ImageType, SIMPLE, SLICED, TILED, FILLED)
bool ReadSetting(const Json& from, Fill& to);  // {"method": "RADIAL_360", "origin": "TOP", "isClockwise": false}

// A sprite; a plain field of its color without one.
class Image : public Graphic {
 public:
  Setting<String> spritePath{this, "sprite"};  // what a template shows from the start
  Ref<Sprite> sprite;
  Setting<ImageType> type{this, "type", ImageType::SIMPLE};
  Setting<Fill> fill{this, "fill"};  // of FILLED, all but its amount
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

// A texture as it is: a render target, a loaded picture.
class RawImage : public Graphic {
 public:
  std::shared_ptr<Texture> texture;
  Rect uvRect{0, 0, 1, 1};
  float colorWeight = 0;  // how far the color hides the picture: 1 leaves only its shape
  void Draw(const Brush& brush) override;
  void CopyState(const Component& original) override {
    texture = static_cast<const RawImage&>(original).texture;
    uvRect = static_cast<const RawImage&>(original).uvRect;
    colorWeight = static_cast<const RawImage&>(original).colorWeight;
  }
};

}  // namespace velden
