// For tests: a stage on which sounds outlive the scenes. Every scene that is asked for exists, and is empty.
#pragma once
#include "basics/kept_objects.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"
#include "sound/audio.h"

namespace velden {

class SoundStage : public Stage {
 public:
  // `addLasting` makes whatever else outlives the scenes.
  explicit SoundStage(const char* scene = "Home", int width = 1080, int height = 1920, void (*addLasting)() = nullptr)
      : Stage(width, height) {
    world.scenePath = [](const String& name) { return "scenes/" + name; };
    world.buildScene = nullptr;
    canvas->KeepAcrossScenes();
    KeptObjects::Instance()->gameObject().KeepAcrossScenes();
    if (addLasting) addLasting();
    world.LoadScene(scene);
    Step();
  }

  String Scene() const { return world.activeScene().name; }
  std::vector<std::string> TakeSounds() {  // those asked for since the last time
    std::vector<std::string> sounds;
    for (const String& sound : Audio::RequestedSounds()) sounds.push_back(sound.str());
    Audio::RequestedSounds().Clear();
    return sounds;
  }

  TemporaryHome home;
};

}  // namespace velden
