#include "home/menu/menu_manager.h"

#include "frame/scenes/dont_destroy_object_manager.h"

namespace velden {

MenuManager& MenuManager::Keep() {
  auto* menu = World::Current().Create<MenuManager>("MenuManagerObj");
  DontDestroyObjectManager::Instance()->Set(menu->gameObject(), Array<String>{"Menu"});
  return *menu;
}

Ptr<MenuManager> MenuManager::Kept() {
  return DontDestroyObjectManager::CheckInstance() ? DontDestroyObjectManager::Instance()->Get<MenuManager>() : nullptr;
}

bool MenuManager::IsForEmblemPage() {
  auto kept = Kept();
  return kept && kept->IsDirectEmblemPage;
}

}  // namespace velden
