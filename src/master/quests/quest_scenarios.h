// The talks that quests play, and what the quests' details show of them beforehand.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterRiderCategory;

struct MasterQuestScenarioRecord {
  String Id;
  // Categories, not riders. The first one's face is on the quest's banner.
  VELDEN_LINK(ScenarioRiderId1, MasterRiderCategory)
  VELDEN_LINK(ScenarioRiderId2, MasterRiderCategory)
  VELDEN_LINK(ScenarioRiderId3, MasterRiderCategory)
  VELDEN_LINK(ScenarioRiderId4, MasterRiderCategory)
  VELDEN_LINK(ScenarioRiderId5, MasterRiderCategory)
  VELDEN_LINK(ScenarioRiderId6, MasterRiderCategory)
  String ScenarioLine1;
  String ScenarioLine2;
  String ScenarioLine3;
  String ResourcePath;  // the talk's script: "Talk/story/100/mainstory_000_000_0010"
};
struct MasterQuestScenario : Table<MasterQuestScenario, &MasterQuestScenarioRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"{0:TalkSE}", "ResourcePath"},
                                           {"{0:TalkBGM}", "ResourcePath"},
                                           {"Assets/BundlizeTarget/{0:TalkText}", "ResourcePath"}};
};

}  // namespace velden
