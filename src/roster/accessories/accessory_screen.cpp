#include "roster/accessories/accessory_screen.h"

#include "frame/resources/resource_loading.h"
#include "frame/scenes/party_shortcut.h"
#include "roster/accessories/screens/equipment_screen.h"
#include "roster/accessories/screens/menu_screen.h"

namespace velden {

VELDEN_COMPONENT(AccessoryController)

namespace {

template <class Screen>
Screen* CreateAccessoryScreen(GameObject& parent) {
  auto file = ResourceLoading::ResourceLoad<TemplateFile>(Screen::PREFAB);
  return Templates::Create<Screen>(file ? *file : TemplateFile{Screen::PREFAB, {}}, &parent);
}

}  // namespace

void AccessoryController::Init() {
  auto shortcut = PartyShortcutManager::Find();
  if (shortcut && shortcut->PartyInfo && shortcut->Type == PartyShortcutManager::ShortcutType::ACCESSORY_EQUIPMENT)
    CreateAccessoryScreen<AccessoryEquipmentController>(gameObject())
        ->Init({shortcut->PartyType, shortcut->PartySetNo, shortcut->TagOrder});
  else
    CreateAccessoryScreen<AccessoryMenuController>(gameObject())->Init();
}

}  // namespace velden
