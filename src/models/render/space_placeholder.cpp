#include "models/render/space_placeholder.h"

#include "engine/objects/world.h"
#include "engine/space/model_asset.h"

namespace velden {

GameObject* CreatePlaceholder(const String& path, GameObject* parent) {
  Log::Error(Format("\"{0}\" is missing or broken", path));
  String name = path.Substring(path.LastIndexOf("/") + 1);
  GameObject* object = parent ? parent->NewChild(name) : World::Current().New(name);
  AddPlaceholderBox(*object);
  return object;
}

GameObject* CreateInSpace(const TemplateFile& file, GameObject* parent) {
  GameObject* object = Templates::Create(file, parent);
  if (!object->transform.isRect || (parent && parent->transform.isRect)) return object;
  object->SetActive(false);  // the templates' own stand-in, which only a canvas would show
  object->Destroy();
  return CreatePlaceholder(file.path, parent);
}

}  // namespace velden
