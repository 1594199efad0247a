#include "engine/testing/faint_texts.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/draw/picture.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/elements.h"
#include "engine/ui/input/selectable.h"
#include "engine/ui/text_element.h"
#include "engine/ui/theme.h"

namespace velden {
namespace {

constexpr float SameColorDistance = 0.15f;  // closer colors count as the same, because strokes have soft edges

float EnoughContrast(const TextElement& text) { return text.LargestSize() < 64 ? 4 : 3; }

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
  const Affine& toCanvas = element.toCanvas;
  return {Vector2{toCanvas.dx + (area.x + area.width / 2) * toCanvas.xx,
                  toCanvas.dy + (area.y + area.height / 2) * toCanvas.yy} *
              pixelsPerUnit,
          Vector2{area.width * toCanvas.xx, area.height * toCanvas.yy} * pixelsPerUnit};
}

// Hidden by something in front, or cut off by a mask.
bool IsHidden(const ScreenElements& onScreen, const Element& text, Vector2 middle, float pixelsPerUnit) {
  for (int i = text.parent; i >= 0; i = onScreen.elements[i].parent)
    if (onScreen.elements[i].kinds & (MASK_KIND | RECT_MASK_KIND) &&
        !BoxOf(onScreen.elements[i], pixelsPerUnit).Holds(middle))
      return true;
  const Element* front = onScreen.HitTest(middle);
  if (!front || (front->sheet == text.sheet && front < &text)) return false;
  for (const GameObject* object = text.object; object; object = object->parent())
    if (object == front->object) return false;
  return true;
}

struct Suspect {
  TextElement* text;
  Box box;
};

Color ColorAt(const Picture& picture, int x, int y) {
  const std::uint8_t* part = picture.At(x, y);
  return {part[0] / 255.0f, part[1] / 255.0f, part[2] / 255.0f, 1};
}

Color Blended(const Color& ink, const Color& ground) {
  return {std::lerp(ground.r, ink.r, ink.a), std::lerp(ground.g, ink.g, ink.a), std::lerp(ground.b, ink.b, ink.a), 1};
}

float Distance(const Color& one, const Color& other) {
  return std::hypot(one.r - other.r, one.g - other.g, one.b - other.b);
}

Color Opposite(const Color& color) { return {1 - color.r, 1 - color.g, 1 - color.b, color.a}; }

struct Strokes {
  float contrast;
  Color ink, ground;
};

// Finds the stroke with the median contrast among the text's pixels; nothing if the text isn't visible. `hidden` is the
// same screen without texts, and `opposite` has texts in the opposite colors. They show which pixels are covered by
// something over the text, such as a touch's sparkle. Those are ignored.
std::optional<Strokes> UsualStrokes(const Picture& screen, const Picture& hidden, const Picture& opposite,
                                    const Suspect& suspect) {
  std::vector<Strokes> pixels;
  auto [middle, size] = suspect.box;
  const Color& state = suspect.text->stateColor;
  Color color = suspect.text->color * state, other = Opposite(suspect.text->color) * state;
  int left = static_cast<int>(screen.width / 2.0f + middle.x - size.x / 2);
  int top = static_cast<int>(screen.height / 2.0f - middle.y - size.y / 2);
  std::size_t written = 0;
  for (int y = std::max(top, 0); y < std::min(top + static_cast<int>(size.y), screen.height); ++y)
    for (int x = std::max(left, 0); x < std::min(left + static_cast<int>(size.x), screen.width); ++x) {
      if (std::equal(screen.At(x, y), screen.At(x, y) + 3, hidden.At(x, y))) continue;
      ++written;
      Color ground = ColorAt(hidden, x, y), ink = Blended(color, ground);
      float away = Distance(ColorAt(screen, x, y), ink);
      bool isBare = Distance(ColorAt(opposite, x, y), Blended(other, ground)) < SameColorDistance;
      if (isBare && away < SameColorDistance && away < Distance(ColorAt(screen, x, y), ground))
        pixels.push_back({theme::Contrast(ink, ground), ink, ground});
    }
  if (pixels.size() * 5 <= written) return {};  // the text is behind another one
  auto usual = pixels.begin() + static_cast<std::ptrdiff_t>(pixels.size() / 2);
  std::ranges::nth_element(pixels, usual, {}, &Strokes::contrast);
  return *usual;
}

// Finds visible texts without an outline that aren't fading, and aren't on a disabled control.
std::vector<Suspect> PlainTexts() {
  std::vector<Suspect> texts;
  ScreenElements onScreen;
  onScreen.Refresh(World::Current().FindAll<Canvas>());
  for (const Sheet& sheet : onScreen.sheets)
    for (int i = sheet.first; i < sheet.end; ++i) {
      const Element& element = onScreen.elements[i];
      auto* text = element.sheet == sheet.number ? dynamic_cast<TextElement*>(element.graphic) : nullptr;
      if (!text || text->text->IsNullOrEmpty() || text->style->outlineWidth > 0 || element.alpha < 1) continue;
      auto* control = element.object->GetInParents<Selectable>();
      if (control && !control->IsInteractable()) continue;
      Box box = BoxOf(element, sheet.pixelsPerUnit);
      if (!IsHidden(onScreen, element, box.middle, sheet.pixelsPerUnit)) texts.push_back({text, box});
    }
  return texts;
}

}  // namespace

std::vector<std::string> FaintTexts(const Picture& screen, const Func<Picture>& draw) {
  std::vector<Suspect> texts = PlainTexts();
  std::vector<float> opacities;
  for (auto& [text, box] : texts) opacities.push_back(std::exchange(text->stateColor.a, 0));
  Picture hidden = draw();
  for (std::size_t i = 0; i < texts.size(); ++i) texts[i].text->stateColor.a = opacities[i];
  std::vector<Color> colors;
  for (auto& [text, box] : texts) {
    colors.push_back(text->color);
    text->color = Opposite(text->color);
  }
  Picture opposite = draw();
  for (std::size_t i = 0; i < texts.size(); ++i) texts[i].text->color = colors[i];

  std::vector<std::string> faint;
  for (const Suspect& suspect : texts)
    if (auto strokes = UsualStrokes(screen, hidden, opposite, suspect);
        strokes && strokes->contrast < EnoughContrast(*suspect.text))
      faint.push_back(Format("{0} is faint, {1} on {2} ({3:F1}): \"{4}\"", suspect.text->gameObject().Path(),
                             HexOf(strokes->ink), HexOf(strokes->ground), strokes->contrast, suspect.text->text.value)
                          .str());
  return faint;
}

}  // namespace velden
