// The talks that quests play, and what their details show of them before.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterRiderCategory;

struct MasterQuestScenarioRecord {
  String Id;
  String ScenarioRiderId1;  // these are categories, not riders; the first one's face is on the quest's banner
  String ScenarioRiderId2;
  String ScenarioRiderId3;
  String ScenarioRiderId4;
  String ScenarioRiderId5;
  String ScenarioRiderId6;
  String ScenarioLine1;
  String ScenarioLine2;
  String ScenarioLine3;
  String ResourcePath;  // the talk's script: "Talk/story/100/mainstory_000_000_0010"
  MasterRiderCategory& ScenarioRiderId1Table() const { return TableOf<MasterRiderCategory>(); }
  MasterRiderCategory& ScenarioRiderId2Table() const { return TableOf<MasterRiderCategory>(); }
  MasterRiderCategory& ScenarioRiderId3Table() const { return TableOf<MasterRiderCategory>(); }
  MasterRiderCategory& ScenarioRiderId4Table() const { return TableOf<MasterRiderCategory>(); }
  MasterRiderCategory& ScenarioRiderId5Table() const { return TableOf<MasterRiderCategory>(); }
  MasterRiderCategory& ScenarioRiderId6Table() const { return TableOf<MasterRiderCategory>(); }
};
struct MasterQuestScenario : Table<MasterQuestScenario, &MasterQuestScenarioRecord::Id> {
  static constexpr AssetUse UsingList[] = {{"{0:TalkSE}", "ResourcePath"},
                                           {"{0:TalkBGM}", "ResourcePath"},
                                           {"Assets/BundlizeTarget/{0:TalkText}", "ResourcePath"}};
};

}  // namespace velden
