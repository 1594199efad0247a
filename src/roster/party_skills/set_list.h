// The list from which a party's skill is chosen.
#pragma once
#include "basics/id.h"
#include "frame/lists/vertical_view.h"
#include "state/roster/party_skill.h"

namespace velden {

class PassiveSkillPanel;

struct PartyCharacteristicSetInfo {
  Ref<PartySkillInfo> SkillInfo;  // of the entry that takes the skill off, the tree is NoId
  bool Focus = false;
  bool IsInUse = false;
  Action<> OnFocusAction = {}, OnDetailAction = {};

  bool IsRemove() const { return !IsId(SkillInfo->MasterPartySkillTreeId); }
};

class PartyCharacteristicSetVerticalViewController : public VerticalViewController<PartyCharacteristicSetInfo> {
 public:
  static constexpr float ITEM_HEIGHT_SIZE = 251, ITEM_HEIGHT_REMOVE_SIZE = 150;

  void ClearInfo() { _itemDataList.Clear(); }
  void AddInfo(const PartyCharacteristicSetInfo& item) { _itemDataList.Add(item); }
  void UpdateView() { ShowFromIndex(0); }
  void SetFocus(const String& treeId);  // on that entry alone; the list stays where it is scrolled

 private:
  float CellHeightAtIndex(std::int32_t index) override;
  void PrepareCell(GameObject& cell) override;
};

// Fills a panel with a learned skill, and with its first condition as its icon where it has one.
void ShowUsablePartySkill(PassiveSkillPanel& panel, const PartySkillInfo& info, bool isTouchable,
                          std::uint32_t effectPage = 0);

}  // namespace velden
