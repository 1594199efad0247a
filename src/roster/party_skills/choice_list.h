// The list from which a party's skill is chosen.
#pragma once
#include "basics/id.h"
#include "frame/lists/vertical_list.h"
#include "state/roster/party_skill.h"

namespace velden {

class PassiveSkillPanel;

struct PartySkillChoice {
  Ref<PartySkillInfo> SkillInfo;  // of the entry that takes the skill off, the tree is NoId
  bool IsChosen = false;
  bool IsInUse = false;
  Action<> OnSkillTapped = {}, OnDetailAction = {};

  bool TakesSkillOff() const { return !IsId(SkillInfo->MasterPartySkillTreeId); }
};

class PartySkillChoiceList : public VerticalListOf<PartySkillChoice> {
 public:
  static constexpr float ItemHeight = 251, RemovalHeight = 150;

  void ClearEntries() { _itemDataList.Clear(); }
  void AddEntry(const PartySkillChoice& item) { _itemDataList.Add(item); }
  void ShowFromTop() { ShowFromIndex(0); }
  void SetFocus(const String& treeId);  // on that entry alone; the list stays where it is scrolled

 private:
  float CellHeightAtIndex(std::int32_t index) override;
  void PrepareCell(GameObject& cell) override;
};

// Fills a panel with a learned skill, and with its first condition as its icon where it has one.
void ShowUsablePartySkill(PassiveSkillPanel& panel, const PartySkillInfo& info, bool isTouchable,
                          std::uint32_t effectPage = 0);

}  // namespace velden
