// Mesh effects that color or mirror their object's image.
#pragma once
#include "engine/ui/graphic.h"
#include "frame/sprites/quads.h"

namespace velden {

VELDEN_ENUM(GradientDirection, HORIZONTAL, VERTICAL)

// {"0": "#ffffff", "0.3": "#ffe08080", "1": "#d08040"}: colors by their places, from 0 to 1. "alphas" may give the
// opacity keys of its own.
struct Gradient {
  struct ColorKey {
    Color color;
    float position;
  };
  struct AlphaKey {
    float alpha, position;
  };
  std::vector<ColorKey> colorKeys;
  std::vector<AlphaKey> alphaKeys;
  Color ColorAt(float position) const;
};
bool ReadSetting(const Json& from, Ref<const Gradient>& to);

// Four colors, for an image that is neither sliced nor tiled.
class FourColorGradient : public MeshEffect {
 public:
  Setting<Color> colorTopLeft{this, "colorTopLeft"}, colorTopRight{this, "colorTopRight"};
  Setting<Color> colorBottomLeft{this, "colorBottomLeft"}, colorBottomRight{this, "colorBottomRight"};
  void ModifyMesh(Shape& shape) override;
};

// Any number of colors, one after another.
class ImageGradient : public MeshEffect {
 public:
  Setting<Ref<const Gradient>> effectGradient{this, "effectGradient"};  // null: the image stays as it is
  Setting<GradientDirection> gradationType{this, "gradationType", GradientDirection::HORIZONTAL};
  void ModifyMesh(Shape& shape) override;

 private:
  std::vector<ImageQuad> Split(const ImageRectangle& rect) const;
  ShapeVertex VertexAt(const ImageRectangle& rect, float u, float v) const;
};

// The same for a text, over all its letters. It would color an outline, too: put an outlined copy behind the text
// instead.
class TextGradient : public MeshEffect {
 public:
  Setting<Ref<const Gradient>> effectGradient{this, "effectGradient"};  // null: the text stays as it is
  Setting<GradientDirection> gradationType{this, "gradationType", GradientDirection::HORIZONTAL};
  Setting<float> offset{this, "offset", 0};  // subtracted from each position in the gradient
  void ModifyMesh(Shape& shape) override;
};

class ImageReverse : public MeshEffect {
 public:
  Setting<bool> isHorizontalReverse{this, "isHorizontalReverse", false};
  Setting<bool> isVerticalReverse{this, "isVerticalReverse", false};
  void ModifyMesh(Shape& shape) override;
};

}  // namespace velden
