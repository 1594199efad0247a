#include "roster/build_up/select/breed_screen.h"

#include "api/tutorial/tutorial_twin.h"
#include "master/system/tutorial.h"
#include "roster/build_up/select/rider_list.h"
#include "roster/build_up/select/step_select.h"
#include "roster/party/party_shortcut.h"
#include "state/roster/owned.h"

namespace velden {

VELDEN_COMPONENT(BuildupBreedController)

void BuildupBreedController::Init(BuildupBreedType type) {
  auto shortcut = PartyShortcutManager::Find();
  if (shortcut && shortcut->PartyInfo)
    OpenByShortcut(*shortcut, type);
  else
    OpenRiderList(type, /*isShortcut=*/false);
}

void BuildupBreedController::OpenByShortcut(const PartyShortcutManager& shortcut, BuildupBreedType type) {
  using enum PartyShortcutManager::ShortcutType;
  const CommonPartyTag& tag = *shortcut.PartyInfo;
  Ref<RiderInfo> rider = Owned::Rider(tag.Rider->RiderId);
  bool needsTrustGuide = shortcut.Type == BUILDUP_TRUST && !HasCompleted(EnumTutorialForcedOperation::TRUST_LEVEL_UP);
  if (!rider || needsTrustGuide) return OpenRiderList(type, /*isShortcut=*/true);

  auto openSteps = [&](BuildupBreedType build, const Ref<TavrinInfo>& tavrin = nullptr) {
    auto* steps = _levelBreakSelectController.Create(&gameObject());
    _screen = &steps->gameObject();
    steps->Init(rider, tavrin, build, /*isShortcut=*/true);
  };
  if (shortcut.Type == BUILDUP_RIDR) openSteps(BuildupBreedType::LEVELUP);
  if (shortcut.Type == BUILDUP_TAVRIN)
    openSteps(BuildupBreedType::LEVELUP, Owned::Tavrin(tag.Rider->CategoryId, tag.Tavrin->TavrinId));
  if (shortcut.Type == BUILDUP_RIDER_POTENTIAL) openSteps(BuildupBreedType::POTENTIAL);
  if (shortcut.Type == BUILDUP_TRUST) openSteps(BuildupBreedType::TRUST);
}

void BuildupBreedController::OpenRiderList(BuildupBreedType type, bool isShortcut) {
  auto* riders = _riderSelectObj.Create(&gameObject());
  _screen = &riders->gameObject();
  riders->Open(type, std::exchange(RiderIdDirect, ""), isShortcut);
}

void BuildupBreedController::Update() {
  if (!_screen || _screen->IsDoomed()) gameObject().Destroy();
}

}  // namespace velden
