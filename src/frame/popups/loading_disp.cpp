#include "frame/popups/loading_disp.h"

#include "engine/objects/templates.h"
#include "frame/popups/loading_indicators.h"
#include "frame/tips/tips_loading.h"
#include "storage/local_save_manager.h"

namespace velden {

VELDEN_COMPONENT(LoadingDisp)
constinit Global<LoadingState> LoadingDisp::state;

void LoadingDisp::Created() {
  state->_miniLoading = Templates::Create<MiniLoadingController>("UI/Loading/Prefab/MiniLoading", &gameObject());
  state->_centerLoading = Templates::Create<CenterLoadingController>("UI/Loading/Prefab/CenterLoading", &gameObject());
  state->_miniLoading->Hide();
  state->_centerLoading->Hide();
}

bool LoadingDisp::IsMiniLoadingShown() { return (IsTipsLoadingShown() || state->_holds > 0) && state->_pauses == 0; }

// The tips change only here: where the next scene loads on, one hold ends before the other begins.
void LoadingDisp::LateUpdate() {
  if (state->_tipsLoading) IsTipsLoadingShown() ? state->_tipsLoading->Show() : state->_tipsLoading->Hide();
  Redraw();
}

void LoadingDisp::Redraw() {
  const Ptr<MiniLoadingController>& mini = state->_miniLoading;
  if (mini && mini->gameObject().activeSelf() != IsMiniLoadingShown())
    IsMiniLoadingShown() ? mini->Show() : mini->Hide();
}

void LoadingDisp::ShowCenterLoading() {
  state->_isCenterLoadingShown = true;
  if (state->_centerLoading) state->_centerLoading->Show();
}

void LoadingDisp::HideCenterLoading() {
  state->_isCenterLoadingShown = false;
  if (state->_centerLoading) state->_centerLoading->Hide();
}

void LoadingDisp::InstallTips(const TemplateFile& tips) {
  if (state->_tipsLoading) return;
  GameObject* parent = state->_miniLoading ? state->_miniLoading->gameObject().parent() : nullptr;
  state->_tipsLoading = Templates::Create<TipsLoadingController>(tips, parent);
  state->_tipsLoading->Hide();
}

void LoadingDisp::DestroyTipsLoading() {
  auto tips = std::exchange(state->_tipsLoading, nullptr);
  if (!tips) return;
  tips->Hide();
  tips->gameObject().Destroy();
}

void LoadingDisp::DestroyTipsAndTables() {
  if (state->_tipsLoading) state->_tipsLoading->ReleaseTables();
  DestroyTipsLoading();
}

const OnSavesDeleted tips(LoadingDisp::DestroyTipsAndTables);

Task LoadingDisp::WaitForTipsTables() {
  while (state->_tipsLoading && !state->_tipsLoading->HasTables) co_await NextFrame();
}

LoadingHold::LoadingHold(bool blocksTouches) {
  if (blocksTouches) _block.emplace();
  ++LoadingDisp::state->_holds;
  LoadingDisp::Redraw();
}

void LoadingHold::Release() {
  if (!std::exchange(_isHeld, false)) return;
  _block.reset();
  _hurry.reset();
  --LoadingDisp::state->_holds;
  LoadingDisp::Redraw();
}

LoadingPause::LoadingPause() {
  ++LoadingDisp::state->_pauses;
  LoadingDisp::Redraw();
}

LoadingPause::~LoadingPause() {
  --LoadingDisp::state->_pauses;
  LoadingDisp::Redraw();
}

}  // namespace velden
