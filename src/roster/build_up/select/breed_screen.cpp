#include "roster/build_up/select/breed_screen.h"

#include "api/tutorial/tutorial_twin.h"
#include "frame/scenes/party_shortcut.h"
#include "master/system/tutorial.h"
#include "roster/build_up/select/step_select.h"
#include "state/roster/owned.h"

namespace velden {

VELDEN_COMPONENT(BuildupBreedController)

void BuildupBreedController::Init(PartyRiderListController::SelectMode mode) {
  auto shortcut = PartyShortcutManager::Find();
  if (shortcut && shortcut->PartyInfo)
    OpenByShortcut(*shortcut, mode);
  else
    OpenRiderList(mode, /*isShortcut=*/false);
}

void BuildupBreedController::OpenByShortcut(const PartyShortcutManager& shortcut,
                                            PartyRiderListController::SelectMode mode) {
  using enum PartyShortcutManager::ShortcutType;
  const CommonPartyTag& tag = *shortcut.PartyInfo;
  Ref<RiderInfo> rider = Owned::Rider(tag.Rider->RiderId);
  bool needsTrustGuide = shortcut.Type == BUILDUP_TRUST && !HasCompleted(EnumTutorialForcedOperation::TRUST_LEVEL_UP);
  if (!rider || needsTrustGuide) return OpenRiderList(mode, /*isShortcut=*/true);

  auto openSteps = [&](BuildupBreedType type, const Ref<TavrinInfo>& tavrin = nullptr) {
    auto* steps = _levelBreakSelectController.Create(&gameObject());
    _screen = &steps->gameObject();
    steps->Init(rider, tavrin, type, /*isShortcut=*/true);
  };
  if (shortcut.Type == BUILDUP_RIDR) openSteps(BuildupBreedType::LEVELUP);
  if (shortcut.Type == BUILDUP_TAVRIN)
    openSteps(BuildupBreedType::LEVELUP, Owned::Tavrin(tag.Rider->CategoryId, tag.Tavrin->TavrinId));
  if (shortcut.Type == BUILDUP_RIDER_POTENTIAL) openSteps(BuildupBreedType::POTENTIAL);
  if (shortcut.Type == BUILDUP_TRUST) openSteps(BuildupBreedType::TRUST);
}

void BuildupBreedController::OpenRiderList(PartyRiderListController::SelectMode mode, bool isShortcut) {
  auto* riders = _riderSelectObj.Create(&gameObject());
  _screen = &riders->gameObject();
  riders->Mode = mode;
  riders->RiderIdDirect = std::exchange(RiderIdDirect, "");
  riders->IsShortCut = isShortcut;
  riders->OnDestroyAction = Guard(this, [this](bool) { gameObject().Destroy(); });
}

void BuildupBreedController::Update() {
  if (!_screen) gameObject().Destroy();
}

}  // namespace velden
