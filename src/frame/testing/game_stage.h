// For tests: a stage with all that outlives the scenes.
#pragma once
#include "frame/input/input_locks.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/fade.h"
#include "frame/screens/open_list.h"
#include "sound/testing/sound_stage.h"

namespace velden {

class GameStage : public SoundStage {
 public:
  explicit GameStage(const char* scene = "Home", int width = 1080, int height = 1920)
      : SoundStage(scene, width, height, AddLasting) {}

 private:
  static void AddLasting() {
    for (GameObject* object :
         {&FadeInOut::Instance()->gameObject(), &LastingInputLocks::Instance()->gameObject(),
          Templates::Create("UI/Loading/Prefab/LoadingDisp"), Templates::Create("UI/Common/Prefab/TouchInvalidCanvas")})
      object->KeepAcrossScenes();
    TouchCover::SetCover(World::Current().roots().back().get());
    OpenList::Instance();  // hears the back key
  }
};

}  // namespace velden
