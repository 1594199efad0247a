// For roads that lead through the quest scene, by touches:
//
//   class SkipRoad : public QuestWays {};
//   StartAs(SeasonedPlayer);
//   ArriveAtHome();
//   TouchQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_H");  // its detail opens
#pragma once
#include "client/testing/road.h"
#include "master/enums/quests.h"

namespace velden {

class QuestWays : public Road {
 protected:
  void OpenQuestMap();  // from any screen with the footer

  // Goes from such a screen, or from the map, to the list that has the quest, and scrolls to its banner. Gives the
  // banner's name.
  String GoToQuest(EnumQuestCategory category, const String& questId);
  void TouchQuest(EnumQuestCategory category, const String& questId) {
    Touch(GoToQuest(category, questId).str().c_str());
  }

  // The steps of GoToQuest.
  void OpenChapter(int index);                  // on the map
  void OpenCategories(EnumQuestCategory kind);  // on the map: events, daily quests or challenges
  void WaitForList();                           // until a list is at rest and takes touches
  void ScrollTo(const String& bannerName);      // "Category0", "Node0", "Quest0"

  static void ForgetStoryNews();  // lets the open chapters and difficulties be announced again
};

}  // namespace velden
