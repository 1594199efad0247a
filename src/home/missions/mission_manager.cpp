#include "home/missions/mission_manager.h"

#include "basics/dont_destroy_object_manager.h"
#include "basics/scene_names.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(GameMissionManager)

Ptr<GameMissionManager> GameMissionManager::Keep() {
  auto kept = DontDestroyObjectManager::Instance();
  Ptr<GameMissionManager> manager = kept->Get<GameMissionManager>();
  if (!manager) manager = World::Current().Create<GameMissionManager>("GameMission");
  kept->Set(manager->gameObject(), Array<String>{SceneName::GameMission});
  return manager;
}

}  // namespace velden
