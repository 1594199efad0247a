#include "roster/party_skills/learn_lists.h"

#include "roster/cards/button_actions.h"
#include "roster/skills/party_skill_card.h"

namespace velden {

VELDEN_COMPONENT(PartySkillsToLearnList, "BuildupCharacteristicAcquiredAcquireVerticalViewController")
VELDEN_COMPONENT(LearnedPartySkillList, "BuildupCharacteristicAcquiredUseVerticalViewController")

namespace {

void SetDetailAction(Button& button, const Action<>& action) {
  button.gameObject().SetActive(bool(action));
  ReplaceAction(button.onClick, action);
}

}  // namespace

class PartySkillToLearnCell : public ListCellOf<PartySkillEntry> {
  void ShowItem(const PartySkillEntry& item) override {
    auto* card = Get<PartySkillCard>();
    card->OnLearnClicked = item.OnLearn;
    card->Set(*item.SkillInfo, {.marksLearned = item.MarksLearned, .hasLearnButton = true});
    SetDetailAction(*card->GetPartySkillDetailButton(), item.OnDetailAction);
  }
};

class LearnedPartySkillCell : public ListCellOf<PartySkillEntry> {
  void ShowItem(const PartySkillEntry& item) override {
    auto* panel = Get<PassiveSkillPanel>();
    ShowPartySkill(*panel, *item.SkillInfo);
    SetDetailAction(*panel->GetPartySkillDetailButton(), item.OnDetailAction);
  }
};

void PartySkillsToLearnList::PrepareCell(GameObject& cell) { cell.GetOrAdd<PartySkillToLearnCell>(); }

void LearnedPartySkillList::PrepareCell(GameObject& cell) { cell.GetOrAdd<LearnedPartySkillCell>(); }

}  // namespace velden
