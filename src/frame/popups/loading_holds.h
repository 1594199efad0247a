// What the player sees while the game waits: the little egg ("mini"), a plain indicator ("center"), or a whole screen
// with tips.
#pragma once
#include "engine/app/hurry.h"
#include "engine/objects/world.h"
#include "frame/input/input_locks.h"

namespace velden {

class CenterLoadingIndicator;
class MiniLoadingIndicator;
class TipsLoadingScreen;
struct TemplateFile;

struct LoadingIndicatorsState {
  Ptr<TipsLoadingScreen> _tipsLoading;
  Ptr<MiniLoadingIndicator> _miniLoading;
  Ptr<CenterLoadingIndicator> _centerLoading;
  int _holds = 0, _pauses = 0, _tipsHolds = 0;  // how many LoadingHold, LoadingPause and TipsHold live
  bool _isCenterLoadingShown = false;
};

//   LoadingHold loading;  // and touches are blocked
//   co_await ...;
class LoadingIndicators : public Component {
 public:
  static bool IsMiniLoadingShown();

  static void ShowCenterLoading();
  static void HideCenterLoading();
  static bool IsCenterLoadingShown() { return state->_isCenterLoadingShown; }

  // A TipsHold shows the screen with tips and the mini indicator. Code that knows the screen's template installs it
  // first.
  static void InstallTips(const TemplateFile& tips);
  static bool IsTipsLoadingShown() { return state->_tipsHolds > 0; }
  static void DestroyTipsLoading();
  static void DestroyTipsAndTables();
  static Task WaitForTipsTables();

  static constinit Global<LoadingIndicatorsState> state;
  void Created() override;
  void LateUpdate() override;

 private:
  friend class LoadingHold;
  friend class LoadingPause;
  static void UpdateMiniLoading();
};

// Shows the mini indicator and blocks touches while it lives. There can be several at once.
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

// Covers the screen with tips while it lives. Code that loads a battle or a story holds one until the first picture is
// ready. If the next scene takes over with its own, the same tip stays.
class TipsHold {
 public:
  TipsHold() { ++LoadingIndicators::state->_tipsHolds; }
  TipsHold(const TipsHold&) = delete;
  ~TipsHold() { --LoadingIndicators::state->_tipsHolds; }
};

// For asking the player something: hides the mini indicator and lets touches through while it lives.
class LoadingPause {
 public:
  LoadingPause();
  LoadingPause(const LoadingPause&) = delete;
  ~LoadingPause();

 private:
  SteadyPace _pace;
  InputLockPause _lockPause;
};

}  // namespace velden
