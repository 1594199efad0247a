// The base of nearly every screen, scene and modal.
#pragma once
#include "engine/objects/component.h"
#include "engine/objects/fields.h"
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(VeldenBaseController_CONTROLLER_STATE, INITIALIZE, SETUP, LOADING, IDLE, NETWORK, PAUSE, KILL)

// A screen fills in what it needs. Its Setup usually covers the screen, starts WaitCoroutines with its loading tasks,
// and the finished callback fades in and sets State to IDLE.
class VeldenBaseController : public Component {
 public:
  using CONTROLLER_STATE = VeldenBaseController_CONTROLLER_STATE;
  CONTROLLER_STATE State = CONTROLLER_STATE::INITIALIZE;

  virtual void Initialize() {}  // once, when it is created
  virtual void Setup() {}       // once, before its first frame
  virtual void Kill() {}        // once, when it is destroyed
  virtual void UpdateLoading() { State = CONTROLLER_STATE::IDLE; }
  virtual void UpdateFrame() { State = CONTROLLER_STATE::IDLE; }
  virtual void UpdateNetwork() { State = CONTROLLER_STATE::IDLE; }
  virtual void UpdatePause() { State = CONTROLLER_STATE::IDLE; }

  // These run tasks behind the touch blocker: all at once, then the callback; the same on `owner`; one after another.
  Task WaitCoroutines(Tasks tasks, Action<> finishedCallback);
  Task WaitCoroutines(Ptr<Component> owner, Tasks tasks, Action<> finishedCallback);
  Task WaitCoroutinesExecute(Tasks tasks, Action<> finishedCallback);

  void Created() override;
  void FirstFrame() override;
  void Update() override;
  void Destroyed() override;
};

}  // namespace velden
