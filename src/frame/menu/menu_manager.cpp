#include "frame/menu/menu_manager.h"

#include "engine/objects/world.h"

namespace velden {

Ptr<MenuManager> MenuManager::Current() { return World::Current().FindOne<MenuManager>(); }

bool MenuManager::IsForEmblemPage() {
  auto page = Current();
  return page && page->IsDirectEmblemPage;
}

}  // namespace velden
