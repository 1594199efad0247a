#include "frame/menu/six_button_footer.h"

#include "basics/scene_names.h"
#include "engine/objects/templates.h"
#include "frame/screens/ui_camera.h"

namespace velden {

VELDEN_COMPONENT(SixButtonFooter, "FooterController")

namespace {
constinit Global<Ptr<SixButtonFooter>> sixButtonFooter;
}

Ptr<SixButtonFooter> SixButtonFooter::Instance() { return *sixButtonFooter; }

void SixButtonFooter::SetInstance(Ptr<SixButtonFooter> original) {
  GameObject& copy = *Templates::Copy(original->gameObject(), nullptr);
  copy.name = "FooterCanvas";
  copy.KeepAcrossScenes();
  UseUICamera(copy);
  *sixButtonFooter = copy.Get<SixButtonFooter>();
}

void SixButtonFooter::FirstFrame() {
  if (_buttons.empty()) Hide();
}

void SixButtonFooter::Hide() {
  if (_buttons.empty()) BindButtons();
  SwitchOff();
}

void SixButtonFooter::BindButtons() {
  constexpr std::pair<const char*, const char*> Scenes[] = {
      {"BtnFooterHome", SceneName::Home},       {"BtnFooterTag", SceneName::Party},
      {"BtnFooterBuildup", SceneName::Buildup}, {"BtnFooterGacha", SceneName::Gacha},
      {"BtnFooterShop", SceneName::Shop},       {"BtnFooterOther", SceneName::OptionSetting}};
  for (auto [name, scene] : Scenes) {
    _buttons.push_back(_safeAreaPanel->Find(name)->Get<FooterMenuButton>());
    _buttons.back()->Setup(scene);
  }
  _onSceneChange = {World::Current().onActiveSceneChanged, [this](const Scene&, const Scene& now) {
                      DisableButtonOf(now.name);
                      AdjustResidentCanvas(gameObject(), RenderOrder);
                    }};
}

void SixButtonFooter::DisableButtonOf(const String& sceneName) {
  for (auto& button : _buttons) button->SetPressable(button->SceneName() != sceneName);
}

}  // namespace velden
