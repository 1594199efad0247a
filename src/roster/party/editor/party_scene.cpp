// The scene "Party": the editor of the quest parties before its background.
#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/popups/loading_disp.h"
#include "frame/resources/resource_loading.h"
#include "frame/scenes/fade.h"
#include "frame/screens/ui_camera.h"
#include "frame/sprites/preload_pictures.h"
#include "roster/party/editor/quest_editor.h"

namespace velden {

class PartySceneController : public VeldenBaseController {
 public:
  bool IsSetup = false;

  void Setup() override {
    GlobalMenuController::Instance()->Close();
    HeaderController::Instance()->Off();
    FadeInOut::Instance()->ForceOut(0, 0, 0);
    StartTask(Load());
  }
  void UpdateLoading() override {}  // the end of Load ends it

 private:
  Task Load() {
    LoadingHold loading;
    co_await PreloadPictures(*this, {"UI/Battle/Atlas", "UI/Party/Image/party_bg", "UI/Party/Atlas", "UI/Bless/Atlas",
                                     "UI/Thumbnail/Atlas"});
    List<String> paths{"UI/Party/Prefab/PartyBg", PartyEditController::PREFAB};
    Array<Ref<TemplateFile>> files;
    co_await ResourceLoading::ParallelResourceLoad<TemplateFile>(this, paths,
                                                                 [&files](auto loaded) { files = loaded; });

    Ptr<PartyEditController> editor;
    for (auto& file : files) {
      if (!file) continue;
      GameObject* screen = Templates::Create(*file);
      DrawWithUICamera(*screen);
      editor = screen->Get<PartyEditController>();
    }
    while (editor && !editor->IsSetup) co_await NextFrame();

    FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
    IsSetup = true;
    State = CONTROLLER_STATE::IDLE;
  }
};
VELDEN_COMPONENT(PartySceneController)

}  // namespace velden
