// The lists of the screens on which party skills are learned: cards of levels to learn, and panels of learned skills.
#pragma once
#include "frame/lists/vertical_list.h"
#include "state/roster/party_skill.h"

namespace velden {

struct PartySkillEntry {
  Ref<PartySkillInfo> SkillInfo;
  bool MarksLearned = false;  // for the list of a tree's levels
  Action<> OnLearn = {}, OnDetailAction = {};
};

class PartySkillLearnList : public VerticalListOf<PartySkillEntry> {
 public:
  void ClearEntries() { _itemDataList.Clear(); }
  void AddEntry(const PartySkillEntry& item) { _itemDataList.Add(item); }
  void ShowFromTop() { ShowFromIndex(0); }
};

class PartySkillsToLearnList : public PartySkillLearnList {
  void PrepareCell(GameObject& cell) override;
};

class LearnedPartySkillList : public PartySkillLearnList {
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
