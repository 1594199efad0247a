#include "engine/ui/input/plain.h"

#include "engine/assets/shipped.h"
#include "engine/objects/templates.h"

namespace velden::plain {

namespace {
// Loads its picture when it is first drawn, so that no file is read if nothing is drawn.
class PlainImage : public Image {
 public:
  const char* picture = nullptr;
  void Draw(const Brush& brush) override {
    if (const char* name = std::exchange(picture, nullptr); name && !sprite) {
      sprite = Shipped::GetSprite(String("UI/Common/Atlas/") + name);
      bool isSliced = sprite->border.left > 0;
      type = isSliced ? ImageType::SLICED : ImageType::SIMPLE;
      preserveAspect = !isSliced;
    }
    Image::Draw(brush);
  }
  void CopyState(const Component& original) override {
    Image::CopyState(original);
    picture = static_cast<const PlainImage&>(original).picture;
  }
};
VELDEN_COMPONENT(PlainImage)
}  // namespace

bool IsLaidOut(const GameObject& control) {
  if (control.Get<Graphic>()) return true;
  for (auto& child : control.children())
    if (IsLaidOut(*child)) return true;
  return false;
}

GameObject& AddPart(GameObject& parent, const char* name) {
  GameObject& part = *parent.NewChild(name);
  part.transform.Stretch();
  return part;
}

Image* AddBox(GameObject& at, const Look& look) {
  at.transform.isRect = true;
  auto* box = at.Add<PlainImage>();
  box->picture = look.picture;
  box->color = look.color;
  return box;
}

TextElement* AddLabel(GameObject& at, std::string_view text, HorizontalAlign align) {
  TextElement* label = AddText(at, text, theme::Cream);
  TextStyle& style = label->style.value;
  style.horizontal = align;
  style.outlineWidth = 3;
  style.outlineColor = Rgba::Of(theme::Night.r, theme::Night.g, theme::Night.b);
  return label;
}

TextElement* AddText(GameObject& at, std::string_view text, Color ink) {
  at.transform.isRect = true;
  TextElement* writing = at.Add<TextElement>();
  writing->text = text;
  writing->color = ink;
  writing->raycastTarget = false;
  writing->style.value.horizontal = HorizontalAlign::LEFT;
  writing->style.value.vertical = VerticalAlign::MIDDLE;
  return writing;
}

std::string_view CaptionOf(const GameObject& object) {
  std::string_view name = object.name.view();
  while (name.starts_with('_')) name.remove_prefix(1);
  return name;
}

}  // namespace velden::plain
