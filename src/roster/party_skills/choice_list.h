// The list from which a party's skill is chosen.
#pragma once
#include "basics/id.h"
#include "frame/lists/vertical_list.h"
#include "state/roster/party_skill.h"

namespace velden {

class PassiveSkillPanel;

struct PartySkillChoice {
  Ref<PartySkillInfo> SkillInfo;  // the entry that takes the skill off has the tree NoId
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
  void SetFocus(const String& treeId);  // only on that entry; the list doesn't scroll

 private:
  float CellHeightAtIndex(std::int32_t index) override;
  void PrepareCell(GameObject& cell) override;
};

// Fills a panel with a learned skill, with its first condition as its icon, if it has one.
void ShowUsablePartySkill(PassiveSkillPanel& panel, const PartySkillInfo& info, bool isTouchable,
                          std::uint32_t effectPage = 0);

}  // namespace velden
