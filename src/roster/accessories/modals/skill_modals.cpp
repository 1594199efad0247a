#include "roster/accessories/modals/skill_modals.h"

#include "api/box/accessories.h"
#include "api/box/accessory_calls.h"
#include "api/shared/item.h"
#include "roster/accessories/skill_ranks.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(AccessorySkillListModal, "AccessorySkillListModalController")
VELDEN_COMPONENT(AccessorySkillResultModal, "AccessorySkillReplaceController")

void AccessorySkillListModal::Open(const CommonBoxAccessory& accessory) {
  _skillTable->Set(accessory);
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void AccessorySkillResultModal::Open(const OutputBoxAccessorySkillBulk& answer, const String& oldSkill,
                                     const CommonAllItem& costItem, std::uint32_t batchSize) {
  const String& newSkill = answer.Accessory->PassiveSkill;
  bool isChange = newSkill != oldSkill;
  if (isChange) PlaySe(Se::SND_SYSTEM_LB_RANKUP);
  _headText->text = isChange ? "装飾品特性が変化しました" : "装飾品特性 変化なし";
  _oldSkillText->text = AccessorySkillRanks::NameOf(oldSkill);
  _newSkillText->text = AccessorySkillRanks::NameOf(newSkill);
  _newSkillMark->SetActive(isChange);
  _arrow->SetActive(isChange);

  _itemThumbnail->Set(static_cast<EnumItemType>(costItem.ItemType), costItem.ItemId, 0);
  _usedCountText->text = ToText(static_cast<std::int32_t>(batchSize) - answer.Remaining);
  _returnedCountText->text = ToText(answer.Remaining);
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void AccessorySkillResultModal::CloseByButton() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  ModalClose();
}

}  // namespace velden
