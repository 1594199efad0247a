/*
 * Offers the ways to recover stamina as a list of lines, orbs first and then the stamina items.
 * Open fills the texts and lines, sizes the list to them and shows the modal. From then on the
 * stamina display is refreshed each frame, while the orb text changes through the callback given
 * to the orb line.
 */
#include "home/stamina/stamina_item_list_modal.h"

#include <algorithm>

#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "frame/helpers/utility.h"
#include "frame/screens/ui_camera.h"
#include "frame/screens/ui_utility.h"
#include "frame/state/velden_manager.h"
#include "master/enums/items.h"
#include "master/items/tickets.h"
#include "sound/se.h"
#include "ui_parts/recovery/recovery_line.h"

namespace velden {

VELDEN_COMPONENT(StaminaItemListModalController)

void StaminaItemListModalController::Open(Action<> destroyAction) {
  constexpr float LineHeight = 270, MostLinesSeen = 4;
  std::uint32_t orbs = VeldenManager::GetOrbTotalNum();
  _orbAmountText->text = ToText(orbs);
  ShowStamina();
  GenerateRecoverOrb(orbs);
  GenerateRecoverItemList();
  // Counted after both generators have added their lines. Two lines give a height of 540, and from
  // four lines on it stays at 1080.
  float lines = std::min<float>(_listTransform->ChildCount(), MostLinesSeen);
  _list->GetOrAdd<LayoutElement>()->preferredHeight = LineHeight * lines;

  Get<Canvas>()->sortingOrder = SortingOrder;
  DrawWithUICamera(gameObject());
  _destroyAction = std::move(destroyAction);
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

UiParts048Controller* StaminaItemListModalController::AddLine() const {
  auto* line = Templates::Create<UiParts048Controller>("UI/Parts/Prefab/RecoveryLine", _listTransform.get());
  line->SortingOrder = SortingOrder + 1;
  return line;
}

void StaminaItemListModalController::GenerateRecoverOrb(std::uint32_t orbNum) {
  // Only the orb line gets a callback, which rewrites the amount at the top. The item lines pass
  // an empty one.
  AddLine()->Set(EnumItemType::ORB, NameOf(EnumOrbType::FREE), orbNum, Guard(this, [this] { UpdateOrbAmount(); }));
}

// An item with a term is listed only while the player holds it.
void StaminaItemListModalController::GenerateRecoverItemList() {
  // Items whose end has passed by server time drop out here, before the amount held is looked at.
  auto remedies = MasterItemStamina::Instance().FilterAll(
      [](auto& row) { return Utility::CheckExistIDValue(row.Id) && row.End >= Utility::GetServerTimeNow(); });
  remedies.Sort([](auto& a, auto& b) { return a->SortNo < b->SortNo; });
  for (auto& remedy : remedies) {
    std::uint32_t amount = VeldenManager::GetItemAmount(EnumItemType::STAMINA, remedy->Id);
    if (amount > 0 || TextOfItemTerm(remedy->End).IsNullOrEmpty())
      AddLine()->Set(EnumItemType::STAMINA, remedy->Id, amount, {});
  }
}

void StaminaItemListModalController::UpdateOrbAmount() const {
  _orbAmountText->text = UiUtility::GetOrbLimitString(VeldenManager::GetOrbTotalNum());
}

void StaminaItemListModalController::ShowStamina() const {
  std::uint32_t now = VeldenManager::state->questStaminaNow, max = VeldenManager::state->questStaminaMax;
  _nowStaminaText->text = UiUtility::GetStaminaString(now, max);
  _maxStaminaText->text = ToText(max);
  // A maximum of 0 shows an empty gauge instead of dividing by zero. Otherwise 30 of 120 gives
  // 0.25.
  _staminaGauge->SetValue(max ? static_cast<float>(now) / static_cast<float>(max) : 0);
}

void StaminaItemListModalController::UpdateFrame() {
  VeldenModalBaseController::UpdateFrame();
  ShowStamina();
}

void StaminaItemListModalController::OnModalCloseAction() {
  // The action may be empty, as in Open({}). It runs before the base class handles the close.
  if (_destroyAction) _destroyAction();
  VeldenModalBaseController::OnModalCloseAction();
}

}  // namespace velden
