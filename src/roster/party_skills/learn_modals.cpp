#include "roster/party_skills/learn_modals.h"

#include "master/enums/items.h"
#include "sound/se.h"
#include "state/roster/party_skill.h"

namespace velden {

VELDEN_COMPONENT(PartySkillConfirmModal, "BuildupCharacteristicAcquiredYesNoModalController")
VELDEN_COMPONENT(PartySkillResultModal, "BuildupCharacteristicAcquiredFixModalController")
VELDEN_COMPONENT(PartySkillNextLevelModal, "BuildupCharacteristicAcquiredNewModalController")

void PartySkillLearnModal::Open(const PartySkillInfo& info) {
  Display(info);
  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void PartySkillLearnModal::OnConfirmButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  *result = true;
  CloseByButton();
}

void PartySkillLearnModal::CloseByButton() {
  if (PlaysCancelSound()) PlaySe(Se::SND_SYSTEM_CANCEL);
  ModalClose();
}

void PartySkillConfirmModal::Display(const PartySkillInfo& info) {
  _titleText->text = "特性修得の巻紙を消費して修得";
  _card->Set(info, {.framesConditions = true});
  std::uint32_t held = PartySkill::GetLearnItemAmount(), cost = info.ItemsForUnmetConditions;
  _costRow->Set(EnumItemType::MISC, PartySkill::GetLearnItemId(), cost, held, held - cost, {.mayBeNegative = true});
  _shortageText->SetActive(held < cost);
  _confirmButton->interactable = held >= cost;
  _confirmButton->label->text = info.Level == 1 ? "修得する" : "Lvアップする";
  OnClick(_confirmButton, [this] { OnConfirmButtonClicked(); });
}

void PartySkillResultModal::Display(const PartySkillInfo& info) {
  _titleText->text = "パーティ特性修得";
  ShowPartySkill(*_panel, info);
  _howToSetHint->SetActive(info.Level == 1);  // no party can have it yet
}

void PartySkillNextLevelModal::Display(const PartySkillInfo& info) {
  _titleText->text = "新パーティ特性解放";
  _headerDetailText->text = "パーティ特性修得により、\n次のLvが解放されました。";
  _card->Set(info);
  _levelUpButton->label->text = Format("Lv.{0}修得", info.Level);
  OnClick(_levelUpButton, [this] { OnConfirmButtonClicked(); });
}

}  // namespace velden
