// The scene "QuestResult": loads what the result screen needs, and shows it.
#include "quest/result/result_scene.h"

#include "frame/menu/footer_menu.h"
#include "master/loading.h"
#include "master/quests/quest_families.h"
#include "quest/result/battle/battle_result_screen.h"
#include "quest/result/battle/disaster_tables.h"
#include "state/quest/quest_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class QuestResultScene : public ResultScene {
 public:
  void CleanUp() override {
    ResourceLoading::UnloadBundle(ResourceLoading::GetBundleName(BattleResultScreen::PREFAB));
    if (_isOfDisaster) DisasterResultTables::Release();
  }

 private:
  Task Load() override {
    Ptr<QuestManager> quest = QuestManager::Current();
    _isOfDisaster = quest && quest->QuestCategory == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
    if (_isOfDisaster) co_await MasterLoading::LoadTables(this, DisasterResultTables::LoadTasks());
    if (!quest && !BattleResultScreen::IsPrologueStep()) co_return;
    co_await CreateScreen(BattleResultScreen::PREFAB);
    FooterMenu::Instance()->Hide();
    co_await NextFrame();
  }

  bool _isOfDisaster = false;
};
VELDEN_COMPONENT(QuestResultScene, "QuestResultSceneController")

}  // namespace velden
