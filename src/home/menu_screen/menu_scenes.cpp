// The scenes "Menu", "OptionSetting" and "TermsOfService": each covers the screen, loads its templates and fades in.
#include "api/mission/game_mission_request.h"
#include "engine/objects/templates.h"
#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/resources/resource_loading.h"
#include "frame/scenes/fade.h"
#include "frame/screens/ui_camera.h"
#include "models/home_stage_scene.h"
#include "net/web_request_manager.h"
#include "state/home_stage.h"
#include "state/velden_manager.h"

namespace velden {

class MenuPageScene : public VeldenBaseController {
 public:
  void UpdateLoading() override {}  // Init ends it

 protected:
  // The templates are created once `tasks` have ended too, so that they find what these have fetched.
  void Load(const List<String>& paths, FadeInOut::FADE_TIME fadeTime, Tasks tasks = Tasks()) {
    GlobalMenuController::Instance()->Close();
    FadeInOut::Instance()->ForceOut(0, 0, 0);
    auto keep = [this](const Array<Ref<TemplateFile>>& files) { _prefabs = files; };
    tasks.Add(ResourceLoading::ParallelResourceLoad<TemplateFile>(this, paths, Guard(this, keep)));
    StartTask(WaitCoroutines(std::move(tasks), [this, fadeTime] { Init(fadeTime); }));
  }

 private:
  void Init(FadeInOut::FADE_TIME fadeTime) {
    for (auto& prefab : _prefabs)
      if (prefab) DrawWithUICamera(*Templates::Create(*prefab));
    FadeInOut::Instance()->FadeInStart(0, 0, 0, fadeTime);
    State = CONTROLLER_STATE::IDLE;
  }
  Array<Ref<TemplateFile>> _prefabs;
};

class MenuSceneController : public MenuPageScene {
 public:
  void Setup() override {
    HeaderController::Instance()->On();
    Tasks tasks(GenerateStageModel(), GetSerialCpListCoroutine());
    Load({"UI/Menu/Prefab/Menu"}, FadeInOut::FADE_TIME::ULTRA_SHORT, std::move(tasks));
  }
  void Kill() override { VeldenManager::state->StageObject = nullptr; }

 private:
  // After a failure, which the player has been shown, the menu goes by the campaigns that were last fetched.
  Task GetSerialCpListCoroutine() {
    co_await WebRequestManager::OrderExecute(this, {SerialCodeRequest::Codes()}).IgnoringResult();
  }
};
VELDEN_COMPONENT(MenuSceneController)

class OptionSettingSceneController : public MenuPageScene {
 public:
  void Setup() override {
    HeaderController::Instance()->Off();
    Load({"UI/Menu/Prefab/OptionSetting"}, FadeInOut::FADE_TIME::SUPER_SHORT);
  }
};
VELDEN_COMPONENT(OptionSettingSceneController)

class TermsOfServiceSceneController : public MenuPageScene {
 public:
  void Setup() override {
    HeaderController::Instance()->Off();
    Load({"UI/Party/Prefab/PartyBg", "UI/Menu/Prefab/CanvasTermsOfServiceTop"}, FadeInOut::FADE_TIME::SUPER_SHORT);
  }
};
VELDEN_COMPONENT(TermsOfServiceSceneController)

}  // namespace velden
