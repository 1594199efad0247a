// For tests: a stage with what outlives the scenes. Every scene that is asked for exists, and is empty.
#pragma once
#include "basics/dont_destroy_object_manager.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"
#include "frame/input/input_locks.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/fade.h"
#include "frame/screens/open_list.h"
#include "sound/audio.h"

namespace velden {

class GameStage : public Stage {
 public:
  explicit GameStage(const char* scene = "Home", int width = 1080, int height = 1920) : Stage(width, height) {
    world.scenePath = [](const String& name) { return "scenes/" + name; };
    world.buildScene = nullptr;
    for (GameObject* object :
         {canvas, &FadeInOut::Instance()->gameObject(), &EventSystemManager::Instance()->gameObject(),
          &DontDestroyObjectManager::Instance()->gameObject(), Templates::Create("UI/Loading/Prefab/LoadingDisp"),
          Templates::Create("UI/Common/Prefab/TouchInvalidCanvas")})
      object->KeepAcrossScenes();
    TouchInvalidController::TouchInvalid() = world.roots().back().get();
    OpenList::Instance();  // hears the back key
    world.LoadScene(scene);
    Step();
  }

  String Scene() const { return world.activeScene().name; }
  std::vector<std::string> TakeSounds() {  // those asked for since the last time
    std::vector<std::string> sounds;
    for (const String& sound : AudioCommonSystem::Asked()) sounds.push_back(sound.str());
    AudioCommonSystem::Asked().Clear();
    return sounds;
  }

  TemporaryHome home;
};

}  // namespace velden
