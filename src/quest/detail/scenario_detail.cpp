#include "quest/detail/scenario_detail.h"

#include "api/quest/quest_request.h"
#include "api/tutorial/tutorial_steps.h"
#include "basics/id.h"
#include "basics/kept_objects.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "master/loading.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_scenarios.h"
#include "master/system/resource_images.h"
#include "quest/detail/quest_start.h"
#include "roster/portraits.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ScenarioDetailScreen, "ScenarioQuestDetailController")

void ScenarioDetailScreen::Set(const Ref<QuestNodeInfo>& questNodeInfo, std::int32_t index) {
  gameObject().SetActive(true);
  StartDetailTutorial({{EnumTutorialStep::STORY_1_2_CLEAR, 2}, {EnumTutorialStep::INPUT_NAME_COMPLETE, 4}});
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _node = questNodeInfo;
  _questId = questNodeInfo->CommonQuestInfos[index]->MasterQuestId;
  OpenEntry& entry = OpenList::AddOnTop(gameObject());
  entry.header = false;
  entry.back = [this] { Close(); };

  auto quest = QuestFamily::Of(questNodeInfo->QuestCategory).GetQuest(_questId);
  if (!quest) quest = New<QuestRow>();
  _heading->Set(*quest);
  ShowScenario(quest->MasterQuestScenarioId);
}

void ScenarioDetailScreen::ShowScenario(const String& scenarioId) {
  auto row = IsId(scenarioId) ? MasterQuestScenario::Instance().Get(scenarioId) : nullptr;
  _storyButton->interactable = bool(row);
  if (!row) row = New<MasterQuestScenarioRecord>();
  _scenarioResourcePath = row->ResourcePath;
  _placeImage->gameObject().SetActive(false);
  _placeSprite.Cancel();
  if (!row->ResourcePath.IsNullOrEmpty()) StartTask(ShowBackground(row->ResourcePath));
  _speakerImage->gameObject().SetActive(false);
  _speakerSprite.Cancel();
  if (String speaker = Portraits::OfRiderCategory(row->ScenarioRiderId1); !speaker.IsNullOrEmpty())
    _speakerSprite.Load(_speakerImage, speaker);
  _storyText->text = Format("{0}\n{1}\n{2}", row->ScenarioLine1, row->ScenarioLine2, row->ScenarioLine3);
  std::array<String, 6> cast{row->ScenarioRiderId1, row->ScenarioRiderId2, row->ScenarioRiderId3,
                             row->ScenarioRiderId4, row->ScenarioRiderId5, row->ScenarioRiderId6};
  for (int i = 0; i < std::ssize(cast); ++i) {
    _castPortraits[i]->gameObject().SetActive(IsId(cast[i]));
    _castPortraits[i]->Set(cast[i]);
  }
}

Task ScenarioDetailScreen::ShowBackground(String scriptPath) {
  using Backgrounds = MasterResourceImageBackground;
  if (Backgrounds::Instance().Count() == 0)
    co_await MasterLoading::LoadTables(this, MasterLoading::LoadTasksOf<Backgrounds>());
  String first = co_await FindFirstBackground(scriptPath);
  if (first.IsNull() || _scenarioResourcePath != scriptPath) co_return;
  if (auto background = Backgrounds::Instance().Get(first)) _placeSprite.Load(_placeImage, background->Path);
}

Task ScenarioDetailScreen::OnClickedStartButton() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  // A newer list may have replaced the node that is shown.
  auto node = QuestLookups::FindListedNode(_node->ListTab(), _node->QuestCategory, _node->NodeInfo->Id,
                                           /*onlyOpen=*/false);
  if (!node || !IsOpenNow(*node, _questId)) {
    LeaveEndedQuest(this);
    co_return;
  }
  LoadingHold loading;
  EnumQuestCategory category = _node->QuestCategory;
  if (!co_await SendStart(QuestRequest::StartScenario(category, _questId))) co_return;

  QuestManager::CurrentOrNew()->Choose(_node->PlaceOf(_questId));
  loading.Release();
  LoadScene(this, SceneName::ScenarioQuest, {.storyPath = _scenarioResourcePath});
}

void ScenarioDetailScreen::Close() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  KeptObjects::Instance()->DestroyObject<QuestManager>();
  gameObject().SetActive(false);
}

}  // namespace velden
