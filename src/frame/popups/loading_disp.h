// What the player sees while the game waits: the little egg, a plain indicator, or a whole screen with tips.
#pragma once
#include "engine/app/hurry.h"
#include "engine/objects/world.h"
#include "frame/input/input_locks.h"

namespace velden {

class CenterLoadingController;
class MiniLoadingController;
class TipsLoadingController;
struct TemplateFile;

struct LoadingState {
  Ptr<TipsLoadingController> _tipsLoading;
  Ptr<MiniLoadingController> _miniLoading;
  Ptr<CenterLoadingController> _centerLoading;
  int _holds = 0, _pauses = 0;  // how many LoadingHold and LoadingPause live
  bool _isShowTipsLoading = false, _isShowCenterLoading = false;
};

//   LoadingHold loading;  // and touches are blocked
//   co_await ...;
class LoadingDisp : public Component {
 public:
  static bool IsShowMiniLoading();

  static void ShowCenterLoading();
  static void HideCenterLoading();
  static bool IsShowCenterLoading() { return state->_isShowCenterLoading; }

  // The screen with tips comes with the mini indicator. Whoever knows its template installs it first.
  static void SetTipsLoading(const TemplateFile& tips);
  static void ShowTipsLoading();
  static void HideTipsLoading();
  static bool IsShowTipsLoading() { return state->_isShowTipsLoading; }
  static void DestroyTipsLoading();
  static void ResetTipsLoading();  // releases the tips' tables
  static Task WaitTipsMasterLoad();

  static constinit Global<LoadingState> state;
  void Created() override;

 private:
  friend class LoadingHold;
  friend class LoadingPause;
  static void Redraw();
};

// Shows the mini indicator and blocks touches while it lives, whoever else does so.
class LoadingHold {
 public:
  explicit LoadingHold(bool blocksTouches = true);
  LoadingHold(const LoadingHold&) = delete;
  ~LoadingHold() { Release(); }
  void Release();

 private:
  std::optional<TouchBlock> _block;
  std::optional<Hurry> _hurry{std::in_place};
  bool _isHeld = true;
};

// Nobody is seen to wait while it lives, and touches count: the player is asked something.
class LoadingPause {
 public:
  LoadingPause();
  LoadingPause(const LoadingPause&) = delete;
  ~LoadingPause();

 private:
  SteadyPace _pace;
  TouchPause _touches;
};

}  // namespace velden
