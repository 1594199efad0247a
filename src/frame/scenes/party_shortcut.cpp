#include "frame/scenes/party_shortcut.h"

#include "engine/objects/templates.h"
#include "frame/scenes/dont_destroy_object_manager.h"

namespace velden {

VELDEN_COMPONENT(PartyShortcutManager)

Ptr<PartyShortcutManager> PartyShortcutManager::Keep(const Array<String>& sceneNames) {
  Ptr<PartyShortcutManager> carrier = Find();
  if (!carrier) carrier = World::Current().Create<PartyShortcutManager>("PartyShortcut");
  DontDestroyObjectManager::Instance()->Set(carrier->gameObject(), sceneNames);
  return carrier;
}

Ptr<PartyShortcutManager> PartyShortcutManager::Find() {
  return DontDestroyObjectManager::Instance()->Get<PartyShortcutManager>();
}

void PartyShortcutManager::Discard() {
  if (auto carrier = Find()) carrier->gameObject().Destroy();
}

}  // namespace velden
