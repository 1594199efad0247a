#include "quest/detail/quest_heading.h"

#include "api/tutorial/tutorial_steps.h"
#include "frame/screens/open_list.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/quests/quest_families.h"
#include "state/quest/quest_manager.h"

namespace velden {

VELDEN_COMPONENT(QuestHeading)

void QuestHeading::Created() {
  OnClick(_backButton, [this] { OpenList::Leave(gameObject()); });
}

void QuestHeading::Set(const QuestRow& quest) const {
  bool isStory = quest.Category == EnumQuestCategory::STORY_QUEST;
  auto chapter = isStory ? QuestFamily::Of(quest.Category).GetNode(quest.MasterQuestNodeId) : nullptr;
  bool hasChapter = chapter && chapter->DisplayName != QuestRow::None;
  _chapterNameLine->SetActive(hasChapter);
  _chapterNameText->text = hasChapter ? chapter->DisplayName : "";
  _questNameText->text = quest.DisplayName;

  String difficulty = QuestManager::DifficultyText(quest.QuestDifficulty);
  bool hasDifficulty = quest.Category != EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST &&
                       quest.Category != EnumQuestCategory::BATTLE_ARENA_QUEST && !difficulty.IsNullOrEmpty();
  _difficultyBlock->SetActive(hasDifficulty);
  if (hasDifficulty) _difficultyText->text = difficulty;
}

void StartDetailTutorial(std::initializer_list<std::pair<EnumTutorialStep, int>> guidesOfSteps) {
  auto tutorial = TutorialManager::Instance();
  for (auto [step, guide] : guidesOfSteps)
    if (step == tutorial->Step()) tutorial->StartGuide(guide);
}

}  // namespace velden
