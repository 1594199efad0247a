#include "roster/thumbnails/accessory_thumbnail.h"

#include "api/box/accessories.h"
#include "engine/objects/templates.h"
#include "master/accessories/accessories.h"
#include "roster/accessories/accessory_common.h"
#include "roster/accessories/accessory_detail_modal.h"
#include "sound/se.h"
#include "state/roster/owned.h"

namespace velden {

VELDEN_COMPONENT(AccessoryThumbnail, "AccessoryThumbnailController")

namespace {
// An accessory that nobody owns, just to look at.
Ref<CommonBoxAccessory> SampleOfKind(const String& masterId, bool isFullyGrown) {
  auto kind = MasterAccessory::Instance().Find(masterId);
  if (!kind) return nullptr;
  auto sample = New<CommonBoxAccessory>(masterId, masterId, 1u, kind->DefaultPassiveSkill);
  if (isFullyGrown) sample->Level = AccessoryCommon::GetAccessoryLevelMax(sample);
  return sample;
}
}  // namespace

void AccessoryThumbnail::Set(const String& accessoryId, bool isFullyGrown, AccessoryMenu menuType) {
  bool isOwned = AccessoryCommon::IsUniqueId(accessoryId);
  Set(isOwned ? Owned::Accessory(accessoryId) : SampleOfKind(accessoryId, isFullyGrown), menuType);
  _showsHighestLevel = isFullyGrown;
}

void AccessoryThumbnail::Set(const Ref<CommonBoxAccessory>& accessoryInfo, AccessoryMenu menuType) {
  _menuType = menuType;
  _showsHighestLevel = false;
  SetFocus(/*focus=*/false, /*multi=*/false);
  ShowPlusSign(false);
  SetSlotLock(/*isLocked=*/false, /*unlockLevel=*/0);
  if (_longPressButton) {
    _longPressButton->onClickEvent.Clear();
    _longPressButton->onClickEvent.Add(Guard(this, [this] {
      if (OnThumbnailClicked) OnThumbnailClicked();
    }));
  }
  auto kind = accessoryInfo ? MasterAccessory::Instance().Find(accessoryInfo->MasterAccessoryId) : nullptr;
  _accessoryInfo = kind ? accessoryInfo : nullptr;
  _emptySlot->SetActive(!kind);
  if (!kind) return ShowEmptySlot();

  ShowBg();
  ShowRarity(kind->Rarity, ToText(kind->Rarity));
  SetMainInfo(true, Format("Lv.{0}", accessoryInfo->Level));
  _passiveSkillNames->Set(accessoryInfo->PassiveSkill);
  _protectionMark->SetActive(accessoryInfo->IsProtected);
  if (_heldIconPath.IsNull() || kind->ThumbnailId != _heldIconPath) {
    _heldIconPath = String();
    return RequestLook();
  }
  _icon->gameObject().SetActive(true);
  OfferOnlyDetails();
  ShowWithoutLoading();
}

void AccessoryThumbnail::ShowEmptySlot() {
  HideBg();
  _icon->gameObject().SetActive(false);
  HideRarityIcon();
  SetMainInfo(false, "");
  _passiveSkillNames->Clear();
  _protectionMark->SetActive(false);
  ClearPressListeners();
  ShowWithoutLoading();
}

AccessoryThumbnail::Look AccessoryThumbnail::FindLook() const {
  auto kind = MasterAccessory::Instance().Find(_accessoryInfo->MasterAccessoryId);
  return kind ? Look{{{_icon, kind->ThumbnailId}}} : Look{};
}

void AccessoryThumbnail::CompleteLook(const Look& look) {
  if (!look.pictures.empty()) _heldIconPath = look.pictures.front().second;
  OfferOnlyDetails();
}

void AccessoryThumbnail::ShowPlusSign(bool plus) {
  IsPlus = plus;
  _plusMark->SetActive(plus);
}

void AccessoryThumbnail::ShowAsRemoval(bool isShown) {
  IsRemoval = isShown;
  _removalBlock->SetActive(isShown);
}

void AccessoryThumbnail::SetSlotLock(bool isLocked, std::uint32_t unlockLevel) {
  IsSlotLocked = isLocked;
  _lock->SetActive(isLocked);
  _unlockText->text = unlockLevel ? Format("Lv.{0}で解放", unlockLevel) : String("");
}

void AccessoryThumbnail::ShowWorn(bool isWorn, bool byOther) const {
  _wornMark->SetActive(isWorn && !byOther);
  _wornByAnotherMark->SetActive(isWorn && byOther);
}

void AccessoryThumbnail::ShowCombatPowerMark(bool isShown) const {
  _levelBlock->SetActive(!isShown);
  _markedLevelBlock->SetActive(isShown);
}

void AccessoryThumbnail::OpenDetailModal() {
  if (!_accessoryInfo) return;
  GameObject* modal = CreateDetailView(AccessoryDetailModal::PREFAB, Se::SND_SYSTEM_INFOMENU);
  if (!modal) return;
  modal->GetOrAdd<AccessoryDetailModal>()->Open(_accessoryInfo, {.buildupAction = OnBuildupButtonClicked,
                                                                 .skillChangeAction = OnSkillChangeButtonClicked,
                                                                 .onProtectionChanged = OnProtectionChanged,
                                                                 .showsHighestLevel = _showsHighestLevel,
                                                                 .menuType = _menuType});
}

}  // namespace velden
