#include "frame/unused/ui_helpers.h"

#include <algorithm>

#include "basics/time_window.h"
#include "engine/draw/rgba_of.h"
#include "engine/objects/templates.h"
#include "master/system/home.h"

namespace velden {

VELDEN_COMPONENT(ClampInRect, "ClampInRectController")
VELDEN_COMPONENT(VerticalTextGradient, "FontGradation")

void ClampInRect::Clamp() {
  Vector3 old = transform().Position();
  Vector2 clamped{old.x, old.y};
  if (RectImage && ClampPosition(RectImage->transform(), clamped))
    transform().SetPosition({IsClampX ? clamped.x : old.x, IsClampY ? clamped.y : old.y, 0});
}

bool ClampInRect::ClampPosition(const Transform& clampRect, Vector2& position) {
  Rect area = clampRect.LocalRect();
  float left = clampRect.Position().x + area.x, bottom = clampRect.Position().y + area.y;
  Vector2 inside{std::max(left, std::min(position.x, left + area.width)),
                 std::max(bottom, std::min(position.y, bottom + area.height))};
  return std::exchange(position, inside) != inside;
}

void ClampInRect::ShowArea(bool isShown) {
  if (!RectImage || RectImage->enabled() == isShown) return;
  RectImage->SetEnabled(isShown);
  RectImage->gameObject().SetActive(true);
}

// Of a quad's six corners the second, third and fourth are its upper ones (Shape::AddQuad).
void VerticalTextGradient::ModifyMesh(Shape& shape) {
  for (std::size_t i = 0; i < shape.indices.size(); ++i) {
    const Color& color = i % 6 >= 1 && i % 6 <= 3 ? colorTop : colorBottom;
    shape.vertices[shape.indices[i]].color = RgbaOf(color);
  }
}

void CollaboPathResolver::SetCollaboSchedule() {
  for (auto& row : MasterHomeBackgroundSchedule::Instance().Records())
    if (TimeWindow{row.Start, row.End}.IsOpen()) _collaboName = row.MasterResourceHomeBackgroundId;
}

String CollaboPathResolver::ResolveImpl(const String& path, const String& folder) const {
  return path.Replace(folder.view(), (folder + CollaboPathRoot + _collaboName).view());
}

}  // namespace velden
