// How roads get from a quest's detail into its battle.
#include "client/testing/road.h"
#include "frame/popups/popup.h"
#include "quest/detail/quest_detail.h"

namespace velden {

void Road::PressStartOfOpenedQuest() {
  WaitFor("出撃準備");
  auto* detail = app->stage.Find("出撃準備").GetInParents<QuestDetailScreen>();
  WaitUntil([&] { return detail->IsReady(); });
  Touch(IsTouchable("_ticketStartButton") ? "_ticketStartButton" : "_staminaStartButton");
  if (Popup::IsAnyOpen()) Touch("はい");
}

void Road::StartOpenedQuest() {
  PressStartOfOpenedQuest();
  WaitForScene("Battle");
}

void Road::StartOpenedQuestWithoutAnswer() {
  LoseAnswerAndCancel("quest/battle/start", [this] { PressStartOfOpenedQuest(); });
}

}  // namespace velden
