// The lists of the screens on which party skills are learned: cards of levels to learn, and panels of learned skills.
#pragma once
#include "frame/lists/vertical_view.h"
#include "state/roster/party_skill.h"

namespace velden {

struct BuildupCharacteristicAcquiredInfo {
  Ref<PartySkillInfo> SkillInfo;
  bool MarksLearned = false;  // of the list of a tree's levels
  Action<> OnLearn = {}, OnDetailAction = {};
};

class PartySkillLearnList : public VerticalViewController<BuildupCharacteristicAcquiredInfo> {
 public:
  void ClearInfo() { _itemDataList.Clear(); }
  void AddInfo(const BuildupCharacteristicAcquiredInfo& item) { _itemDataList.Add(item); }
  void UpdateView() { ShowFromIndex(0); }
};

class BuildupCharacteristicAcquiredAcquireVerticalViewController : public PartySkillLearnList {
  void PrepareCell(GameObject& cell) override;
};

class BuildupCharacteristicAcquiredUseVerticalViewController : public PartySkillLearnList {
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
