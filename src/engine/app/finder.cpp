#include "engine/app/finder.h"

#include "engine/ui/canvas.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/ui/pointer.h"
#include "engine/ui/text_element.h"

namespace velden {
namespace {

// What was made from a bundle's template is called "FOLDER: NAME".
bool IsNamed(const GameObject& object, std::string_view name) {
  std::string_view own = object.name.view();
  return own == name || (own.ends_with(name) && own.substr(0, own.size() - name.size()).ends_with(": "));
}

// The path's last name is the object's own. The others are names of objects above it, in this order, perhaps with more
// objects between them.
bool HasPath(const GameObject& object, std::string_view path) {
  std::size_t slash = path.rfind('/');
  if (!IsNamed(object, path.substr(slash == path.npos ? 0 : slash + 1))) return false;
  if (slash == path.npos) return true;
  for (const GameObject* above = object.parent(); above; above = above->parent())
    if (HasPath(*above, path.substr(0, slash))) return true;
  return false;
}

bool IsWithin(const GameObject* object, const GameObject& root) {
  while (object && object != &root) object = object->parent();
  return object;
}

// The object that would handle a touch on this one.
const GameObject* TouchListenerOf(const GameObject* object) {
  for (; object; object = object->parent())
    if (object->Get<PointerDownHandler>() || object->Get<PointerClickHandler>() || object->Get<DragHandler>()) break;
  return object;
}

template <class Match>
void CollectActive(GameObject& object, const Match& match, std::vector<GameObject*>& found) {
  if (!object.activeInHierarchy()) return;
  if (match(object)) found.push_back(&object);
  for (auto& child : object.children()) CollectActive(*child, match, found);
}

}  // namespace

std::vector<GameObject*> FindShown(const World& world, const String& name) {
  std::vector<GameObject*> found;
  auto collect = [&](const auto& match) {
    for (auto& root : world.roots()) CollectActive(*root, match, found);
  };
  collect([&](const GameObject& object) { return HasPath(object, name.view()); });
  if (found.empty())
    collect([&](const GameObject& object) {
      auto* text = object.Get<TextElement>();
      return text && text->enabled() && text->text.value == name;
    });
  return found;
}

String WhyNoTouch(const GameObject& object) {
  if (!InputDispatcher::IsEnabled()) return "all touches are switched off";
  if (!object.activeInHierarchy()) return "it is switched off";
  Graphic* hit = Interface::HitTest(Interface::ToScreen(object.transform, object.transform.LocalRect().Center()));
  if (!hit) return "a touch there meets nothing";
  // A text upon a button is touched by touching the button.
  const GameObject& front = hit->gameObject();
  bool isPartOfFront = IsWithin(&object, front) && TouchListenerOf(&object) == TouchListenerOf(&front);
  return IsWithin(&front, object) || isPartOfFront ? nullptr : "it is covered by " + front.Path();
}

}  // namespace velden
