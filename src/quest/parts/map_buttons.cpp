#include "quest/parts/map_buttons.h"

#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "master/quests/quest_families.h"
#include "state/quest/quest_nodes.h"

namespace velden {

VELDEN_COMPONENT(ChapterButton)
VELDEN_COMPONENT(QuestKindButton)

void ChapterButton::Set(const Ref<QuestNodeInfo>& questNodeInfo, bool appearsLater) {
  _chapter = questNodeInfo;
  Hide();
  if (appearsLater) transform().scale = {0, 0, 0};
  auto chapter = QuestFamily::Of(EnumQuestCategory::STORY_QUEST).GetNode(questNodeInfo->NodeInfo->Id);
  if (!chapter) return OnPictureLoaded();
  _picture.Load(_chapterImage, chapter->ResourcePath, Guard(this, [this] { OnPictureLoaded(); }));
}

void ChapterButton::OnPictureLoaded() {
  using enum EnumQuestDifficulty;
  constexpr EnumQuestDifficulty IconDifficulties[] = {NORMAL, HARD, MANIAC};
  UpdateMarks(_chapter);
  for (int i = 0; i < std::ssize(IconDifficulties); ++i)
    if (!_chapter->IsDifficultyCleared(IconDifficulties[i]))
      _clearLevelIcons[i]->color = Utility::ColorFromRgb(0x414141);
  Show();
  IsLoaded = true;
}

void ChapterButton::UpdateMarks(const Ref<QuestNodeInfo>& questNodeInfo) const {
  _newIcon->SetActive(questNodeInfo->HasNewQuest());
  _orderMarks->ShowOrder(questNodeInfo->HasOrderedQuest());
  _orderMarks->ShowProficiencyCampaign(questNodeInfo->HasProficiencyCampaign());
}

void ChapterButton::Update() {
  if (_chapter) ShowCampaignLabel(*_campaignMark, *_campaignText, _chapter->CampaignInForce());
}

void QuestKindButton::HideMarks() const {
  ShowNews("");
  ShowNewMark(false);
  ShowOrder(false);
  ShowProficiencyCampaign(false);
}

void QuestKindButton::ShowNews(const String& newsText) const {
  _newsBlock->SetActive(!newsText.IsNullOrEmpty());
  _newsText->text = newsText;
}

}  // namespace velden
