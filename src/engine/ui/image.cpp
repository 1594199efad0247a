#include "engine/ui/image.h"

#include <nlohmann/json.hpp>

#include "engine/assets/shipped.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(Image)
VELDEN_COMPONENT(RawImage)

namespace {
// The largest part of the area with the picture's proportions. The pivot decides where the remaining space is.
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
  ShapeSource source{.area = brush.area, .uv = {0, 0, 1, 1}, .type = type};
  if (sprite) {
    source.uv = sprite->uv;
    source.border = sprite->border;
    source.width = sprite->width;
    source.height = sprite->height;
    if (preserveAspect && type != ImageType::SLICED && type != ImageType::TILED)
      source.area = KeepAspect(brush.area, sprite->width, sprite->height, transform().pivot);
  }
  auto& texture = sprite ? sprite->texture : none;
  if (source.type == ImageType::FILLED) {
    source.fill = fill;
    source.fill.amount = fillAmount;
  } else if ((source.type == ImageType::SIMPLE || !sprite) && !brush.hasEffects) {
    return brush.list.AddQuad(source.area, texture, brush.toCanvas, brush.color * brush.tint, source.uv, brush.mode);
  }
  if (source != _shapeSource || _shape.IsEmpty()) {
    _shapeSource = source;
    Build();
  }
  AddShape(brush, _shape, texture, brush.color);
}

void Image::Build() {
  float onU = _shapeSource.width > 0 ? _shapeSource.uv.width / _shapeSource.width : 0;
  float onV = _shapeSource.height > 0 ? _shapeSource.uv.height / _shapeSource.height : 0;
  const Border& border = _shapeSource.border;
  Border uvBorder{border.left * onU, border.bottom * onV, border.right * onU, border.top * onV};
  switch (_shapeSource.type) {
    case ImageType::SLICED:
      _shape = SlicedShape(_shapeSource.area, _shapeSource.uv, border, uvBorder);
      break;
    case ImageType::TILED:
      _shape = TiledShape(_shapeSource.area, _shapeSource.uv, _shapeSource.width - border.left - border.right,
                          _shapeSource.height - border.bottom - border.top, border, uvBorder);
      break;
    case ImageType::FILLED:
      _shape = FilledShape(_shapeSource.area, _shapeSource.uv, _shapeSource.fill);
      break;
    default:
      _shape.Clear();
      _shape.AddQuad(_shapeSource.area, _shapeSource.uv);
  }
}

void RawImage::Draw(const Brush& brush) {
  Area uv{uvRect.x, uvRect.y, uvRect.width, uvRect.height};
  if (!brush.hasEffects) {
    Rgba color = brush.color * brush.tint;
    if (colorWeight < 1) brush.list.AddQuad(brush.area, texture, brush.toCanvas, color, uv, brush.mode);
    if (colorWeight > 0)
      brush.list.AddQuad(brush.area, texture, brush.toCanvas, color * Rgba::Of(1, 1, 1, colorWeight), uv,
                         DrawMode::FLAT);
    return;
  }
  Shape shape;
  shape.AddQuad(brush.area, uv);
  AddShape(brush, shape, texture, brush.color);
}

}  // namespace velden
