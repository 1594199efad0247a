#include "battle/terms/mission_rows.h"

#include "basics/id.h"
#include "basics/utility.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"

namespace velden {

VELDEN_COMPONENT(MissionText)
VELDEN_COMPONENT(QuestMissionRow)

void MissionText::SetQuestMission(EnumQuestCategory questCategory, const String& missionId) {
  SetText(missionId);
  bool isArena = questCategory == EnumQuestCategory::BATTLE_ARENA_QUEST;  // its missions have rows of their own
  auto mission = isArena ? nullptr : QuestFamily::Of(questCategory).GetMission(missionId);
  _missionText->text = mission ? mission->DisplayName : "";
}

void MissionText::SetText(const String& text) {
  bool exists = IsId(text);
  gameObject().SetActive(exists);
  if (exists) _missionText->text = text;
}

void MissionText::ShowClearStar(bool isClear, bool isAnimated) const {
  _clearIcon->SetActive(isClear);
  if (isClear) {
    _clearIconAnimator->SetTrigger(isAnimated ? "In" : "Stay");
  } else {
    Utility::ResetAllTriggers(_clearIconAnimator);
    _clearIconAnimator->Play("Start");
  }
}

void QuestMissionRow::Set(EnumQuestCategory questCategory, const String& missionId, bool isClear,
                          const List<Ref<ItemInfo>>& itemInfoList) const {
  _mission->SetQuestMission(questCategory, missionId);
  ShowReward(isClear, itemInfoList);
}

void QuestMissionRow::Set(const String& missionText, bool isClear, const List<Ref<ItemInfo>>& itemInfoList) const {
  _mission->SetText(missionText);
  ShowReward(isClear, itemInfoList);
}

void QuestMissionRow::ShowReward(bool isClear, const List<Ref<ItemInfo>>& itemInfoList) const {
  _mission->ShowClearStar(isClear, /*isAnimated=*/false);
  _thumbnail->gameObject().SetActive(itemInfoList.Count() > 0);  // otherwise it would keep the last mission's reward
  _thumbnail->SetList(itemInfoList, isClear);
}

}  // namespace velden
