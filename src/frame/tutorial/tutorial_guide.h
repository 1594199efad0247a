// The overlay that guides the player through a group of explanations: it dims the screen, frames what is explained,
// shows the comment and waits for a touch. TutorialManager is its only user.
#pragma once
#include <optional>
#include <vector>

#include "engine/motion/animator.h"
#include "engine/ui/input/button.h"
#include "frame/input/input_locks.h"
#include "sound/engine/audio_mixer_manager.h"

namespace velden {

class SoundPlayer;
struct MasterTutorialExplanationRecord;

class TutorialGuide : public Component {
 public:
  enum State { STATE_IDLE, STATE_IN, STATE_WAIT, STATE_OUT, STATE_CLOSING };  // CLOSING: the whole group disappears

  // Plays a group, counted from 1, of the list with this id. Reset also cuts off whatever awaits the group.
  StartedTask Play(const String& progressId, int group, std::vector<Action<>> actions, bool closesAtOnce);
  bool IsIdle() const { return _state == STATE_IDLE; }
  const MasterTutorialExplanationRecord* AwaitedExplanation() const;  // the explanation that waits for a touch, or null
  bool HasVoices() const { return _hasVoices; }
  void Reset();
  void Undim() { _dimmer->SetActive(false); }

  void Created() override;
  void Enabled() override;
  void Update() override;
  void Destroyed() override;

 private:
  void ShowWhenTargetIsReady();
  void ShowExplanation();
  std::int32_t VoiceOf(const MasterTutorialExplanationRecord& row) const;  // 0: it is silent
  bool ShowFrame();                                                        // true: it wasn't there before
  bool ShowComment();
  bool HasBackgroundAction() const;
  void ShowTouchButton();
  void HideTouchButtons() const;
  void FollowTarget();
  void Enter(State state);
  bool AreBlocksGone() const;
  void OnTouched();
  void GoToNextExplanation();
  void EndGroup();
  Task UntilClosed();
  Task LoadVoices();
  const MasterTutorialExplanationRecord& Explanation() const { return *_tutorialExplanations[_explanationIndex]; }
  bool IsLastExplanation() const { return _explanationIndex + 1 >= _tutorialExplanations.Count(); }

  Part<Animator> _frameBlockAnimator{this, "_frameBlockAnimator"};
  Part<Animator> _tutorialCommentBlockAnimator{this, "_tutorialCommentBlockAnimator"};
  Part<TextElement> _tutorialText{this, "_tutorialText"};
  Part<Button> _anywhereButton{this, "_wholeTouchBtn"}, _anywhereActionButton{this, "_wholeBackTouchBtn"};
  Part<Button> _targetTouchButton{this, "_targetTouchBtn"};  // passes taps on to the target, but no drags or holds
  Part<GameObject> _hole{this, "_unMaskObject"}, _dimmer{this, "_FadeBg"};

  State _state = STATE_IDLE;
  std::optional<TouchBlock> _block;  // while it animates
  List<Ref<MasterTutorialExplanationRecord>> _tutorialExplanations;
  std::int32_t _explanationIndex = 0;
  StartedTask _playing;  // until the group has closed
  bool _closesAtOnce = false;
  std::vector<Action<>> _actions;                   // for the next explanations that ask for a touch on their targets
  bool _anyTouchGoesOn = false;                     // a touch anywhere goes on
  bool _frameStays = false, _commentStays = false;  // in place, for the next explanation
  Ptr<GameObject> _target;
  Action<> _touchAction;  // what the awaited touch does, beside going on
  float _secondsWithoutTarget = 0;
  double _shownAt = 0;  // when the explanation came
  Ptr<SoundPlayer> _voicePlayer;
  std::optional<MixHold> _battleMix;  // while a group explains
  std::int32_t _voice = 0;            // speaks the explanation; 0: none does
  bool _hasVoices = false;
};

}  // namespace velden
