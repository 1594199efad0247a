#pragma once

#include <cstdint>

namespace cloth {

// Something that runs once per frame: a skeleton, or a constraint that moves its joints.
class Runnable {
 public:
  enum Switch : uint32_t { MAY_RUN = 1, MAY_BE_DRAWN = 2, SELECTED = 4, FIXED = 8, VISIBLE = 16 };
  enum RunState : uint32_t { DISABLED, STARTING, RUNNING, ENDING, ENDED };
  enum DrawView : uint32_t {
    VIEW_0 = 1 << 0,
    VIEW_1 = 1 << 1,
    VIEW_2 = 1 << 2,
    VIEW_3 = 1 << 3,
    VIEW_4 = 1 << 4,
    VIEW_5 = 1 << 5,
    VIEW_6 = 1 << 6,
    VIEW_7 = 1 << 7,
    VIEW_OVERLAY = 1 << 8,
    VIEW_COMMON = 1 << 9,
  };
  enum GroupFlag : uint32_t { GROUP_FLAG_COUNT = 4 };

  Runnable() = default;
  Runnable(const Runnable&) = delete;
  Runnable& operator=(const Runnable&) = delete;
  virtual ~Runnable() = default;

  virtual void Setup() {}
  // Runs once per frame. This version only moves the run state one step on; the first step calls Setup.
  virtual void Update();
  virtual void LateUpdate() {}
  virtual void Sync() {}

  bool IsEnabled() const { return _runState == STARTING || _runState == RUNNING; }
  bool IsRunning() const { return _runState == RUNNING && MayRun(); }
  bool IsDrawn() const { return _runState == RUNNING && MayBeDrawn() && IsVisible(); }

  bool MayRun() const { return _switches & MAY_RUN; }
  bool MayBeDrawn() const { return _switches & MAY_BE_DRAWN; }
  bool IsSelected() const { return _switches & SELECTED; }
  bool IsFixed() const { return _switches & FIXED; }
  bool IsVisible() const { return _switches & VISIBLE; }
  void SetMayRun(bool on) { SetSwitch(MAY_RUN, on); }
  void SetMayBeDrawn(bool on) { SetSwitch(MAY_BE_DRAWN, on); }
  void SetSelected(bool on) { SetSwitch(SELECTED, on); }
  void SetFixed(bool on) { SetSwitch(FIXED, on); }
  void SetVisible(bool on) { SetSwitch(VISIBLE, on); }

  uint32_t GetSwitches() const { return _switches; }
  void SetSwitches(uint32_t switches) { _switches = switches; }
  uint32_t GetRunState() const { return _runState; }
  void SetRunState(uint32_t state) { _runState = state; }
  uint32_t GetParameter() const { return _parameter; }
  void SetParameter(uint32_t parameter) { _parameter = parameter; }
  uint32_t GetDrawMode() const { return _drawMode; }
  void SetDrawMode(uint32_t mode) { _drawMode = mode; }
  uint32_t GetDrawView() const { return _drawView; }
  void SetDrawView(uint32_t view) { _drawView = view; }
  float GetDeltaTime() const { return _deltaTime; }
  void SetDeltaTime(float time) { _deltaTime = time; }
  void SetName(const char* /*name*/) {}

  // Step numbers for a derived class's own state machine: one word, or its four bytes from the lowest up.
  union {
    uint32_t stepNumbers = 0;
    struct {
      uint8_t stepNumber0, stepNumber1, stepNumber2, stepNumber3;
    };
  };

 private:
  void SetSwitch(uint32_t bit, bool on) { _switches = on ? _switches | bit : _switches & ~bit; }

  uint32_t _parameter = 0;
  uint32_t _runState = STARTING;
  uint32_t _switches = MAY_RUN | MAY_BE_DRAWN;
  uint32_t _drawView = 0;
  uint32_t _drawMode = 0;
  float _deltaTime = 0;
};

}  // namespace cloth
