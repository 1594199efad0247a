// The scenes "Menu", "OptionSetting" and "TermsOfService".
#include "api/mission/game_mission_request.h"
#include "frame/scenes/covered_scene.h"
#include "models/home_stage_scene.h"
#include "net/web_request_manager.h"

namespace velden {

class MenuScene : public CoveredScene {
 public:
  MenuScene() : CoveredScene({.header = true, .fadeTime = FadeInOut_FADE_TIME::ULTRA_SHORT}) {}

 private:
  Task Load() override {
    co_await Together(Tasks(LoadHomeStage(), FetchSerialCodes()));
    co_await CreateScreens({"UI/Menu/Prefab/Menu"});
  }
  // After a failure, which the player has seen, the menu uses the campaigns fetched last.
  Task FetchSerialCodes() { co_await WebRequestManager::RunInOrder({SerialCodeRequest::Codes()}).IgnoringResult(); }
};
VELDEN_COMPONENT(MenuScene, "MenuSceneController")

class OptionsScene : public CoveredScene {
 public:
  OptionsScene() : CoveredScene({}) {}

 private:
  Task Load() override { return CreateScreens({"UI/Menu/Prefab/OptionSetting"}); }
};
VELDEN_COMPONENT(OptionsScene, "OptionSettingSceneController")

class TermsOfServiceScene : public CoveredScene {
 public:
  TermsOfServiceScene() : CoveredScene({}) {}

 private:
  Task Load() override { return CreateScreens({"UI/Party/Prefab/PartyBg", "UI/Menu/Prefab/CanvasTermsOfServiceTop"}); }
};
VELDEN_COMPONENT(TermsOfServiceScene, "TermsOfServiceSceneController")

}  // namespace velden
