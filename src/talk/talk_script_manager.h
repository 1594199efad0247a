// Plays the story's scenes.
// TODO: load a talk script and play its tags, with its views, choices and backlog.
#pragma once
#include "frame/scenes/singleton.h"

namespace velden {

class TalkScriptManager : public SingletonSceneComponent<TalkScriptManager> {
 public:
  static void DestroyTalkScriptObject() { Instance()->gameObject().Destroy(); }
};

}  // namespace velden
