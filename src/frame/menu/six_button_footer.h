// A plain footer of six buttons, without ways back or badges. The button of the active scene can't be pressed. Its
// template is UI/HeaderAndGlobal/Prefab/FooterCanvas; only the gallery shows it.
#pragma once
#include "frame/menu/footer_menu_button.h"
#include "frame/menu/menu_canvas.h"

namespace velden {

class SixButtonFooter : public Component {
 public:
  static constexpr std::int32_t RenderOrder = 200;
  static Ptr<SixButtonFooter> Instance();                  // null: none has been set
  static void SetInstance(Ptr<SixButtonFooter> original);  // a copy of it then outlives the scenes

  void Hide();
  void SwitchOn() { _safeAreaPanel->SetActive(true); }
  void SwitchOff() { _safeAreaPanel->SetActive(false); }
  void EnableAllButtons() { DisableButtonOf(""); }
  void DisableButtonOf(const String& sceneName);

  void FirstFrame() override;

 private:
  void BindButtons();
  Part<GameObject> _safeAreaPanel{this, "SafeAreaPanel"};
  std::vector<Ptr<FooterMenuButton>> _buttons;  // empty until it is set up
  Listening _onSceneChange;
};

}  // namespace velden
