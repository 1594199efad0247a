#include "quest/lists/release_modal.h"

#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "master/quests/quest_conditions.h"
#include "master/quests/quest_families.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"

namespace velden {

VELDEN_COMPONENT(QuestReleaseModalController)

void QuestReleaseModalController::Set(const String& chapterId, EnumQuestDifficulty difficulty) {
  const QuestFamily& story = QuestFamily::Of(EnumQuestCategory::STORY_QUEST);
  Ref<QuestRow> first;
  for (auto& quest : story.GetQuestsOfNode(chapterId))
    if (quest->QuestDifficulty == difficulty && (!first || quest->SortNumber < first->SortNumber)) first = quest;
  if (!first) {
    Log::Error("MasterQuestStoryQuestRecord Not Found !!!");
    return ModalClose();
  }

  auto label = [](const QuestRow& quest) { return QuestManager::DifficultyText(quest.QuestDifficulty); };
  _titleText->text = Format("{0}「{1}」{2}は、\n次のクエストをクリアすると解放されます。", chapterId,
                            first->DisplayName, label(*first));
  std::string lines;
  for (auto& condition : MasterQuestCommonOpenCondition::Instance().GetList(first->MasterQuestCommonOpenConditionId)) {
    if (!story.HasQuest(condition.ConditionContentId)) continue;
    auto quest = story.GetQuest(condition.ConditionContentId);
    if (!lines.empty()) lines += "\n";
    lines += Format("{0}「{1}」{2}", quest->MasterQuestNodeId, quest->DisplayName, label(*quest)).str();
  }
  _mainText->text = lines;

  PlaySe(Se::SND_SYSTEM_INFOMENU);
  PlaySe(Se::SND_SYSTEM_LB_CONTENT_INFO);
  SetUsualCloseAction();
  ModalOpen();
}

}  // namespace velden
