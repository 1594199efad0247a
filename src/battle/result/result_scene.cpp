// The scene "QuestResult": loads what the result screen needs, and shows it.
#include "battle/result/battle_result_controller.h"
#include "battle/result/disaster_tables.h"
#include "frame/helpers/utility.h"
#include "frame/scenes/dont_destroy_object_manager.h"
#include "home/menu/global_menu.h"
#include "home/menu/header.h"
#include "master/quests/quest_families.h"
#include "net/web_request_manager.h"
#include "quest/quest_manager.h"

namespace velden {

class QuestResultSceneController : public VeldenBaseController {
 public:
  void Setup() override {
    if (GlobalMenuController::CheckInstance()) GlobalMenuController::Instance()->Wait();
    if (HeaderController::CheckInstance()) HeaderController::Instance()->Off();
    bool showsLastPicture = DontDestroyObjectManager::Instance()->gameObject().Find("ScreenShotCamera");
    if (!showsLastPicture) FadeInOut::Instance()->ForceOut(0, 0, 0);
    StartTask(Load());
  }
  void UpdateLoading() override {}  // Load ends it
  void Kill() override {
    Utility::AssetBundleUnload(Utility::GetBundleName(BattleResultController::PREFAB));
    if (_isOfDisaster) DisasterResultTables::Release();
  }

 private:
  Task Load() {
    TouchBlock block;
    Ptr<QuestManager> quest = QuestManager::Current();
    _isOfDisaster = quest && quest->QuestCategory == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
    if (_isOfDisaster) co_await WebRequestManager::ParallelMasterLoad(this, DisasterResultTables::Loads());
    if (quest || BattleResultController::IsPrologueStep()) {
      Ref<TemplateFile> file;
      co_await Utility::ResourceLoadCoroutine<TemplateFile>(BattleResultController::PREFAB,
                                                            [&file](Ref<TemplateFile> loaded) { file = loaded; });
      if (file) Templates::Create(*file);
      GlobalMenuController::Instance()->Wait();  // it owns the ways back
      co_await NextFrame();
    }
    if (FadeInOut::Instance()->IsFading()) FadeInOut::Instance()->ForceIn();
    State = CONTROLLER_STATE::IDLE;
  }

  bool _isOfDisaster = false;
};
VELDEN_COMPONENT(QuestResultSceneController)

}  // namespace velden
