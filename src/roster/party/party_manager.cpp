#include "roster/party/party_manager.h"

#include "api/party/party.h"
#include "engine/objects/templates.h"
#include "frame/scenes/dont_destroy_object_manager.h"

namespace velden {

VELDEN_COMPONENT(PartyManager)

PartyManager::PartyManager() : partyInfo(New<CommonPartyTag>()) {}

Ptr<PartyManager> PartyManager::Find() { return DontDestroyObjectManager::Instance()->Get<PartyManager>(); }

PartyManager& PartyManager::FindOrCreate() {
  auto kept = DontDestroyObjectManager::Instance();
  Ptr<PartyManager> manager = Find();
  if (!manager) manager = kept->gameObject().NewChild("PartyManager")->Add<PartyManager>();
  kept->Set(manager->gameObject(), Array<String>::OfLength(0));
  return *manager;
}

}  // namespace velden
