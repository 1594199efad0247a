#include "frame/screens/sub_screen.h"

#include "engine/ui/canvas.h"
#include "frame/helpers/utility.h"
#include "frame/input/input_locks.h"
#include "frame/popups/loading_disp.h"
#include "frame/screens/ui_camera.h"
#include "home/menu/global_menu.h"
#include "home/menu/header.h"
#include "sound/se.h"

namespace velden {
namespace {

constexpr std::int32_t SubScreenOrder = 101;

Task DestroyByBackKey(Ptr<GameObject> screen) {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  if (screen) screen->Destroy();
  co_return;
}

void GiveCanvas(GameObject& screen, const SubScreenOptions& options) {
  auto* canvas = screen.Get<Canvas>();
  if (!canvas && options.parent && !options.order) return;
  if (!canvas) {
    canvas = screen.Add<Canvas>();
    canvas->sortingOrder = SubScreenOrder;
  }
  if (options.order) canvas->sortingOrder = options.order;
  DrawWithUICamera(screen);
}

}  // namespace

SubScreenBase::SubScreenBase(const String& path, const SubScreenOptions& options) {
  _wasFooterShown = GlobalMenuController::Instance()->IsShown();
  _wasHeaderShown = HeaderController::CheckInstance() && HeaderController::Instance()->IsShown();
  _wasBackKeyEnabled = GlobalMenuController::IsCheckBackKeyEnable();
  _backDepth = GlobalMenuController::BackKeyDepth();
  _looseBlocks = TouchInvalidController::LooseCount();
  _loadingBlocks = LoadingDisp::state->_touchInvalid;
  Hide(options);

  auto file = Utility::ResourceLoad<TemplateFile>(path);
  _object = file ? Templates::Create(*file, options.parent.get()) : Templates::Create(path, options.parent.get());
  GiveCanvas(*_object, options);

  // An opener may outlive the scene: all is given back before the next scene sets up its own.
  _onSceneLeft = [this](const Scene&, const Scene&) { End(); };
  World::Current().onSceneLeft.Add(_onSceneLeft);
}

SubScreenBase::~SubScreenBase() {
  World::Current().onSceneLeft.Remove(_onSceneLeft);
  End();
}

void SubScreenBase::Hide(const SubScreenOptions& options) {
  if (options.hidesFooter) GlobalMenuController::Instance()->SetShown(false);
  if (options.hidesHeader && _wasHeaderShown) HeaderController::Instance()->Off();
  if (!options.opener) return;
  _opener = options.opener->GetOrAdd<CanvasGroup>();
  _openerAlpha = std::exchange(_opener->alpha.value, 0.0f);
  _openerTookTouches = std::exchange(_opener->blocksRaycasts.value, false);
}

SubScreenBase::Closing SubScreenBase::Closed() {
  if (_object && GlobalMenuController::BackKeyDepth() <= _backDepth)
    GlobalMenuController::PushBackFunc([screen = _object] { return DestroyByBackKey(screen); });
  return Closing(*this);
}

bool SubScreenBase::Closing::IsOver() {
  if (!_screen._object) _screen.End();
  return _screen._isOver;
}

void SubScreenBase::End() {
  if (std::exchange(_isOver, true)) return;
  if (_object) _object->Destroy();
  if (_opener) {
    _opener->alpha = _openerAlpha;
    _opener->blocksRaycasts = _openerTookTouches;
  }

  GlobalMenuController::EraseStack(GlobalMenuController::BackKeyDepth() - _backDepth);
  if (GlobalMenuController::CheckInstance()) {
    GlobalMenuController::Instance()->SetCheckBackKeyEnable(_wasBackKeyEnabled);
    GlobalMenuController::Instance()->SetShown(_wasFooterShown);
  }
  if (HeaderController::CheckInstance()) {
    auto header = HeaderController::Instance();
    _wasHeaderShown ? header->On() : header->Off();
  }

  for (int left = TouchInvalidController::LooseCount() - _looseBlocks; left > 0; --left) {
    if (LoadingDisp::state->_touchInvalid <= _loadingBlocks)
      TouchInvalidController::Hide();
    else if (LoadingDisp::IsShowCenterLoading())
      LoadingDisp::HideCenterLoading();
    else
      LoadingDisp::HideMiniLoading();
  }
}

}  // namespace velden
