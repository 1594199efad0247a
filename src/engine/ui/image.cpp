#include "engine/ui/image.h"

#include <nlohmann/json.hpp>

#include "engine/assets/shipped.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(Image)
VELDEN_COMPONENT(RawImage)

namespace {
// As much of the area as a picture of these proportions fills; what is left lies where the pivot says.
Area KeepAspect(const Area& area, float width, float height, Vector2 pivot) {
  if (!(width > 0 && height > 0 && area.width > 0 && area.height > 0)) return area;
  float scale = std::min(area.width / width, area.height / height);
  width *= scale;
  height *= scale;
  return {area.x + (area.width - width) * pivot.x, area.y + (area.height - height) * pivot.y, width, height};
}
}  // namespace

bool ReadSetting(const Json& from, Fill& to) {
  if (!from.is_object()) return false;
  for (auto& [key, value] : from.items()) {
    bool isRead = key == "method"        ? ReadSetting(value, to.method)
                  : key == "origin"      ? ReadSetting(value, to.origin)
                  : key == "isClockwise" ? ReadSetting(value, to.isClockwise)
                                         : false;
    if (!isRead) return false;
  }
  return true;
}

void Image::Created() {
  if (!sprite && !spritePath->IsNullOrEmpty()) sprite = Shipped::GetSprite(spritePath);
}

void Image::SetNativeSize() {
  if (!sprite) return;
  transform().anchorMax = transform().anchorMin;
  transform().sizeDelta = {sprite->width, sprite->height};
}

float Image::PreferredWidth() const {
  return !sprite ? 0 : type == ImageType::SLICED ? sprite->border.left + sprite->border.right : sprite->width;
}
float Image::PreferredHeight() const {
  return !sprite ? 0 : type == ImageType::SLICED ? sprite->border.bottom + sprite->border.top : sprite->height;
}

void Image::Draw(const Brush& brush) {
  static const std::shared_ptr<Texture> none;
  Look look{.area = brush.area, .uv = {0, 0, 1, 1}, .type = type};
  if (sprite) {
    look.uv = sprite->uv;
    look.border = sprite->border;
    look.width = sprite->width;
    look.height = sprite->height;
    if (preserveAspect && type != ImageType::SLICED && type != ImageType::TILED)
      look.area = KeepAspect(brush.area, sprite->width, sprite->height, transform().pivot);
  }
  auto& texture = sprite ? sprite->texture : none;
  if (look.type == ImageType::FILLED) {
    look.fill = fill;
    look.fill.amount = fillAmount;
  } else if ((look.type == ImageType::SIMPLE || !sprite) && !brush.hasEffects) {
    return brush.list.AddQuad(look.area, texture, brush.place, brush.color * brush.tint, look.uv, brush.mode);
  }
  if (look != _look || _shape.IsEmpty()) {
    _look = look;
    Build();
  }
  Add(brush, _shape, texture, brush.color);
}

void Image::Build() {
  float onU = _look.width > 0 ? _look.uv.width / _look.width : 0;
  float onV = _look.height > 0 ? _look.uv.height / _look.height : 0;
  const Border& border = _look.border;
  Border uvBorder{border.left * onU, border.bottom * onV, border.right * onU, border.top * onV};
  switch (_look.type) {
    case ImageType::SLICED:
      _shape = SlicedShape(_look.area, _look.uv, border, uvBorder);
      break;
    case ImageType::TILED:
      _shape = TiledShape(_look.area, _look.uv, _look.width - border.left - border.right,
                          _look.height - border.bottom - border.top, border, uvBorder);
      break;
    case ImageType::FILLED:
      _shape = FilledShape(_look.area, _look.uv, _look.fill);
      break;
    default:
      _shape.Clear();
      _shape.AddQuad(_look.area, _look.uv);
  }
}

void RawImage::Draw(const Brush& brush) {
  Area uv{uvRect.x, uvRect.y, uvRect.width, uvRect.height};
  if (!brush.hasEffects) {
    Rgba color = brush.color * brush.tint;
    if (colorWeight < 1) brush.list.AddQuad(brush.area, texture, brush.place, color, uv, brush.mode);
    if (colorWeight > 0)
      brush.list.AddQuad(brush.area, texture, brush.place, color * Rgba::Of(1, 1, 1, colorWeight), uv, DrawMode::FLAT);
    return;
  }
  Shape shape;
  shape.AddQuad(brush.area, uv);
  Add(brush, shape, texture, brush.color);
}

}  // namespace velden
