#include "engine/ui/input/plain.h"

namespace velden::plain {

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

Image* Box(GameObject& at, Color color) {
  at.transform.isRect = true;
  Image* box = at.Add<Image>();
  box->color = color;
  return box;
}

TextElement* Label(GameObject& at, std::string_view text, HorizontalAlign align) {
  at.transform.isRect = true;
  TextElement* label = at.Add<TextElement>();
  label->text = text;
  label->raycastTarget = false;
  label->style.value.horizontal = align;
  label->style.value.vertical = VerticalAlign::MIDDLE;
  return label;
}

std::string_view Caption(const GameObject& object) {
  std::string_view name = object.name.view();
  while (name.starts_with('_')) name.remove_prefix(1);
  return name;
}

}  // namespace velden::plain
