#include "quest/lists/locked_difficulty_modal.h"

#include "basics/id.h"
#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "master/quests/quest_conditions.h"
#include "master/quests/quest_families.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_names.h"

namespace velden {

VELDEN_COMPONENT(LockedDifficultyModal, "QuestReleaseModalController")

namespace {

const QuestFamily& Story() { return QuestFamily::Of(EnumQuestCategory::STORY_QUEST); }

Ref<QuestRow> FirstQuestOf(const String& chapterId, EnumQuestDifficulty difficulty) {
  Ref<QuestRow> first;
  for (auto& quest : Story().GetQuestsOfNode(chapterId))
    if (quest->QuestDifficulty == difficulty && (!first || quest->SortNumber < first->SortNumber)) first = quest;
  return first;
}

Ref<QuestRow> FirstQuestOf(EnumQuestDifficulty difficulty) {
  for (auto& chapter : Story().GetNodes())
    if (auto first = FirstQuestOf(chapter->Id, difficulty)) return first;
  return nullptr;
}

String QuestsThatOpen(const QuestRow& quest) {
  std::string lines;
  for (auto& condition : MasterQuestCommonOpenCondition::Instance().GetList(quest.MasterQuestCommonOpenConditionId)) {
    if (!Story().HasQuest(condition.ConditionContentId)) continue;
    if (!lines.empty()) lines += "\n";
    lines += StoryQuestName(condition.ConditionContentId).str();
  }
  return lines;
}

}  // namespace

void LockedDifficultyModal::Open(const String& chapterId, EnumQuestDifficulty difficulty) {
  if (auto first = FirstQuestOf(chapterId, difficulty)) {
    _titleText->text = StoryQuestName(first->Id) + "は、\n次のクエストをクリアすると解放されます。";
    _mainText->text = QuestsThatOpen(*first);
  } else if (auto elsewhere = IsId(chapterId) ? FirstQuestOf(difficulty) : nullptr) {  // the prologue has no hard ones
    _titleText->text = Format("{0}に、{1}のクエストはありません。\n最初の{1}は、次のクエストです。", chapterId,
                              QuestManager::DifficultyText(difficulty));
    _mainText->text = StoryQuestName(elsewhere->Id);
  } else {
    Log::Error("MasterQuestStoryQuestRecord Not Found !!!");
    return ModalClose();
  }

  PlaySe(Se::SND_SYSTEM_INFOMENU);
  PlaySe(Se::SND_SYSTEM_LB_CONTENT_INFO);
  SetUsualCloseAction();
  ModalOpen();
}

}  // namespace velden
