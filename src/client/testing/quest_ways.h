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

  // From there, or from the map, to the list that has the quest, with its banner in sight. Gives that banner's name.
  String GoToQuest(EnumQuestCategory category, const String& questId);
  void TouchQuest(EnumQuestCategory category, const String& questId) {
    Touch(GoToQuest(category, questId).str().c_str());
  }

  // The steps of that way.
  void OpenChapter(int index);                  // on the map
  void OpenCategories(EnumQuestCategory kind);  // on the map: events, daily quests or challenges
  void WaitForList();                           // until one rests, and takes touches
  void ScrollTo(const String& bannerName);      // "Category0", "Node0", "Quest0"

  static void ForgetStoryNews();  // the open chapters and difficulties wait to be announced again
};

}  // namespace velden
