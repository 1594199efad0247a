// The scene "Buildup": the ranch and the top menu. It stays covered until the menu, or the entry asked for, is ready.
#include "engine/objects/templates.h"
#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/popups/loading_disp.h"
#include "frame/resources/resource_loading.h"
#include "frame/scenes/fade.h"
#include "frame/sprites/preload_pictures.h"
#include "roster/build_up/top_menu.h"

namespace velden {

class BuildupSceneController : public VeldenBaseController {
 public:
  bool IsSetup = false;

  void Setup() override {
    GlobalMenuController::Instance()->Close();
    HeaderController::Instance()->Off();
    FadeInOut::Instance()->ForceOut(0, 0, 0);
    StartTask(LoadAndFadeIn());
  }
  void UpdateLoading() override {}  // the end of LoadAndFadeIn ends it

 private:
  Task LoadAndFadeIn() {
    LoadingHold loading;
    co_await PreloadPictures(*this, {"UI/Buildup/Image/ranch", "UI/Battle/Atlas", "UI/QuestCommon/Atlas",
                                     "UI/Buildup/Atlas", "UI/Party/Atlas", "UI/Thumbnail/Atlas"});
    List<String> paths{"UI/Buildup/Prefab/BuildupBg", BuildupTopController::PREFAB};
    co_await ResourceLoading::ParallelResourceLoad<TemplateFile>(this, paths, [this](Array<Ref<TemplateFile>> files) {
      if (files[0]) Templates::Create(*files[0]);
      if (files[1]) _buildupTopController = Templates::Create<BuildupTopController>(*files[1]);
    });
    while (_buildupTopController && !_buildupTopController->IsSetup) co_await NextFrame();

    FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
    IsSetup = true;
    State = CONTROLLER_STATE::IDLE;
    // The accessories' menu is a touch away; the fade need not wait for it.
    StartTask(PreloadPictures(
        *this, {"UI/Accessory/Image/workshop", "UI/Accessory/Image/showpiece", "UI/Accessory/Image/door_levelup",
                "UI/Accessory/Image/door_skill_change", "UI/Accessory/Image/door_sell"}));
  }

  Ptr<BuildupTopController> _buildupTopController;
};
VELDEN_COMPONENT(BuildupSceneController)

}  // namespace velden
