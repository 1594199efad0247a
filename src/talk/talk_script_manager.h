// Plays the story's scenes.
#pragma once
#include "frame/scenes/singleton.h"

namespace velden {

class TalkScriptManager : public SingletonSceneComponent<TalkScriptManager> {
 public:
  static void DestroyTalkScriptObject() { Instance()->gameObject().Destroy(); }
};

}  // namespace velden
