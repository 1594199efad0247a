// The scene "Box": the item box before the party screens' background.
#include "engine/objects/templates.h"
#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/resources/resource_loading.h"
#include "frame/scenes/fade.h"
#include "frame/screens/controller.h"
#include "frame/screens/ui_camera.h"

namespace velden {

class BoxSceneController : public VeldenBaseController {
 public:
  void Setup() override {
    HeaderController::Instance()->On();
    GlobalMenuController::Instance()->Close();
    FadeInOut::Instance()->ForceOut(0, 0, 0);
    StartTask(WaitCoroutines(Tasks(Load("UI/Party/Prefab/PartyBg"), Load("UI/Box/Prefab/ItemBox")), [this] {
      FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
      State = CONTROLLER_STATE::IDLE;
    }));
  }
  void UpdateLoading() override {}  // the loads end it

 private:
  static Task Load(const String& path) {
    return ResourceLoading::ResourceLoadCoroutine<TemplateFile>(path, [](Ref<TemplateFile> file) {
      if (file) DrawWithUICamera(*Templates::Create(*file));
    });
  }
};
VELDEN_COMPONENT(BoxSceneController)

}  // namespace velden
