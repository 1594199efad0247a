#include "engine/ui/text_element.h"

#include <nlohmann/json.hpp>

#include "engine/draw/rgba_of.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"

namespace velden {

VELDEN_COMPONENT(TextElement)

namespace {
bool ReadColor(const Json& from, Rgba& to) {
  Color color;
  if (!ReadSetting(from, color)) return false;
  to = RgbaOf(color);
  return true;
}
}  // namespace

bool ReadSetting(const Json& from, TextStyle& to) {
  if (!from.is_object()) return false;
  for (auto& [key, value] : from.items()) {
    bool isRead = key == "isBold"         ? ReadSetting(value, to.isBold)
                  : key == "isItalic"     ? ReadSetting(value, to.isItalic)
                  : key == "hasTags"      ? ReadSetting(value, to.hasTags)
                  : key == "groupsDigits" ? ReadSetting(value, to.groupsDigits)
                  : key == "horizontal"   ? ReadSetting(value, to.horizontal)
                  : key == "vertical"     ? ReadSetting(value, to.vertical)
                  : key == "overflow"     ? ReadSetting(value, to.overflow)
                  : key == "lineSpacing"  ? ReadSetting(value, to.lineSpacing)
                  : key == "bestFitMin"   ? ReadSetting(value, to.bestFitMin)
                  : key == "bestFitMax"   ? ReadSetting(value, to.bestFitMax)
                  : key == "outlineColor" ? ReadColor(value, to.outlineColor)
                  : key == "outlineWidth" ? ReadSetting(value, to.outlineWidth)
                  : key == "shadowColor"  ? ReadColor(value, to.shadowColor)
                  : key == "shadowX"      ? ReadSetting(value, to.shadowX)
                  : key == "shadowY"      ? ReadSetting(value, to.shadowY)
                                          : false;
    if (!isRead) return false;
  }
  return true;
}

float TextElement::PreferredWidth() const {
  TextStyle wanted = StyleOf({});
  if (_measuredWidth.width < 0 || !_measuredWidth.source.IsOf(text, wanted)) {
    float width = TextLayout::PreferredWidth(Interface::TextFont(), text->view(), wanted);
    _measuredWidth = {{text, wanted}, 0, width};
  }
  return _measuredWidth.value;
}

float TextElement::PreferredHeight() const {
  TextStyle wanted = StyleOf({});
  float width = transform().Size().x;
  if (_measuredHeight.width != width || !_measuredHeight.source.IsOf(text, wanted)) {
    float height = TextLayout::PreferredHeight(Interface::TextFont(), text->view(), wanted, width);
    _measuredHeight = {{text, wanted}, width, height};
  }
  return _measuredHeight.value;
}

// The color is built into the glyphs, as are those of tags and outline. Alpha fades them all without a new layout.
TextStyle TextElement::StyleOf(Rgba color) const {
  TextStyle made = style;
  made.size = fontSize;
  made.color = {color.r, color.g, color.b, 255};
  return made;
}

void TextElement::Draw(const Brush& brush) {
  if (text->IsNullOrEmpty()) return;
  TextStyle wanted = StyleOf(brush.color);
  if (brush.pixelsPerUnit != _layout.PixelsPerUnit() || !_shownSource.IsOf(text, wanted) || _area != brush.area) {
    _shownSource = {text, wanted};
    _area = brush.area;
    _layout = TextLayout(Interface::TextFont(), text->view(), wanted, _area, brush.pixelsPerUnit);
  }
  Rgba fade{255, 255, 255, brush.color.a};
  if (!brush.hasEffects) return brush.list.Add(_layout, brush.toCanvas, fade * brush.tint, brush.mode);
  for (auto& layer : _layout.Layers()) AddShape(brush, layer.shape, layer.texture, fade);
}

}  // namespace velden
