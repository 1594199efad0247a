// A scene that shows one screen in front of the home's stage, between header and footer. Its `Load` fetches what the
// screen shows, and creates it with CreateScreen.
#pragma once
#include "engine/objects/templates.h"
#include "frame/scenes/covered_scene.h"
#include "frame/screens/ui_camera.h"

namespace velden {

Task LoadHomeStage();  // the one that home's schedule names; it becomes `state->home->stageObject`

class HomeStageScene : public CoveredScene {
 public:
  HomeStageScene() : CoveredScene({.header = true, .fadeTime = FadeInOut_FADE_TIME::ULTRA_SHORT}) {}

 protected:
  // Loads the stage and the screen's template side by side.
  template <class Screen>
  TaskOf<Screen*> CreateScreen(String path) {
    Ref<TemplateFile> file = co_await LoadWithStage(path);
    auto* screen = Templates::Create<Screen>(*file);
    UseUICamera(screen->gameObject());
    co_return screen;
  }

 private:
  TaskOf<Ref<TemplateFile>> LoadWithStage(String path);
};

}  // namespace velden
