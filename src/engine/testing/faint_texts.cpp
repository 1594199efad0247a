#include "engine/testing/faint_texts.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/picture.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/elements.h"
#include "engine/ui/text_element.h"
#include "engine/ui/theme.h"

namespace velden {
namespace {

constexpr float Enough = 4.5f;

std::string HexOf(const Color& color) {
  auto part = [](float value) { return static_cast<int>(value * 255 + 0.5f); };
  return Format("#{0:X2}{1:X2}{2:X2}", part(color.r), part(color.g), part(color.b)).str();
}

struct Box {  // pixels from the screen's middle
  Vector2 middle, size;
  bool Holds(Vector2 point) const {
    return std::abs(point.x - middle.x) <= size.x / 2 && std::abs(point.y - middle.y) <= size.y / 2;
  }
};

Box BoxOf(const Element& element, float pixelsPerUnit) {
  Area area = element.OwnArea();
  const Affine& place = element.place;
  return {Vector2{place.dx + (area.x + area.width / 2) * place.xx, place.dy + (area.y + area.height / 2) * place.yy} *
              pixelsPerUnit,
          Vector2{area.width * place.xx, area.height * place.yy} * pixelsPerUnit};
}

// By what lies in front, or cut off by a mask.
bool IsHidden(const ElementRow& row, const Element& text, Vector2 middle, float pixelsPerUnit) {
  for (int i = text.parent; i >= 0; i = row.elements[i].parent)
    if (row.elements[i].kinds & (MASK_KIND | RECT_MASK_KIND) && !BoxOf(row.elements[i], pixelsPerUnit).Holds(middle))
      return true;
  const Element* front = row.HitTest(middle);
  if (!front || (front->sheet == text.sheet && front < &text)) return false;
  for (const GameObject* object = text.object; object; object = object->parent())
    if (object == front->object) return false;
  return true;
}

// What lies behind most of the text: its strokes fill less than half of its area.
Color GroundOf(const Picture& screen, const Box& box, const Color& ink) {
  constexpr int Step = 2;
  std::vector<std::pair<float, Color>> pixels;
  auto [middle, size] = box;
  int left = static_cast<int>(screen.width / 2.0f + middle.x - size.x / 2);
  int top = static_cast<int>(screen.height / 2.0f - middle.y - size.y / 2);
  for (int y = std::max(top, 0); y < std::min(top + static_cast<int>(size.y), screen.height); y += Step)
    for (int x = std::max(left, 0); x < std::min(left + static_cast<int>(size.x), screen.width); x += Step) {
      const std::uint8_t* part = screen.At(x, y);
      Color pixel{part[0] / 255.0f, part[1] / 255.0f, part[2] / 255.0f, 1};
      pixels.emplace_back(theme::Contrast(pixel, ink), pixel);
    }
  if (pixels.empty()) return {1 - ink.r, 1 - ink.g, 1 - ink.b, 1};  // outside the screen
  auto usual = pixels.begin() + static_cast<std::ptrdiff_t>(pixels.size() / 2);
  std::ranges::nth_element(pixels, usual, {}, &std::pair<float, Color>::first);
  return usual->second;
}

}  // namespace

std::vector<std::string> FaintTexts(const Picture& screen) {
  std::vector<std::string> faint;
  ElementRow row;
  row.Refresh(World::Current().FindAll<Canvas>());
  for (const Sheet& sheet : row.sheets)
    for (int i = sheet.first; i < sheet.end; ++i) {
      const Element& element = row.elements[i];
      auto* text = element.sheet == sheet.number ? dynamic_cast<TextElement*>(element.graphic) : nullptr;
      if (!text || text->text->IsNullOrEmpty() || text->style->outlineWidth > 0 || element.alpha < 1) continue;
      Box box = BoxOf(element, sheet.pixelsPerUnit);
      if (IsHidden(row, element, box.middle, sheet.pixelsPerUnit)) continue;
      Color ground = GroundOf(screen, box, text->color);
      float contrast = theme::Contrast(text->color, ground);
      if (contrast >= Enough) continue;
      faint.push_back(Format("{0:F1} {1}, {2} units, {3} on {4}: {5}", contrast, element.object->Path(),
                             text->fontSize.value, HexOf(text->color), HexOf(ground), text->text->Replace("\n", " "))
                          .str());
    }
  return faint;
}

}  // namespace velden
