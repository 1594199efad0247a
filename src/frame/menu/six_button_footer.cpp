#include "frame/menu/six_button_footer.h"

#include "basics/scene_names.h"
#include "engine/objects/templates.h"
#include "frame/screens/ui_camera.h"

namespace velden {

VELDEN_COMPONENT(FooterController)

namespace {
constinit Global<Ptr<FooterController>> sixButtonFooter;
}

Ptr<FooterController> FooterController::Instance() { return *sixButtonFooter; }

void FooterController::SetInstance(Ptr<FooterController> original) {
  GameObject& copy = *Templates::Copy(original->gameObject(), nullptr);
  copy.name = "FooterCanvas";
  copy.KeepAcrossScenes();
  DrawWithUICamera(copy);
  *sixButtonFooter = copy.Get<FooterController>();
}

void FooterController::FirstFrame() {
  if (_buttons.empty()) Hide();
}

void FooterController::Hide() {
  if (_buttons.empty()) BindButtons();
  Off();
}

void FooterController::BindButtons() {
  constexpr std::pair<const char*, const char*> Scenes[] = {
      {"BtnFooterHome", SceneName::Home},       {"BtnFooterTag", SceneName::Party},
      {"BtnFooterBuildup", SceneName::Buildup}, {"BtnFooterGacha", SceneName::Gacha},
      {"BtnFooterShop", SceneName::Shop},       {"BtnFooterOther", SceneName::OptionSetting}};
  for (auto [name, scene] : Scenes) {
    _buttons.push_back(_safeAreaPanelObj->Find(name)->Get<FooterButtonController>());
    _buttons.back()->Setup(scene);
  }
  _sceneChange = {World::Current().onActiveSceneChanged, [this](const Scene&, const Scene& now) {
                    DisableButtonOf(now.name);
                    AdjustResidentCanvas(gameObject(), RENDER_ORDER);
                  }};
}

void FooterController::DisableButtonOf(const String& sceneName) {
  for (auto& button : _buttons) button->SetPressable(button->SceneName() != sceneName);
}

}  // namespace velden
