/*
 * Shows how many paid and free orbs the player has, and their sum, and leads to a further modal
 * about time limits. Set reads both amounts from the shared state before it opens the modal, so
 * the texts don't follow later changes.
 */
#include "home/stamina/orb_total_modal.h"

#include "engine/ui/canvas.h"
#include "frame/state/velden_manager.h"
#include "master/enums/items.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(OrbTotalCountModalController)

namespace {

// Where both platforms have some, the one that comes last counts.
std::uint64_t OrbsOfKind(EnumOrbType kind) {
  std::uint64_t found = 0;
  // Keys join system and kind with two hyphens. A match replaces the amount: entries of 30 and
  // then 20 give 20, not 50.
  if (auto* orbs = VeldenManager::state->itemDict.Find(EnumItemType::ORB))
    for (auto& [key, amount] : *orbs)
      for (EnumOsType system : {EnumOsType::ANDROID, EnumOsType::IOS})
        if (key == Format("{0}--{1}", system, kind)) found = amount;
  return found;
}

}  // namespace

void OrbTotalCountModalController::Initialize() {
  SetUsualCloseAction();
  OnClick(_btn015, &OrbTotalCountModalController::OnTimeLimitButtonClicked);
}

void OrbTotalCountModalController::Set() {
  std::uint64_t paid = OrbsOfKind(EnumOrbType::PAY), free = OrbsOfKind(EnumOrbType::FREE);
  _blockChargeCount->text = ToText(paid);
  _blockNoChargeCount->text = ToText(free);
  _blockTotalCount->text = ToText(paid + free);
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

void OrbTotalCountModalController::OnTimeLimitButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  // One step above this modal's own order, so the new one is drawn over it.
  _chargeOrbTimeLimitModalController.Create()->Get<Canvas>()->sortingOrder = Get<Canvas>()->sortingOrder + 1;
}

}  // namespace velden
