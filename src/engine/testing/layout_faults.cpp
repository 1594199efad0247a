#include "engine/testing/layout_faults.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/font.h"
#include "engine/draw/text_tags.h"
#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/elements.h"
#include "engine/ui/input/input_field.h"
#include "engine/ui/input/scroll_rect.h"
#include "engine/ui/input/selectable.h"
#include "engine/ui/may_overlap.h"
#include "engine/ui/text_element.h"

namespace velden {
namespace {

using Faults = std::vector<std::string>;

constexpr float Slack = 1.5f;  // in pixels or canvas units; nobody sees a smaller difference
constexpr float CanvasWidth = 1080;

// A level rectangle, in pixels from the screen's middle.
struct ScreenBox {
  float left, bottom, right, top;

  static ScreenBox Whole() {
    Vector2 half = Interface::ScreenSize() * 0.5f;
    return {-half.x, -half.y, half.x, half.y};
  }
  ScreenBox Cut(const ScreenBox& other) const {
    return {std::max(left, other.left), std::max(bottom, other.bottom), std::min(right, other.right),
            std::min(top, other.top)};
  }
  bool IsEmpty() const { return right - left <= Slack || top - bottom <= Slack; }
  bool Holds(const ScreenBox& inner) const {
    return inner.left >= left - Slack && inner.right <= right + Slack && inner.bottom >= bottom - Slack &&
           inner.top <= top + Slack;
  }
  Vector2 At(float x, float y) const { return {std::lerp(left, right, x), std::lerp(bottom, top, y)}; }
};

bool LiesIn(const GameObject* object, const GameObject* root) {
  while (object && object != root) object = object->parent();
  return object;
}

bool IsOverlapMeant(const Element& element) { return element.object->GetInParents<MayOverlap>(); }

bool TakesTouches(const Element& element) {
  return std::ranges::any_of(element.object->components(), [](const auto& component) {
    return component->enabled() &&
           (dynamic_cast<PointerDownHandler*>(component.get()) || dynamic_cast<PointerClickHandler*>(component.get()));
  });
}

bool IsSwitchedOn(const Element& control) {
  auto* selectable = control.object->Get<Selectable>();
  return selectable ? selectable->IsInteractable() : Interface::IsInteractable(*control.object);
}

const TextElement* ShownText(const Element& element) {
  auto* text = dynamic_cast<const TextElement*>(element.graphic);
  return text && text->color->a > 0 && !text->text->IsNullOrEmpty() ? text : nullptr;
}

void Note(Faults& faults, const GameObject& object, const String& what) {
  faults.push_back(Format("{0} {1}", object.Path(), what).str());
}

void CheckCharacters(const TextElement& text, Faults& faults) {
  if (text.text->IsNullOrEmpty()) return;
  std::string missing = Interface::TextFont().MissingCharacters(text.text->view());
  if (!missing.empty()) Note(faults, text.gameObject(), "has characters that no font has: " + missing);
}

// Finds the first number without separated thousands. Ignores years, decimals, 0012, codes with letters, and what the
// element's name or the text itself calls an id or a code.
std::string FindUnpartedNumber(const TextElement& text) {
  const String& name = text.gameObject().name;
  if (name.Contains("Id") || name.Contains("Code") || name.Contains("code")) return "";
  StyledText shown = text.style->hasTags ? ReadTags(text.text->view(), {}) : AsPlainText(text.text->view(), {});
  if (text.style->groupsDigits) GroupDigits(shown);
  const std::u32string& chars = shown.chars;
  auto at = [&](std::size_t i) { return i < chars.size() ? chars[i] : U' '; };
  auto isPartOfCode = [](char32_t c) { return c == '_' || c == '.' || (c < 128 && std::isalpha(static_cast<int>(c))); };
  for (std::size_t from = 0, to; from < chars.size(); from = to + 1) {
    to = std::min(chars.find_first_not_of(U"0123456789", from), chars.size());
    if (to - from < 4 || at(from) == '0' || isPartOfCode(at(from - 1)) || isPartOfCode(at(to))) continue;
    if (std::u32string_view(chars).substr(0, from).ends_with(U"コード: ")) continue;
    std::string number(chars.begin() + from, chars.begin() + to);
    bool isYear = number.size() == 4 && number >= "1900" && number < "2200";
    if (!isYear) return number;
  }
  return "";
}

void CheckSize(const TextElement& text, float smallest, Faults& faults) {
  float size = text.LargestSize();
  if (size < smallest) Note(faults, text.gameObject(), Format("is a text of {0:F0} units", size));
}

class LayoutChecker {
 public:
  LayoutChecker() {
    _onScreen.Refresh(World::Current().FindAll<Canvas>());
    _scales.resize(_onScreen.sheets.size());
    for (const Sheet& sheet : _onScreen.sheets) {
      _scales[sheet.number] = sheet.pixelsPerUnit;
      const Camera* camera = sheet.canvas->Root().worldCamera.get();
      if (camera && camera->targetTexture) continue;  // not on the screen
      for (int i = sheet.first; i < sheet.end; ++i)
        if (_onScreen.elements[i].sheet == sheet.number) _drawn.push_back(&_onScreen.elements[i]);
    }
  }

