#include "roster/accessories/parts/info_panel.h"

#include "api/box/accessories.h"
#include "api/shared/stats.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "frame/screens/sub_screen.h"
#include "master/accessories/accessories.h"
#include "roster/accessories/accessory_common.h"
#include "roster/accessories/modals/skill_modals.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(AccessoryInfoPanel, "AccessoryInfo")

void ShowAccessoryStats(const AccessoryStats& stats, const Ref<CommonBoxAccessory>& accessory, bool showsNextLevel) {
  bool showsNext = showsNextLevel && accessory->Level < AccessoryCommon::GetAccessoryLevelMax(accessory);
  CommonAllParameter next =
      showsNext ? AccessoryCommon::StatsOf(*accessory, accessory->Level + 1) : CommonAllParameter{};
  stats.Set(AccessoryCommon::StatsOf(*accessory, accessory->Level), showsNext ? &next : nullptr,
            {.passiveSkillId = accessory->PassiveSkill,
             .passiveRandomTableId = AccessoryCommon::KindOf(*accessory)->PassiveRandomTable});
}

void AccessoryInfoPanel::Created() {
  OnClick(_skillListButton, &AccessoryInfoPanel::OnSkillListButtonClicked);
  _protection->OnProtectionChanged = Guard(this, [this](bool isProtected) {
    if (OnProtectionChanged) OnProtectionChanged(isProtected);
  });
}

void AccessoryInfoPanel::Set(const Ref<CommonBoxAccessory>& accessoryInfo, bool showsNextLevel,
                             AccessoryMenu menuType) {
  bool isShown = accessoryInfo && IsId(accessoryInfo->MasterAccessoryId);
  _accessory = isShown ? accessoryInfo : nullptr;
  _infoBlock->SetActive(isShown);
  _unselectedNote->SetActive(!isShown);
  if (!isShown) return;

  auto kind = AccessoryCommon::KindOf(*_accessory);
  _rarityText->text = ToText(kind->Rarity);
  _levelText->text = Format("Lv.{0} / {1}", _accessory->Level, AccessoryCommon::GetAccessoryLevelMax(_accessory));
  _nameText->text = kind->DisplayName;

  _thumbnail->Set(kind->Id, /*isFullyGrown=*/false, menuType);
  _thumbnail->HideRarityIcon();
  _thumbnail->HideInfoBlock();
  _thumbnail->EnableLongPress(false);
  _thumbnail->ShowPassiveSkill(false);

  ShowAccessoryStats(*_accessoryStats, _accessory, showsNextLevel);
  _protection->Set(*_accessory, menuType);
}

void AccessoryInfoPanel::ShowOtherWearer(std::uint32_t tagOrder) const {
  _wornByAnotherBlock->SetActive(tagOrder != 0);
  _wornByAnotherText->text = Format("タッグ{0}で装備中", tagOrder);
}

Task AccessoryInfoPanel::OnSkillListButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<AccessorySkillListModal> modal(AccessorySkillListModal::PREFAB);
  modal->Open(*_accessory);
  co_await modal.Closed();
}

}  // namespace velden
