// The scene "Party": the editor of the quest parties before its background.
#include "api/shared/refresh.h"
#include "frame/scenes/covered_scene.h"
#include "frame/screens/ui_camera.h"
#include "frame/sprites/preload_pictures.h"
#include "roster/party/editor/quest_party_editor.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class PartyScene : public CoveredScene {
 public:
  PartyScene() : CoveredScene({}) {}

 private:
  Task Load() override {
    co_await SendMissingRefresh();
    co_await PreloadPictures(*this, {"UI/Battle/Atlas", "UI/Party/Image/party_bg", "UI/Party/Atlas", "UI/Bless/Atlas",
                                     "UI/Thumbnail/Atlas"});
    List<String> paths{"UI/Party/Prefab/PartyBg", QuestPartyEditor::PREFAB};
    auto files = co_await ResourceLoading::LoadAll<TemplateFile>(this, paths);
    UseUICamera(*Templates::Create(*files[0]));
    Ptr<QuestPartyEditor> editor = Templates::Create<QuestPartyEditor>(*files[1]);
    UseUICamera(editor->gameObject());
    while (editor && !editor->IsSetup) co_await NextFrame();
  }
};
VELDEN_COMPONENT(PartyScene, "PartySceneController")

}  // namespace velden