  // The root itself isn't checked: whoever uses the template places it.
  void CheckTemplate(const GameObject& root, Faults& faults) const {
    for (const Element* element : _drawn)
      if (LiesIn(element->object->parent(), &root) && TakesTouches(*element))
        CheckOnScreen(*element, Seen(*element), faults);
  }

  void CheckScreen(Faults& faults) {
    std::vector<const Element*> controls;
    for (std::size_t i = FindWindow(); i < _drawn.size(); ++i) {
      const Element& element = *_drawn[i];
      if (element.alpha <= 0) continue;
      if (element.object->isStandIn) Note(faults, *element.object, "is a stand-in: no template lays it out");
      if (const TextElement* text = ShownText(element)) CheckText(element, *text, faults);
      if (element.object->Get<ScrollRect>() && BoxOf(element, element.OwnArea()).IsEmpty())
        Note(faults, *element.object, "is a scroll view without room");
      if (TakesTouches(element) && !Seen(element).IsEmpty()) controls.push_back(&element);
    }
    for (std::size_t i = 0; i < controls.size(); ++i) {
      if (!CheckOnScreen(*controls[i], Seen(*controls[i]), faults)) continue;
      CheckReached(*controls[i], faults);
      for (std::size_t behind = 0; behind < i; ++behind) CheckApart(*controls[i], *controls[behind], faults);
    }
  }

 private:
  ScreenBox BoxOf(const Element& element, const Area& area) const {
    ScreenBox box{INFINITY, INFINITY, -INFINITY, -INFINITY};
    for (float x : {area.x, area.x + area.width})
      for (float y : {area.y, area.y + area.height}) {
        Vector2 corner = element.toCanvas * Vector2{x, y} * _scales[element.sheet];
        box = {std::min(box.left, corner.x), std::min(box.bottom, corner.y), std::max(box.right, corner.x),
               std::max(box.top, corner.y)};
      }
    return box;
  }

  // What the masks above the element leave of this area.
  ScreenBox Seen(const Element& element, const Area& area) const {
    ScreenBox box = BoxOf(element, area);
    for (int at = element.parent; at >= 0 && _onScreen.elements[at].sheet == element.sheet;
         at = _onScreen.elements[at].parent)
      if (const Element& outer = _onScreen.elements[at]; outer.kinds & (MASK_KIND | RECT_MASK_KIND))
        box = box.Cut(BoxOf(outer, outer.OwnArea()));
    return box;
  }
  ScreenBox Seen(const Element& element) const { return Seen(element, element.OwnArea()); }

  bool FillsScreen(const Element& element) const { return Seen(element).Holds(ScreenBox::Whole()); }

  const Element& CanvasOf(const Element& element) const {
    const Element* at = &element;
    while (!(at->kinds & CANVAS_KIND)) at = &_onScreen.elements[at->parent];
    return *at;
  }

  // Finds where in `_drawn` the topmost window begins. If a cover dims the screen, the window begins there; if it is
  // clear, with the cover's canvas. A cover whose canvas has nothing to read or touch, such as the touch blocker, is
  // ignored.
  std::size_t FindWindow() {
    for (std::size_t i = _drawn.size(); i--;) {
      Element& cover = *_drawn[i];
      if (!cover.graphic || !cover.graphic->raycastTarget || !cover.blocksRaycasts || !FillsScreen(cover)) continue;
      const Element& canvas = CanvasOf(cover);
      auto isContent = [](const Element& each) { return each.alpha > 0 && (ShownText(each) || TakesTouches(each)); };
      if (std::none_of(&canvas, std::as_const(_onScreen).elements.data() + canvas.end, isContent)) {
        cover.blocksRaycasts = false;
        continue;
      }
      bool dims = cover.alpha * cover.graphic->color->a >= 0.3f;
      return dims ? i : std::ranges::find(_drawn, &canvas) - _drawn.begin();
    }
    return 0;
  }

  bool CheckOnScreen(const Element& element, const ScreenBox& seen, Faults& faults) const {
    if (seen.IsEmpty() || ScreenBox::Whole().Holds(seen) || seen.Holds(ScreenBox::Whole())) return true;
    if (!IsOverlapMeant(element)) Note(faults, *element.object, "reaches beyond the screen");
    return false;
  }

