// The old option screen, with its ways to the early profile and the help page. It works wherever its template is used.
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/menu/footer_menu.h"
#include "home/options/old/old_pages.h"
#include "home/options/old/old_profile.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {

GameObject* OpenOldPage(const String& path) {
  auto file = ResourceLoading::LoadNow<TemplateFile>(path);
  if (!file) return nullptr;
  GameObject* page = Templates::Create(*file);
  FooterMenu::Instance()->Show();
  return page;
}

void LeaveOldPage(GameObject& page) {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  page.Destroy();
  FooterMenu::Instance()->RefreshButtons();
}

class OldOptionsScreen : public Component {
 public:
  void FirstFrame() override {
    auto file = ResourceLoading::LoadNow<TemplateFile>("UI/Option/Prefab/Option");
    if (!file) return;
    _screen = Templates::Create(*file, &gameObject());
    OnClick(ButtonNamed("MyProfileButton"), &OldOptionsScreen::OnClickMyProfileButton);
    OnClick(ButtonNamed("HelpButton"), &OldOptionsScreen::OnClickHelpButton);
    OnClick(ButtonNamed("RiderButton"), [] { PlaySe(Se::SND_SYSTEM_DECIDE); });
    FooterMenu::Instance()->Show();
  }

 private:
  Button* ButtonNamed(const char* name) const {
    return _screen->Find("UICanvas/SafeAreaPanel")->Find(name)->Get<Button>();
  }

  void OnClickMyProfileButton() {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    GameObject* page = OpenOldPage("UI/Option/Prefab/Profile");
    if (!page) return;
    page->name = "Profile";
    page->Get<OldProfileScreen>()->IsEditable = true;
  }
  void OnClickHelpButton() {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    OpenOldPage("UI/Option/Prefab/Help");
  }

  Ptr<GameObject> _screen;
};
VELDEN_COMPONENT(OldOptionsScreen, "OptionControllerOld")

}  // namespace velden
