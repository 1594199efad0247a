// Small helpers of the interface: an element kept in a rectangle, a text shaded from top to bottom, and the paths of a
// collaboration's assets.
#pragma once
#include "engine/ui/image.h"

namespace velden {

class ClampInRect : public Component {
 public:
  OptionalPart<Image> RectImage{this, "RectImage"};  // the allowed area, in the same parent; none: anywhere
  Setting<bool> IsClampX{this, "IsClampX", false}, IsClampY{this, "IsClampY", true};

  void Clamp();
  static bool ClampPosition(const Transform& clampRect, Vector2& position);  // true: it was outside
  void ShowArea(bool isShown);
};

class VerticalTextGradient : public MeshEffect {
 public:
  Setting<Color> colorTop{this, "colorTop"}, colorBottom{this, "colorBottom"};
  void ModifyMesh(Shape& shape) override;
};

class CollaboPathResolver {
 public:
  static constexpr auto CollaboPathRoot = "collabo/";
  void SetCollaboScheduleName(const String& name) { _collaboName = name; }
  void SetCollaboSchedule();  // that of the last home background in force; without one it stays

  String ResolveSound(const String& path) const { return ResolveImpl(path, "Sound/"); }
  String ResolveUI(const String& path) const { return ResolveImpl(path, "UI/"); }
  String ResolveTalkUI(const String& path) const { return ResolveImpl(path, "UI/Talk/"); }

 private:
  String ResolveImpl(const String& path, const String& folder) const;
  String _collaboName = "";
};

}  // namespace velden
