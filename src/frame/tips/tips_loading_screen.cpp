#include "frame/tips/tips_loading_screen.h"

#include <array>

#include "basics/id.h"
#include "basics/scene_names.h"
#include "basics/time_window.h"
#include "engine/objects/game_object.h"
#include "frame/tips/tips_cards.h"
#include "master/cities/cities.h"
#include "master/loading.h"
#include "master/quests/quest_families.h"
#include "master/riders/riders.h"
#include "master/system/home.h"
#include "master/tavrins/tavrins.h"
#include "state/quest/quest_manager.h"

namespace velden {

VELDEN_COMPONENT(TipsLoadingScreen, "TipsLoadingController")

namespace {

std::array<TableBase*, 7> TipsTables() {
  return {&MasterHomeTips::Instance(),      &MasterHomeTipsGroup::Instance(), &MasterRider::Instance(),
          &MasterRiderCategory::Instance(), &MasterRiderProfile::Instance(),  &MasterTavrinCategory::Instance(),
          &MasterCity::Instance()};
}

EnumHomeLoadingType LoadingTypeOf(const String& scene) {
  if (scene == SceneName::Loading) return EnumHomeLoadingType::TITLE_TO_HOME;
  if (scene == SceneName::Battle) return EnumHomeLoadingType::QUEST_TO_BATTLE;
  return scene == SceneName::ScenarioQuest ? EnumHomeLoadingType::QUEST_TO_SCENARIO : EnumHomeLoadingType::NONE;
}

String RuleSetIdOf(const QuestManager& quest) {
  const QuestFamily& family = QuestFamily::Of(quest.QuestCategory);
  return family.HasQuest(quest.QuestId) ? family.GetQuest(quest.QuestId)->MasterQuestRuleSetId : NoId;
}

Ref<MasterHomeTipsRecord> DrawTip(EnumHomeLoadingType type) {  // null: none is in force
  std::vector<Ref<MasterHomeTipsRecord>> tips;
  for (auto& row : MasterHomeTipsGroup::Instance().Records())
    if (row.LoadingType == static_cast<std::uint32_t>(type) && TimeWindow{row.StartDate, row.EndDate}.IsOpen())
      if (auto tip = MasterHomeTips::Instance().Get(row.MasterTips)) tips.push_back(tip);
  return tips.empty() ? nullptr : tips[World::Current().random.Range(0, static_cast<std::int32_t>(tips.size()))];
}

}  // namespace

void TipsLoadingScreen::Show() {
  if (gameObject().activeSelf()) return;
  gameObject().SetActive(true);
  StartTask(LoadTables());
}

Task TipsLoadingScreen::LoadTables() {
  for (TableBase* table : TipsTables())
    if (table->Count() == 0) co_await MasterLoading::LoadTable(String(table->shape().name));
  ShowCard();
}

void TipsLoadingScreen::ShowCard() {
  HasTables = true;
  auto loadingType = LoadingTypeOf(World::Current().activeScene().name);
  Ptr<QuestManager> quest = loadingType == EnumHomeLoadingType::QUEST_TO_BATTLE ? QuestManager::Current() : nullptr;
  if (String rules = quest ? RuleSetIdOf(*quest) : NoId; IsId(rules)) {
    auto* card = _tipsRegulationTemplate.Create(&gameObject());
    _card = &card->gameObject();
    card->Set(quest->QuestCategory, rules);
    return;
  }
  auto tip = DrawTip(loadingType);
  if (!tip) return;
  auto type = static_cast<EnumHomeTipsType>(tip->TipsType);
  if (type == EnumHomeTipsType::MESSAGE_ONLY || type == EnumHomeTipsType::MESSAGE_ONLY_FOR_WORLD) {
    auto* card = _tipsSmallTemplate.Create(&gameObject());
    _card = &card->gameObject();
    card->Set(type, tip->Message);
  } else {
    auto* card = _tipsLargeTemplate.Create(&gameObject());
    _card = &card->gameObject();
    card->Set(type, tip->TipsId, tip->Message);
  }
}

void TipsLoadingScreen::Hide() {
  gameObject().SetActive(false);
  Ptr<GameObject> card = std::exchange(_card, nullptr);
  if (!card) return;
  if (auto* large = card->Get<LargeTipCard>()) large->UnloadResource();
  card->Destroy();
}

void TipsLoadingScreen::ReleaseTables() {
  for (TableBase* table : TipsTables()) table->Release();
}

}  // namespace velden
