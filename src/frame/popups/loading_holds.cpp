#include "frame/popups/loading_holds.h"

#include "engine/objects/templates.h"
#include "frame/popups/loading_indicators.h"
#include "frame/tips/tips_loading_screen.h"
#include "storage/local_save_manager.h"

namespace velden {

VELDEN_COMPONENT(LoadingIndicators, "LoadingDisp")
constinit Global<LoadingIndicatorsState> LoadingIndicators::state;

void LoadingIndicators::Created() {
  state->_miniLoading = Templates::Create<MiniLoadingIndicator>("UI/Loading/Prefab/MiniLoading", &gameObject());
  state->_centerLoading = Templates::Create<CenterLoadingIndicator>("UI/Loading/Prefab/CenterLoading", &gameObject());
  state->_miniLoading->Hide();
  state->_centerLoading->Hide();
}

bool LoadingIndicators::IsMiniLoadingShown() {
  return (IsTipsLoadingShown() || state->_holds > 0) && state->_pauses == 0;
}

// The tips change only here, because one hold may end just before the next scene's begins.
void LoadingIndicators::LateUpdate() {
  if (state->_tipsLoading) IsTipsLoadingShown() ? state->_tipsLoading->Show() : state->_tipsLoading->Hide();
  UpdateMiniLoading();
}

void LoadingIndicators::UpdateMiniLoading() {
  const Ptr<MiniLoadingIndicator>& mini = state->_miniLoading;
  if (mini && mini->gameObject().activeSelf() != IsMiniLoadingShown())
    IsMiniLoadingShown() ? mini->Show() : mini->Hide();
}

void LoadingIndicators::ShowCenterLoading() {
  state->_isCenterLoadingShown = true;
  if (state->_centerLoading) state->_centerLoading->Show();
}

void LoadingIndicators::HideCenterLoading() {
  state->_isCenterLoadingShown = false;
  if (state->_centerLoading) state->_centerLoading->Hide();
}

void LoadingIndicators::InstallTips(const TemplateFile& tips) {
  if (state->_tipsLoading) return;
  GameObject* parent = state->_miniLoading ? state->_miniLoading->gameObject().parent() : nullptr;
  state->_tipsLoading = Templates::Create<TipsLoadingScreen>(tips, parent);
  state->_tipsLoading->Hide();
}

void LoadingIndicators::DestroyTipsLoading() {
  auto tips = std::exchange(state->_tipsLoading, nullptr);
  if (!tips) return;
  tips->Hide();
  tips->gameObject().Destroy();
}

void LoadingIndicators::DestroyTipsAndTables() {
  if (state->_tipsLoading) state->_tipsLoading->ReleaseTables();
  DestroyTipsLoading();
}

const OnSavesDeleted resetTips(LoadingIndicators::DestroyTipsAndTables);

Task LoadingIndicators::WaitForTipsTables() {
  while (state->_tipsLoading && !state->_tipsLoading->HasTables) co_await NextFrame();
}

LoadingHold::LoadingHold(bool blocksTouches) {
  if (blocksTouches) _block.emplace();
  ++LoadingIndicators::state->_holds;
  LoadingIndicators::UpdateMiniLoading();
}

void LoadingHold::Release() {
  if (!std::exchange(_isHeld, false)) return;
  _block.reset();
  _hurry.reset();
  --LoadingIndicators::state->_holds;
  LoadingIndicators::UpdateMiniLoading();
}

LoadingPause::LoadingPause() {
  ++LoadingIndicators::state->_pauses;
  LoadingIndicators::UpdateMiniLoading();
}

LoadingPause::~LoadingPause() {
  --LoadingIndicators::state->_pauses;
  LoadingIndicators::UpdateMiniLoading();
}

}  // namespace velden
