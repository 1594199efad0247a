// For roads that lead through the scene "Buildup", by touches:
//
//   class LevelupRoad : public BuildupWays {};
//   StartAs(SeasonedPlayer);
//   ArriveAtHome();
//   OpenBuildupEntry("_trustBuildupButton");
#pragma once
#include "client/testing/quest_ways.h"

namespace velden {

class ThumbnailGrid;

class BuildupWays : public QuestWays {
 protected:
  void OpenBuildup();                              // from any screen with the footer, to the top menu
  void OpenBuildupEntry(const char* button);       // the same, then into that entry
  void OpenLevelBuildupOf(const char* riderName);  // the same, through "強化" to that rider and its slots
  void SkipBuildupShow();                          // waits for a build-up's show, skips it, and waits until it has gone

  ThumbnailGrid& GridNamed(const char* grid) const;  // on the screen that was opened last
  // Touches the thumbnails of a scrolling grid in turn, until the screen shows this text.
  void ChooseInGrid(const char* grid, const std::string& text);
  void TouchSlot(int slotNo);  // one of a rider's ten
};

}  // namespace velden
