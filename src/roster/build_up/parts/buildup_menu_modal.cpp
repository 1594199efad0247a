#include "roster/build_up/parts/buildup_menu_modal.h"

#include "engine/objects/templates.h"
#include "frame/scenes/scene_opening.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(CanvasBuildupMenuModalController)

void CanvasBuildupMenuModalController::Set() {
  using enum PartyShortcutManager::ShortcutType;
  OnClick(_buildUpRiderButton, [this] { MoveShortcutScreen(BUILDUP_RIDR); });
  OnClick(_buildUpTavrinButton, [this] { MoveShortcutScreen(BUILDUP_TAVRIN); });
  OnClick(_riderPotentialButton, [this] { MoveShortcutScreen(BUILDUP_RIDER_POTENTIAL); });
  OnClick(_trustButton, [this] { MoveShortcutScreen(BUILDUP_TRUST); });
  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void CanvasBuildupMenuModalController::MoveShortcutScreen(PartyShortcutManager::ShortcutType type) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  auto shortcut = PartyShortcutManager::Keep({SceneName::Buildup, SceneName::Raid, SceneName::Tower});
  shortcut->Type = type;
  shortcut->CopyFromPartyIndex = CopyFromPartyIndex;
  if (BackScreen != PartyShortcutManager::BackScreenType::NONE) shortcut->BackScreen = BackScreen;
  shortcut->PartyInfo = TagInfo;
  if (OnFinishAction) OnFinishAction();
  LoadScene(this, SceneName::Buildup, {.isInHistory = true});
}

void CanvasBuildupMenuModalController::OnModalCloseAction() {
  if (OnFinishAction) OnFinishAction();
  VeldenModalBaseController::OnModalCloseAction();
}

}  // namespace velden
