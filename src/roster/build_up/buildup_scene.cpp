// The scene "Buildup": the ranch and the top menu. It stays covered until the menu, or the entry asked for, is ready.
#include "api/shared/refresh.h"
#include "engine/objects/templates.h"
#include "frame/scenes/covered_scene.h"
#include "frame/sprites/preload_pictures.h"
#include "roster/build_up/buildup_menu_screen.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class BuildupScene : public CoveredScene {
 public:
  BuildupScene() : CoveredScene({}) {}

 private:
  Task Load() override {
    co_await SendMissingRefresh();
    co_await PreloadPictures(*this, {"UI/Buildup/Image/ranch", "UI/Battle/Atlas", "UI/QuestCommon/Atlas",
                                     "UI/Buildup/Atlas", "UI/Party/Atlas", "UI/Thumbnail/Atlas"});
    List<String> paths{"UI/Buildup/Prefab/BuildupBg", BuildupMenuScreen::PREFAB};
    auto files = co_await ResourceLoading::LoadAll<TemplateFile>(this, paths);
    Templates::Create(*files[0]);
    Ptr<BuildupMenuScreen> menu = Templates::Create<BuildupMenuScreen>(*files[1]);
    while (menu && !menu->IsReady) co_await NextFrame();

    // The accessories' menu is usually opened by a touch later, so the scene doesn't wait for its pictures.
    StartTask(PreloadPictures(
        *this, {"UI/Accessory/Image/workshop", "UI/Accessory/Image/showpiece", "UI/Accessory/Image/door_levelup",
                "UI/Accessory/Image/door_skill_change", "UI/Accessory/Image/door_sell"}));
  }
};
VELDEN_COMPONENT(BuildupScene, "BuildupSceneController")

}  // namespace velden
