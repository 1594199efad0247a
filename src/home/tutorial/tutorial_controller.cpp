/*
 * Leads the player through a group of explanations, each with a hole in the overlay around a
 * target and a comment beside it. StartGroup picks the group by the manager's StepProgress,
 * UpdateDisp lays out one explanation, and Update moves the state on once the animations have
 * settled. The path is STATE_IN, STATE_WAIT, then STATE_OUT and back to STATE_IN for the next one,
 * or STATE_END2 and STATE_STAY at the end, where the finish callback runs. Touches move the
 * tutorial on only in STATE_WAIT.
 */
#include "home/tutorial/tutorial_controller.h"

#include "engine/ui/canvas.h"
#include "frame/helpers/find_object.h"
#include "frame/helpers/utility.h"
#include "frame/input/ex_button.h"
#include "frame/input/long_press.h"
#include "home/tutorial/tutorial_manager.h"
#include "master/rows_or_none.h"
#include "master/system/tutorial.h"
#include "sound/audio.h"
#include "sound/se.h"
#include "storage/assets/res_life_span_setting.h"

namespace velden {

VELDEN_COMPONENT(TutorialController)

namespace {

constexpr auto TutorialVoices = "Sound/se/demo/voice/pl/pl001_tutorial/snd_plvo001_tutorial_srqr";
constexpr std::int32_t FrameInSe = 10001, FrameOutSe = 10002, CommentInSe = 10003;
constexpr std::uint32_t TouchTheTarget = 2;  // a TapType
// Indexed by MarkUpPosition: 1 puts the comment at 450 and 3 at -450. Position 0 hides the
// comment, and values past the end use the first entry.
constexpr Vector2 COMMENT_POS[] = {{0, 0}, {0, 450}, {0, 0}, {0, -450}};

void Retrigger(Animator& animator, const char* trigger) {
  animator.ResetTriggers();
  animator.SetTrigger(trigger);
}

// "Wait" is the hidden state and "Stay" the shown one. At rest means that no animation is running,
// while on show includes a block that is still coming in.
bool IsAtRest(Animator& block) { return block.IsIn("Stay") || block.IsIn("Wait"); }
bool IsOnShow(Animator& block) { return block.IsIn("Stay") || block.IsIn("In"); }
bool IsInBattleScene() { return World::Current().activeScene().name == "Battle"; }

Event<>* ClickEventOf(const GameObject& target) {  // null: it is neither a plain nor a long-press button
  if (auto* button = target.Get<Button>()) return &button->onClick;
  if (auto* button = target.Get<LongPressButton>()) return &button->onClickEvent;
  return nullptr;
}

}  // namespace

void TutorialController::Created() { OnClick(_wholeTouchBtn, &TutorialController::OnClickedWholeBtn); }

// The overlay lies switched off most of the time, which ends its tasks: the manager loads for it.
void TutorialController::Enabled() {
  // This runs at each switching on, but the voices are requested only once.
  if (_seRequest) return;
  _seRequest = gameObject().NewChild("TutorialVoiceObject")->Add<AudioRequest>();
  TutorialManager::Instance()->StartTask(LoadVoices());
}

Task TutorialController::LoadVoices() {
  co_await _seRequest->LoadCoroutine(TutorialVoices, ResLifeSpanSetting::RESIDENT);
  // Set only once loading has finished, because Destroyed unloads the bundle on the strength of
  // this flag.
  IsSeLoad = true;
}

void TutorialController::Destroyed() {
  // The target's button can outlive this overlay, so the listener must be taken off it.
  UnbindTarget();
  if (IsSeLoad) Utility::AssetBundleUnload(Utility::GetBundleName(TutorialVoices));
}

void TutorialController::StartTutorial(std::uint32_t tutorialStep, bool isTouchOk, Action<> finishCallBack,
                                       bool isProgressUpdate) {
  _isFinishTouchOk = isTouchOk;
  auto step = MasterTutorialIntroductionForcedOperation::Instance().Get(tutorialStep);
  StartGroup(step ? step->ForcedOperationProgress : "", std::move(finishCallBack), isProgressUpdate);
}

void TutorialController::StartIntroduction(std::uint32_t id, Action<> finishCallBack, bool isProgressUpdate) {
  auto operation = MasterTutorialForcedOperation::Instance().Get(id);
  StartGroup(operation ? operation->ForcedOperationProgress : "", std::move(finishCallBack), isProgressUpdate);
}

void TutorialController::StartGroup(const String& progressId, Action<> finishCallBack, bool isProgressUpdate) {
  // Must come before _spObject is replaced, or the listener would stay on the old target.
  UnbindTarget();
  _callBack = std::move(finishCallBack);
  _isProgressUpdate = isProgressUpdate;
  _frameAnimSkip = false;
  _explaIdx = 0;

  auto groups = RowsOrNone<MasterTutorialForcedOperationProgress>(progressId);
  // StepProgress counts from 1: a value of 1 picks groups[0], while 0 gives -1 and so no group.
  int index = TutorialManager::Instance()->StepProgress - 1;
  bool hasGroup = index >= 0 && index < groups.Count();
  _tutorialExplanList = RowsOrNone<MasterTutorialExplanation>(hasGroup ? groups[index]->Explanation : "");
  if (_tutorialExplanList.Count() == 0) {
    Log::Debug(hasGroup ? Format("expla count = 0: idx = {0}", index)
                        : Format("force count = {0}: idx = {1}", groups.Count(), index));
    // A group without explanations still counts as done. If this call already ran the callback,
    // the state is STATE_STAY; if it left STATE_END2, the callback is run here by hand.
    EndStepProgress();
    if (_state == STATE_END2) CallBack();  // without waiting for an animation of nothing
    return;
  }
  _frameBlockAnimator->gameObject().SetActive(true);
  _wholeTouchBtn->gameObject().SetActive(true);
  _FadeBg->SetActive(true);
  // Set before UpdateDisp, which may end the step at once. The other way round, this would
  // overwrite the final state.
  Enter(STATE_IN);
  UpdateDisp();
}

void TutorialController::Enter(ENUM_STATE state) {
  _state = state;
  // The block is held while things move and let go in the two settled states. An existing one is
  // kept when one moving state follows another.
  if (state == STATE_STAY || state == STATE_WAIT)
    _block.reset();
  else if (!_block)
    _block.emplace();
}

void TutorialController::CallBack() {
  // Emptied before the call, so the callback runs once and a new one stored by it survives.
  if (auto callBack = std::exchange(_callBack, {})) callBack();  // it may start the next group
}

// ---- one explanation

void TutorialController::UpdateDisp() {
  _commentAnimSkip = _isTouchDone = false;
  // Must come first, as it finds _spObject, on which the touch rule below depends.
  ShowFrame();
  ShowComment();
  // When the required target can't be found, a touch anywhere is accepted, so the player isn't
  // stuck.
  _isTouchOk = Explanation().TapType != TouchTheTarget || !_spObject;
  if (_isTouchOk) _wholeTouchBtn->gameObject().SetActive(true);
  BindBackground();
  // A target is certain to exist here, since _isTouchOk is false. If its clicks can't be heard,
  // the step ends rather than waiting for a touch that would never arrive.
  if (!_isTouchOk && !BindTarget()) EndStepProgress();
}

void TutorialController::ShowFrame() {
  const String& name = Explanation().TargetObjectName;
  _spObject = name.IsNullOrEmpty() ? nullptr : FindActiveObject(name.view());
  AdjustPos();
  // The flag is used up here. With the same target as before, the frame remains without a new
  // entry animation or sound.
  bool staysInPlace = std::exchange(_frameAnimSkip, false);
  if (!_spObject) {
    Retrigger(*_frameBlockAnimator, "Wait");
    return;
  }
  if (!staysInPlace && !_frameBlockAnimator->IsIn("Stay")) {
    _frameBlockAnimator->ResetTriggers();
    _frameBlockAnimator->Play("In");
    PlaySe(FrameInSe);
  }
  _frameBlockAnimator->SetInteger("Arrow", static_cast<std::int32_t>(Explanation().ArrowPosition));
}

void TutorialController::ShowComment() {
  const MasterTutorialExplanationRecord& row = Explanation();
  Animator& comment = *_tutorialCommentBlockAnimator;
  if (row.Sentence.IsNullOrEmpty() || row.MarkUpPosition == 0) {
    Retrigger(comment, "Wait");
  } else {
    if (!comment.IsIn("Stay")) {
      comment.ResetTriggers();
      comment.Play("In");
      PlaySe(CommentInSe);
    }
    // A VoiceNo of 0 means no voice, and a hidden comment doesn't speak either.
    if (_seRequest && row.VoiceNo) _seRequest->Request(static_cast<std::int32_t>(row.VoiceNo));
  }
  _tutorialText->text = row.Sentence;
  // In battle the sound mix is changed while a sentence is shown. EndStepProgress has the
  // counterpart, ChangeTempSnapShot.
  if (!row.Sentence.IsNullOrEmpty() && IsInBattleScene()) {
    auto mixer = AudioCommonSystem::GetAudioMixerManager();
    mixer->SaveTempSnapShot();
    mixer->ChangeSnapShot(AudioMixerManager::SNAPSHOT_TYPE::TYPE_BT_TUTORIAL, 0.25f);
  }
  comment.transform().anchoredPosition =
      COMMENT_POS[row.MarkUpPosition < std::size(COMMENT_POS) ? row.MarkUpPosition : 0];
  // The arrow shows that another explanation follows, so the last one has none.
  comment.SetBool("Arrow", !IsLastExplanation());
}

// Without a target the hole closes.
void TutorialController::AdjustPos() {
  Transform& hole = _unMaskObject->transform;
  if (!_spObject) {
    hole.sizeDelta = {};
    return;
  }
  const Transform& target = _spObject->transform;
  hole.anchoredPosition = Interface::FromScreen(transform(), Interface::ToScreen(target, target.LocalRect().Center()));
  hole.sizeDelta = target.Size();
  // The offsets are added to the target's centre, but the size replaces the target's own. A target
  // of 200 by 100 with a row size of 300 by 150 gets a hole of 300 by 150.
  if (const auto& row = Explanation(); row.AdditionalFlag == 1) {
    hole.anchoredPosition.x += static_cast<float>(row.PositionX);
    hole.anchoredPosition.y += static_cast<float>(row.PositionY);
    hole.sizeDelta = {static_cast<float>(row.SizeWidth), static_cast<float>(row.SizeVertical)};
  }
}

bool TutorialController::BindTarget() {
  if (Event<>* click = ClickEventOf(*_spObject)) {
    _targetListener = Guard(this, [this] { IsLastExplanation() ? OnClickedSpObjectBtn() : ToNext(); });
    click->Add(_targetListener);
    return true;
  }
  auto* button = _spObject->Get<ExButton>();
  // An ExButton is supported only as the last target, since its hook just ends the step. Elsewhere
  // false makes UpdateDisp end the step.
  if (!button || !IsLastExplanation()) return false;
  button->_getCroutineAfter = [self = Ptr<TutorialController>(this)] { return self->OnClickedSpObjectBtnCoroutine(); };
  return true;
}

void TutorialController::UnbindTarget() {
  // Cleared even if the target is gone, so no stale listener is left for the next one.
  Action<> listener = std::exchange(_targetListener, {});
  if (!_spObject) return;
  // The buttons are looked up in the same order as in BindTarget, so the listener is removed from
  // the event it was added to.
  if (Event<>* click = ClickEventOf(*_spObject))
    click->Remove(listener);
  else if (auto* button = _spObject->Get<ExButton>())
    button->_getCroutineAfter = {};
}

void TutorialController::BindBackground() {
  // Each explanation that needs its target touched uses up one action: from A and B, the first
  // takes A and leaves B for the next.
  bool hasAction =
      Explanation().TapType == TouchTheTarget && !_onClickedActionList.IsNull() && _onClickedActionList.Count() > 0;
  _wholeBackTouchBtn->gameObject().SetActive(hasAction);
  _wholeBackTouchBtn->onClick.Clear();
  if (!hasAction) return;
  _wholeBackTouchBtn->onClick.Add(_onClickedActionList[0]);
  _onClickedActionList.RemoveAt(0);
  OnClick(_wholeBackTouchBtn, [this] { IsLastExplanation() ? OnClickedSpObjectBtn() : ToNext(); });
}

// ---- from one to the next

bool TutorialController::HaveBlocksLeft() const {
  // A block is out of the way when it is hidden or when its animation was skipped because it stays
  // in place.
  return (_frameAnimSkip || _frameBlockAnimator->IsIn("Wait")) &&
         (_commentAnimSkip || _tutorialCommentBlockAnimator->IsIn("Wait"));
}

void TutorialController::Update() {
  if (_state == STATE_IN && IsAtRest(*_frameBlockAnimator) && IsAtRest(*_tutorialCommentBlockAnimator)) {
    // The full-screen button would cover the target, so it goes away once the target itself must
    // be touched.
    if (!_isTouchOk) _wholeTouchBtn->gameObject().SetActive(false);
    Enter(STATE_WAIT);
  } else if (_state == STATE_OUT && HaveBlocksLeft()) {
    Enter(STATE_IN);
    UpdateDisp();
  } else if (_state == STATE_END2 && HaveBlocksLeft()) {
    _frameBlockAnimator->gameObject().SetActive(false);
    // The state is settled before the callback, which may start a new group and set STATE_IN
    // itself.
    Enter(STATE_STAY);
    CallBack();
  }
  // Follows a target that moves. It must not run in STATE_OUT, where the index already points to
  // the next explanation while the old frame is still leaving.
  if (_state == STATE_IN || _state == STATE_WAIT) AdjustPos();
}

void TutorialController::OnClickedWholeBtn() {
  if (!_isTouchOk || _state != STATE_WAIT || _isTouchDone) return;
  _isTouchDone = true;
  _isTouchOk = false;
  ToNext();
}

void TutorialController::OnClickedSpObjectBtn() {
  // The flag is set only in STATE_WAIT, so a touch that comes too early is ignored and doesn't use
  // up the real one.
  if (_state == STATE_WAIT && !std::exchange(_isTouchDone, true)) EndStepProgress();
}

Task TutorialController::OnClickedSpObjectBtnCoroutine() {
  OnClickedSpObjectBtn();
  co_return;
}

void TutorialController::ToNext() {
  if (_state != STATE_WAIT) return;
  PlaySe(Se::SND_SYSTEM_NEXTPAGE);
  UnbindTarget();
  if (IsLastExplanation()) {
    EndStepProgress();
    return;
  }
  const MasterTutorialExplanationRecord& shown = Explanation();
  ++_explaIdx;
  const MasterTutorialExplanationRecord& next = Explanation();
  if (IsOnShow(*_frameBlockAnimator)) {
    // An unchanged target keeps the frame on screen. HaveBlocksLeft then doesn't wait for it, and
    // ShowFrame doesn't bring it in again.
    _frameAnimSkip = next.TargetObjectName == shown.TargetObjectName;
    if (!_frameAnimSkip) {
      Retrigger(*_frameBlockAnimator, "Out");
      PlaySe(FrameOutSe);
    }
  }
  if (IsOnShow(*_tutorialCommentBlockAnimator)) {
    _commentAnimSkip = next.MarkUpPosition == shown.MarkUpPosition;
    if (!_commentAnimSkip) Retrigger(*_tutorialCommentBlockAnimator, "Out");
  }
  Enter(STATE_OUT);
}

void TutorialController::EndStepProgress() {
  auto manager = TutorialManager::Instance();
  Log::Debug(Format("EndStepProgress before : {0}", manager->StepProgress));
  if (IsInBattleScene()) AudioCommonSystem::GetAudioMixerManager()->ChangeTempSnapShot(0.25f);
  // Moves on to the next group: after 1 the value is 2, and the next StartGroup reads groups[1].
  if (_isProgressUpdate) ++manager->StepProgress;
  Log::Debug(Format("EndStepProgress after : {0}", manager->StepProgress));
  UnbindTarget();
  _wholeBackTouchBtn->gameObject().SetActive(false);
  _isTouchOk = false;

  // Switching the object off stops Update as well, so nothing could wait for STATE_END2. The
  // callback therefore runs at once.
  if (_isFinishTouchOk) {
    gameObject().SetActive(false);
    Enter(STATE_STAY);
    CallBack();
    return;
  }
  _wholeTouchBtn->gameObject().SetActive(false);
  // An inactive animator would never reach "Wait", and Update would wait for it without end, so
  // its block counts as gone.
  _frameAnimSkip = !_frameBlockAnimator->IsActive();
  _commentAnimSkip = !_tutorialCommentBlockAnimator->IsActive();
  for (Animator* block : {_frameBlockAnimator.get(), _tutorialCommentBlockAnimator.get()})
    Retrigger(*block, IsOnShow(*block) ? "Out" : "Wait");
  PlaySe(FrameOutSe);
  Enter(STATE_END2);
}

// Breaks off the group: StepProgress stays as it was and the finish callback isn't called.
void TutorialController::AnimationReset() {
  for (Animator* block : {_frameBlockAnimator.get(), _tutorialCommentBlockAnimator.get()})
    if (block->IsActive()) Retrigger(*block, "Wait");
  UnbindTarget();
  _wholeTouchBtn->gameObject().SetActive(false);
  _wholeBackTouchBtn->gameObject().SetActive(false);
  FadeBgOff();
  Enter(STATE_STAY);
}

}  // namespace velden
