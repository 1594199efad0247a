#include "engine/ui/input/plain.h"

#include "engine/assets/shipped.h"
#include "engine/objects/templates.h"

namespace velden::plain {

namespace {
// Fetches its picture when it is first seen: where nothing is drawn, no file is read.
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
  void CopyState(const Component& same) override {
    Image::CopyState(same);
    picture = static_cast<const PlainImage&>(same).picture;
  }
};
VELDEN_COMPONENT(PlainImage)
}  // namespace

bool IsLaidOut(const GameObject& home) {
  if (home.Get<Graphic>()) return true;
  for (auto& child : home.children())
    if (IsLaidOut(*child)) return true;
  return false;
}

GameObject& Part(GameObject& home, const char* name) {
  GameObject& part = *home.NewChild(name);
  part.transform.Stretch();
  return part;
}

Image* Box(GameObject& at, const Look& look) {
  at.transform.isRect = true;
  auto* box = at.Add<PlainImage>();
  box->picture = look.picture;
  box->color = look.color;
  return box;
}

TextElement* Label(GameObject& at, std::string_view text, HorizontalAlign align) {
  TextElement* label = Writing(at, text, theme::Cream);
  TextStyle& style = label->style.value;
  style.horizontal = align;
  style.outlineWidth = 3;
  style.outlineColor = Rgba::Of(theme::Night.r, theme::Night.g, theme::Night.b);
  return label;
}

TextElement* Writing(GameObject& at, std::string_view text, Color ink) {
  at.transform.isRect = true;
  TextElement* writing = at.Add<TextElement>();
  writing->text = text;
  writing->color = ink;
  writing->raycastTarget = false;
  writing->style.value.horizontal = HorizontalAlign::LEFT;
  writing->style.value.vertical = VerticalAlign::MIDDLE;
  return writing;
}

std::string_view Caption(const GameObject& object) {
  std::string_view name = object.name.view();
  while (name.starts_with('_')) name.remove_prefix(1);
  return name;
}

}  // namespace velden::plain