  void CheckText(const Element& element, const TextElement& text, Faults& faults) const {
    TextStyle style = text.style;
    style.size = text.fontSize;
    Area room = element.OwnArea();
    TextLayout layout(Interface::TextFont(), text.text->view(), style, room);
    // The font's air above and below the characters may lie outside.
    Area ink = layout.TextArea();
    float air = layout.FontSize() * 0.25f;
    ink = {ink.x, ink.y + air, ink.width, ink.height - 2 * air};
    ScreenBox seen = Seen(element, ink);
    if (seen.IsEmpty()) return;
    CheckCharacters(text, faults);
    CheckReadability(element, text, layout, faults);
    bool fits = !layout.IsTruncated() && ink.width <= room.width + Slack && ink.height <= room.height + Slack;
    auto* field = element.object->GetInParents<InputField>();
    if (field && field->textComponent.get() == &text && field->lineType == InputLineType::SINGLE_LINE)
      return;  // scrolls
    if (fits)
      CheckOnScreen(element, seen, faults);
    else if (!IsOverlapMeant(element))
      Note(faults, *element.object,
           Format("doesn't fit into {0:F0} x {1:F0}: \"{2}\"", room.width, room.height, text.text.value));
  }

  // Long texts may shrink, and so may those in a small preview of something.
  void CheckReadability(const Element& element, const TextElement& text, const TextLayout& layout,
                        Faults& faults) const {
    constexpr float SmallestShown = 20;
    Vector2 screen = Interface::ScreenSize();
    if (screen.x > screen.y) return;  // a developers' tool
    if (std::string number = FindUnpartedNumber(text); !number.empty() && !element.object->GetInParents<InputField>())
      Note(faults, *element.object, Format("shows {0} without commas: \"{1}\"", number, text.text.value));
    CheckSize(text, SmallestText, faults);
    float scale =
        std::hypot(element.toCanvas.xy, element.toCanvas.yy) * _scales[element.sheet] * CanvasWidth / screen.x;
    if (float size = layout.FontSize() * scale; size < SmallestShown - 0.5f)
      Note(faults, *element.object, Format("has shrunk to {0:F0} units: \"{1}\"", size, text.text.value));
  }

  void CheckReached(const Element& control, Faults& faults) const {
    if (!IsSwitchedOn(control) || IsOverlapMeant(control)) return;
    ScreenBox seen = Seen(control).Cut(ScreenBox::Whole());
    for (float x : {0.5f, 0.15f, 0.85f})
      for (float y : {0.5f, 0.15f, 0.85f})
        if (const Element* hit = _onScreen.HitTest(seen.At(x, y)))
          if (LiesIn(hit->object, control.object) || IsOverlapMeant(*hit)) return;
    const Element* hit = _onScreen.HitTest(seen.At(0.5f, 0.5f));
    Note(faults, *control.object, "is reached by no touch; it meets " + (hit ? hit->object->Path() : "nothing"));
  }

  // A control inside another is allowed, and so is one on a control that fills the screen.
  void CheckApart(const Element& front, const Element& behind, Faults& faults) const {
    if (LiesIn(front.object, behind.object) || FillsScreen(behind)) return;
    if (IsOverlapMeant(front) || IsOverlapMeant(behind) || Seen(front).Cut(Seen(behind)).IsEmpty()) return;
    Note(faults, *front.object, "overlaps " + behind.object->Path());
  }

  ScreenElements _onScreen;
  std::vector<Element*> _drawn;  // back to front
  std::vector<float> _scales;    // pixels per unit, for each sheet number
};

}  // namespace

Faults TemplateFaults(const GameObject& root, float smallestText) {
  Faults faults;
  for (const std::string& path : Templates::StandInPaths(root))
    faults.push_back(path + " is a stand-in: no template lays it out");
  for (const TextElement* text : root.GetInChildren<TextElement>(/*inactiveToo=*/true)) {
    CheckCharacters(*text, faults);
    CheckSize(*text, smallestText, faults);
  }
  LayoutChecker().CheckTemplate(root, faults);
  return faults;
}

Faults ScreenFaults() {
  Faults faults;
  LayoutChecker().CheckScreen(faults);
  return faults;
}

bool TellsOfMissingContent(std::string_view logged) {
  constexpr const char* Words[] = {"there is no sprite", "there is no such asset", "there is no template",
                                   "メッセージが存在しません"};
  return std::ranges::any_of(Words, [&](const char* words) { return logged.find(words) != logged.npos; });
}

}  // namespace velden
