#include "roster/party_skills/choice_list.h"

#include "basics/id.h"
#include "roster/cards/button_actions.h"
#include "roster/skills/passive_skill_panel.h"

namespace velden {

VELDEN_COMPONENT(PartySkillChoiceList, "PartyCharacteristicSetVerticalViewController")

void ShowUsablePartySkill(PassiveSkillPanel& panel, const PartySkillInfo& info, bool isTouchable,
                          std::uint32_t effectPage) {
  PartySkillConditionInfo icon{.ItemId = NoId};
  if (info.ConditionList.Count() > 0) icon = *info.ConditionList[0];
  panel.SetPassiveSkillParty(info.PassiveSkillPartySet, info.Level,
                             PartySkill::GetPartySkillMaxLevel(info.MasterPartySkillTreeId), icon.ItemType, icon.ItemId,
                             {.ignoresTouches = !isTouchable, .effectPageIndex = effectPage, .hasPageButton = true});
}

class PartySkillChoiceCell : public ListCellOf<PartySkillChoice> {
  void ShowItem(const PartySkillChoice& item) override {
    PassiveSkillPanel& panel = *Get<PassiveSkillPanel>();
    const PartySkillInfo& info = *item.SkillInfo;
    if (item.TakesSkillOff()) {
      panel.ShowAsRemoval(/*ignoresTouches=*/false);
    } else {
      bool isSame =
          panel.ShownPartySkillSetId() == info.PassiveSkillPartySet && panel.ShownPartySkillLevel() == info.Level;
      ShowUsablePartySkill(panel, info, /*isTouchable=*/true, isSame ? panel.ShownEffectPage() : 0);
      panel.GetPartySkillDetailButton()->gameObject().SetActive(true);
      ReplaceAction(panel.GetPartySkillDetailButton()->onClick, item.OnDetailAction);
    }
    panel.SetSelected(item.IsChosen, item.IsInUse);
    _onTapped = item.OnSkillTapped;
  }
  void Initialize() override {
    // Calls a copy, as the action refills the cell.
    Get<LongPressButton>()->onClickEvent.Add(Guard(this, [this] { Action<>{_onTapped}(); }));
  }

  Action<> _onTapped;
};

void PartySkillChoiceList::SetFocus(const String& treeId) {
  for (auto& item : _itemDataList) item.IsChosen = item.SkillInfo->MasterPartySkillTreeId == treeId;
  RefreshItems();
}

float PartySkillChoiceList::CellHeightAtIndex(std::int32_t index) {
  bool isRemoval = index >= 0 && index < _itemDataList.Count() && _itemDataList[index].TakesSkillOff();
  return isRemoval ? RemovalHeight : ItemHeight;
}

void PartySkillChoiceList::PrepareCell(GameObject& cell) { cell.GetOrAdd<PartySkillChoiceCell>(); }

}  // namespace velden
