#include "roster/accessories/accessory_entrance.h"

#include "roster/accessories/screens/equipment_screen.h"
#include "roster/accessories/screens/menu_screen.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(AccessoryEntrance, "AccessoryController")

namespace {

template <class Screen>
Screen* CreateAccessoryScreen(GameObject& parent) {
  auto file = ResourceLoading::LoadNow<TemplateFile>(Screen::PREFAB);
  return Templates::Create<Screen>(file ? *file : TemplateFile{Screen::PREFAB, {}}, &parent);
}

}  // namespace

void AccessoryEntrance::Init(const std::optional<EditorPlace>& tag) {
  if (tag)
    CreateAccessoryScreen<AccessoryEquipmentScreen>(gameObject())->Init(tag->place);
  else
    CreateAccessoryScreen<AccessoryMenuScreen>(gameObject())->Init();
}

}  // namespace velden
