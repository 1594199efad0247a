#include "home/missions/mission_manager.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "frame/scenes/dont_destroy_object_manager.h"

namespace velden {

VELDEN_COMPONENT(GameMissionManager)

void GameMissionManager::OpenNextOn(const String& limitedId) {
  auto kept = DontDestroyObjectManager::Instance();
  Ptr<GameMissionManager> missions = kept->Get<GameMissionManager>();
  if (!missions) missions = World::Current().Create<GameMissionManager>("GameMission");
  kept->Set(missions->gameObject(), Array<String>{"GameMission"});
  missions->DefaultMissionType = EnumGameMissionType::LIMITED;
  missions->DefaultLimitedId = limitedId;
}

}  // namespace velden
