#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

namespace {
void CopyTransform(const Transform& from, Transform& to) {
  to.rotation = from.rotation;
  to.scale = from.scale;
  to.isRect = from.isRect;
  to.anchorMin = from.anchorMin;
  to.anchorMax = from.anchorMax;
  to.pivot = from.pivot;
  to.anchoredPosition = from.anchoredPosition;
  to.sizeDelta = from.sizeDelta;
  if (!from.isRect) to.SetPosition(from.Position());
}

// Called after all objects have been copied, because fields may refer to any of them.
void CopyFields(const GameObject& from, GameObject& to, const CopiedParts& parts) {
  std::size_t next = 0;
  for (auto& component : from.components()) {
    if (!FindComponentType(*component)) continue;
    Component& copy = *to.components()[next++];
    for (FieldBase *field = copy.fields, *original = component->fields; field;
         field = field->next, original = original->next)
      field->CopyFrom(*original, parts);
    copy.CopyState(*component);
  }
  for (int i = 0; i < from.ChildCount(); ++i) CopyFields(*from.Child(i), *to.Child(i), parts);
}
}  // namespace

GameObject* Templates::Copy(const GameObject& object, GameObject* parent) {
  GameObject* copy = NewAsleep(object.world(), object.name, parent);
  CopyObjects(object, *copy);
  CopyFields(object, *copy, CopiedParts(object, *copy));
  copy->Wake();
  return copy;
}

void Templates::CopyObjects(const GameObject& from, GameObject& to) {
  to.layer = from.layer;
  to.templateDepth = from.templateDepth;
  to.isStandIn = from.isStandIn;
  CopyTransform(from.transform, to.transform);
  to.SetActive(from.activeSelf());
  for (auto& component : from.components()) {
    const ComponentType* type = FindComponentType(*component);
    if (!type) {
      Log::Error(Format("{0}: a component that templates don't know can't be copied", from.name));
      continue;
    }
    auto copy = type->make();
    copy->SetEnabled(component->enabled());
    to.Adopt(std::move(copy));
  }
  for (int i = 0; i < from.ChildCount(); ++i) CopyObjects(*from.Child(i), *to.NewChild(from.Child(i)->name));
}

}  // namespace velden
