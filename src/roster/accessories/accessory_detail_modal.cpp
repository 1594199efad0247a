#include "roster/accessories/accessory_detail_modal.h"

#include "api/box/accessories.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/accessories/accessories.h"
#include "roster/accessories/accessory_common.h"
#include "roster/accessories/parts/info_panel.h"
#include "sound/se.h"
#include "state/roster/owned.h"

namespace velden {

VELDEN_COMPONENT(AccessoryDetailModal, "AccessoryDetailModalController")

void AccessoryDetailModal::Open(const Ref<CommonBoxAccessory>& accessoryInfo, const AccessoryDetailOptions& options) {
  auto kind = AccessoryCommon::KindOf(*accessoryInfo);
  _nameText->text = kind->DisplayName;
  _descriptionText->text = kind->Description;
  ShowThumbnail(accessoryInfo);
  ShowAccessoryStats(*_accessoryStats, accessoryInfo, /*showsNextLevel=*/false);
  SetLinkButtons(accessoryInfo, options);
  SetProtection(*accessoryInfo, options);
  ModalOpen();
}

void AccessoryDetailModal::ShowThumbnail(const Ref<CommonBoxAccessory>& accessoryInfo) const {
  _thumbnail->Set(accessoryInfo, AccessoryMenu::NONE);
  _thumbnail->ShowInfoBlock();
  _thumbnail->EnableLongPress(false);
  _thumbnail->ShowPassiveSkill(false);
}

void AccessoryDetailModal::SetLinkButtons(const Ref<CommonBoxAccessory>& accessoryInfo,
                                          const AccessoryDetailOptions& options) {
  _highestLevelNote->SetActive(options.showsHighestLevel);
  _linkButtons->SetActive(!options.showsHighestLevel && (options.buildupAction || options.skillChangeAction));
  _buildupButton->interactable =
      options.buildupAction && accessoryInfo->Level < AccessoryCommon::GetAccessoryLevelMax(accessoryInfo);
  _changeSkillButton->interactable =
      options.skillChangeAction && IsId(AccessoryCommon::KindOf(*accessoryInfo)->PassiveRandomTable);
  OnClick(_buildupButton, [this, openScreen = options.buildupAction] { LeaveFor(openScreen); });
  OnClick(_changeSkillButton, [this, openScreen = options.skillChangeAction] { LeaveFor(openScreen); });
}

void AccessoryDetailModal::SetProtection(const CommonBoxAccessory& accessory, const AccessoryDetailOptions& options) {
  String id = accessory.AccessoryId;
  _protection->gameObject().SetActive(options.menuType != AccessoryMenu::NONE && AccessoryCommon::IsUniqueId(id));
  _protection->Set(accessory, options.menuType);
  _protection->OnProtectionChanged = Guard(this, [this, id, changed = options.onProtectionChanged](bool isProtected) {
    ShowThumbnail(Owned::Accessory(id));
    if (changed) changed(isProtected);
  });
}

// It closes at once, without its animation.
void AccessoryDetailModal::LeaveFor(const Action<>& openScreen) {
  if (gameObject().IsDoomed()) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  OnModalCloseAction();
  openScreen();
}

}  // namespace velden
