// A show that a tap cuts short, and the modals that follow it. Its template, UI/Kit/Staging, is the invisible cover
// that takes the taps: it is the last child of the screen.
//
//   Task Hatching::Show() {
//     _staging->Begin();
//     co_await _staging->Play(_eggAnimator, "Crack");
//     co_await _staging->Reveal(rewardCells);
//     _staging->End();
//     co_await ShowReceived(rewards);
//   }
//
// After a skip, every step shows its last state and ends at once.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/pointer.h"

namespace velden {

class Staging : public Component, public PointerClickHandler {
 public:
  using Pieces = std::vector<Ptr<GameObject>>;
  bool isHurried = false;  // everything counts as skipped, as when nobody is watching

  void Begin();             // covers the screen, and forgets an earlier tap
  void BeginUnskippable();  // the same, but taps do nothing
  void End();               // touches reach the screen again
  bool IsSkipped() const { return _isSkipped || isHurried; }

  // One pass of a state. An animator that is missing or switched off, or that lacks the state, counts as over.
  Task Play(Ptr<Animator> animator, String state = "In");
  Task Wait(float seconds);
  Task WaitForTap();  // for a new one; the steps after it play in full

  // Pieces pop up one after another, each with a sound. Conceal hides them until then, and keeps their room.
  static void Conceal(const Pieces& pieces);
  Task Reveal(Pieces pieces);

  void Tap() { _isSkipped = _takesTaps; }
  void OnPointerClick(PointerEvent&) override { Tap(); }

 private:
  bool _isSkipped = false, _takesTaps = true;
};

// Starts something that calls back at its end, as a fade does, and waits for that call.
Task UntilCalledBack(Action<Action<>> open);

}  // namespace velden
