#include "frame/tutorial/tutorial_guide.h"

#include "basics/scene_names.h"
#include "engine/app/finder.h"
#include "engine/ui/canvas.h"
#include "frame/input/long_press.h"
#include "frame/input/task_button.h"
#include "frame/tutorial/idle_time.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/rows_or_none.h"
#include "master/system/tutorial.h"
#include "sound/audio.h"
#include "sound/se.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(TutorialGuide, "TutorialController")

namespace {

constexpr auto TutorialVoices = "Sound/se/demo/voice/pl/pl001_tutorial/snd_plvo001_tutorial_srqr";
constexpr std::uint32_t TouchTheTarget = 2;  // a TapType
// By MarkUpPosition. In battles, the upper place leaves room for the card of the skill whose target is chosen.
constexpr Vector2 CommentPositions[] = {{0, 0}, {0, 450}, {0, 0}, {0, -450}};
constexpr Vector2 CommentPositionsInBattle[] = {{0, 0}, {0, 390}, {0, 0}, {0, -450}};

void Retrigger(Animator& animator, const char* trigger) {
  animator.ResetTriggers();
  animator.SetTrigger(trigger);
}

bool IsAtRest(Animator& block) { return block.IsIn("Stay") || block.IsIn("Wait"); }
bool IsOnShow(Animator& block) { return block.IsIn("Stay") || block.IsIn("In"); }
bool IsInBattleScene() { return World::Current().activeScene().name == SceneName::Battle; }

// Its own, or that of the first button below it. Null: there is none that can be pressed.
Event<>* ClickEventOf(const GameObject& target) {
  if (!target.activeInHierarchy()) return nullptr;
  if (auto* button = target.Get<Button>()) return button->IsInteractable() ? &button->onClick : nullptr;
  if (auto* button = target.Get<TaskButton>()) return button->IsInteractable() ? &button->onClickEvent : nullptr;
  if (auto* button = target.Get<LongPressButton>()) return button->IsDisabled ? nullptr : &button->onClickEvent;
  for (auto& child : target.children())
    if (Event<>* click = ClickEventOf(*child)) return click;
  return nullptr;
}

// A screen that has opened another stays in the scene, unseen, and a carousel keeps pages beside the screen.
bool IsInSight(const GameObject& object) {
  for (const GameObject* above = &object; above; above = above->parent())
    if (auto* group = above->Get<CanvasGroup>(); group && !group->IsSeen()) return false;
  Vector2 middle = Interface::ToScreen(object.transform, object.transform.LocalRect().Center());
  Vector2 screen = Interface::ScreenSize();
  return middle.x >= 0 && middle.y >= 0 && middle.x <= screen.x && middle.y <= screen.y;
}

// The area in the guide's units, with the marks on the target's edges. What sticks out further isn't part of the
// target.
Rect SeenAreaOf(const GameObject& target, const Transform& guide) {
  constexpr float FurthestMark = 40;
  float left = 0, right = 0, bottom = 0, top = 0;
  auto cornersOf = [&](const Transform& part) {
    Rect own = part.LocalRect();
    auto toGuide = [&](Vector2 corner) { return Interface::FromScreen(guide, Interface::ToScreen(part, corner)); };
    return std::pair(toGuide({own.x, own.y}), toGuide({own.x + own.width, own.y + own.height}));
  };
  auto [low, high] = cornersOf(target.transform);
  for (const Graphic* mark : target.GetInChildren<Graphic>()) {
    if (mark->color->a <= 0) continue;
    auto [markLow, markHigh] = cornersOf(mark->transform());
    left = std::max(left, low.x - markLow.x);
    bottom = std::max(bottom, low.y - markLow.y);
    right = std::max(right, markHigh.x - high.x);
    top = std::max(top, markHigh.y - high.y);
  }
  for (float* side : {&left, &right, &bottom, &top})
    if (*side > FurthestMark) *side = 0;
  return {low.x - left, low.y - bottom, high.x - low.x + left + right, high.y - low.y + bottom + top};
}

GameObject* FindTarget(const MasterTutorialExplanationRecord& row) {
  if (row.TargetObjectName.IsNullOrEmpty()) return nullptr;
  for (GameObject* object : FindShown(World::Current(), row.TargetObjectName))
    if (IsInSight(*object)) return object;
  return nullptr;
}

}  // namespace

void TutorialGuide::Created() {
  for (Button* button : {_anywhereButton.get(), _anywhereActionButton.get(), _targetTouchButton.get()})
    OnClick(button, &TutorialGuide::OnTouched);
}

// The overlay is mostly switched off, which cuts off its own tasks, so the manager runs them.
void TutorialGuide::Enabled() {
  if (_voicePlayer) return;
  _voicePlayer = gameObject().NewChild("TutorialVoiceObject")->Add<SoundPlayer>();
  TutorialManager::Instance()->StartTask(LoadVoices());
}

Task TutorialGuide::LoadVoices() {
  co_await _voicePlayer->LoadAndWait(TutorialVoices, LifeSpan::FOREVER);
  _hasVoices = true;
}

void TutorialGuide::Destroyed() {
  if (_hasVoices) ResourceLoading::UnloadBundle(ResourceLoading::GetBundleName(TutorialVoices));
}

StartedTask TutorialGuide::Play(const String& progressId, int group, std::vector<Action<>> actions, bool closesAtOnce) {
  _playing.Stop();
  HideTouchButtons();
  _actions = std::move(actions);
  _closesAtOnce = closesAtOnce;
  _frameStays = false;
  _explanationIndex = 0;
  _secondsWithoutTarget = 0;

  auto groups = RowsOrNone<MasterTutorialForcedOperationProgress>(progressId);
  bool hasGroup = group > 0 && group <= groups.Count();
  _tutorialExplanations = RowsOrNone<MasterTutorialExplanation>(hasGroup ? groups[group - 1]->Explanation : "");
  Log::Debug(Format("Tutorial: {0} {1} of {2}", progressId, group, groups.Count()));
  if (_tutorialExplanations.Count() == 0) {
    EndGroup();
    return {};  // there is no animation to wait for
  }
  _frameBlockAnimator->gameObject().SetActive(true);
  _target = nullptr;
  FollowTarget();
  _dimmer->SetActive(true);
  Enter(STATE_OUT);
  ShowWhenTargetIsReady();
  return _playing = TutorialManager::Instance()->StartTask(UntilClosed());
}

Task TutorialGuide::UntilClosed() {
  while (_state != STATE_IDLE) co_await NextFrame();
}

const MasterTutorialExplanationRecord* TutorialGuide::AwaitedExplanation() const {
  return _state == STATE_WAIT ? &Explanation() : nullptr;
}

void TutorialGuide::Enter(State state) {
  _state = state;
  bool isExplaining = state == STATE_IN || state == STATE_WAIT;
  if (!isExplaining && _voice != 0 && _voicePlayer->IsSounding(_voice)) _voicePlayer->KeyOff(_voice);
  if (!isExplaining) _voice = 0;
  bool endsByTouch = state == STATE_WAIT && _anyTouchGoesOn && IsLastExplanation();
  _tutorialCommentBlockAnimator->SetBool("Tap", endsByTouch);
  if (state == STATE_IDLE || state == STATE_CLOSING) _battleMix.reset();
  if (state == STATE_IDLE || state == STATE_WAIT)
    _block.reset();
  else if (!_block)
    _block.emplace();
}

// ---- one explanation

// The touch before may have opened the target's screen, which takes a moment.
void TutorialGuide::ShowWhenTargetIsReady() {
  constexpr float MostSeconds = 3;
  const MasterTutorialExplanationRecord& row = Explanation();
  _target = FindTarget(row);
  bool isReady = _target && (row.TapType != TouchTheTarget || HasBackgroundAction() || ClickEventOf(*_target));
  _secondsWithoutTarget += IdleSecondsOfFrame();
  if (!isReady && !row.TargetObjectName.IsNullOrEmpty() && _secondsWithoutTarget < MostSeconds) return;
  _secondsWithoutTarget = 0;
  _anyTouchGoesOn = row.TapType != TouchTheTarget || !isReady;
  Enter(STATE_IN);
  ShowExplanation();
}

void TutorialGuide::ShowExplanation() {
  _shownAt = gameObject().world().unscaledTime;
  _commentStays = false;
  bool isFrameNew = ShowFrame(), isCommentNew = ShowComment();
  if (isFrameNew || isCommentNew)
    PlaySe(isFrameNew ? Se::SND_SYSTEM_TUTORIAL_WIPE_IN : Se::SND_SYSTEM_TUTORIAL_SAY_WINDOW);  // one sound for both
}

bool TutorialGuide::ShowFrame() {
  FollowTarget();
  bool staysInPlace = std::exchange(_frameStays, false);
  if (!_target) {
    Retrigger(*_frameBlockAnimator, "Wait");
    return false;
  }
  bool appears = !staysInPlace && !_frameBlockAnimator->IsIn("Stay");
  if (appears) {
    _frameBlockAnimator->ResetTriggers();
    _frameBlockAnimator->Play("In");
  }
  _frameBlockAnimator->SetInteger("Arrow", static_cast<std::int32_t>(Explanation().ArrowPosition));
  return appears;
}

// A row without a voice number is matched by its words, if they have been recorded.
std::int32_t TutorialGuide::VoiceOf(const MasterTutorialExplanationRecord& row) const {
  if (!_voicePlayer || !_voicePlayer->Table()) return 0;
  if (row.VoiceNo != 0) return static_cast<std::int32_t>(row.VoiceNo);
  for (auto& voice : _voicePlayer->Table()->rows)
    if (voice->note == row.Sentence) return voice->soundNumber;
  return 0;
}

bool TutorialGuide::ShowComment() {
  const MasterTutorialExplanationRecord& row = Explanation();
  Animator& comment = *_tutorialCommentBlockAnimator;
  bool appears = false;
  if (row.Sentence.IsNullOrEmpty() || row.MarkUpPosition == 0) {
    Retrigger(comment, "Wait");
  } else {
    appears = !comment.IsIn("Stay");
    if (appears) {
      comment.ResetTriggers();
      comment.Play("In");
    }
    if ((_voice = VoiceOf(row))) _voicePlayer->Request(_voice);
  }
  _tutorialText->text = row.Sentence;
  if (!row.Sentence.IsNullOrEmpty() && IsInBattleScene() && !_battleMix)
    _battleMix.emplace(AudioMixerManager::SNAPSHOT_TYPE::BATTLE_TUTORIAL, 0.25f);
  auto& positions = IsInBattleScene() ? CommentPositionsInBattle : CommentPositions;
  comment.transform().anchoredPosition = positions[row.MarkUpPosition < std::size(positions) ? row.MarkUpPosition : 0];
  comment.SetBool("Arrow", !IsLastExplanation());
  return appears;
}

// Without a target the hole closes.
void TutorialGuide::FollowTarget() {
  Transform& hole = _hole->transform;
  if (!_target) {
    hole.sizeDelta = {};
    return;
  }
  Rect seen = SeenAreaOf(*_target, transform());
  hole.anchoredPosition = seen.Center();
  hole.sizeDelta = {seen.width, seen.height};
  if (const auto& row = Explanation(); row.AdditionalFlag == 1) {
    hole.anchoredPosition.x += static_cast<float>(row.PositionX);
    hole.anchoredPosition.y += static_cast<float>(row.PositionY);
    hole.sizeDelta = {static_cast<float>(row.SizeWidth), static_cast<float>(row.SizeVertical)};
  }
}

bool TutorialGuide::HasBackgroundAction() const { return Explanation().TapType == TouchTheTarget && !_actions.empty(); }

void TutorialGuide::ShowTouchButton() {
  Button* button = _anywhereButton.get();
  Action<> action;
  if (HasBackgroundAction()) {
    button = _anywhereActionButton.get();
    action = std::move(_actions.front());
    _actions.erase(_actions.begin());
  } else if (!_anyTouchGoesOn) {
    button = _targetTouchButton.get();
    action = [this] {
      if (Event<>* click = _target ? ClickEventOf(*_target) : nullptr) click->Invoke();
    };
  }
  _touchAction = action;
  button->gameObject().SetActive(true);
}

void TutorialGuide::HideTouchButtons() const {
  for (Button* button : {_anywhereButton.get(), _anywhereActionButton.get(), _targetTouchButton.get()})
    button->gameObject().SetActive(false);
}

// ---- from one to the next

bool TutorialGuide::AreBlocksGone() const {
  return (_frameStays || _frameBlockAnimator->IsIn("Wait")) &&
         (_commentStays || _tutorialCommentBlockAnimator->IsIn("Wait"));
}

void TutorialGuide::Update() {
  constexpr double LeastSeconds = 0.3;  // so that a double tap doesn't skip the next explanation
  if (_state == STATE_IN && IsAtRest(*_frameBlockAnimator) && IsAtRest(*_tutorialCommentBlockAnimator) &&
      gameObject().world().unscaledTime - _shownAt >= LeastSeconds) {
    ShowTouchButton();
    Enter(STATE_WAIT);
  } else if (_state == STATE_OUT && AreBlocksGone()) {
    ShowWhenTargetIsReady();
  } else if (_state == STATE_CLOSING && AreBlocksGone()) {
    _frameBlockAnimator->gameObject().SetActive(false);
    Enter(STATE_IDLE);
  }
  if (_state == STATE_WAIT && _targetTouchButton->IsActive())  // any touch will do for a target that has gone
    _anywhereButton->gameObject().SetActive(!_target || !_target->activeInHierarchy() || !IsInSight(*_target));
  if (_state == STATE_IN || _state == STATE_WAIT) FollowTarget();
}

void TutorialGuide::OnTouched() {
  if (_state != STATE_WAIT) return;
  HideTouchButtons();
  Action<> action = std::exchange(_touchAction, {});
  if (!action || !IsLastExplanation()) PlaySe(Se::SND_SYSTEM_NEXTPAGE);
  if (action) action();
  if (_state == STATE_WAIT) GoToNextExplanation();
}

void TutorialGuide::GoToNextExplanation() {
  if (IsLastExplanation()) {
    EndGroup();
    return;
  }
  const MasterTutorialExplanationRecord& shown = Explanation();
  ++_explanationIndex;
  const MasterTutorialExplanationRecord& next = Explanation();
  if (IsOnShow(*_frameBlockAnimator)) {
    _frameStays = next.TargetObjectName == shown.TargetObjectName;
    if (!_frameStays) {
      Retrigger(*_frameBlockAnimator, "Out");
      PlaySe(Se::SND_SYSTEM_TUTORIAL_WIPE_OUT);
    }
  }
  if (IsOnShow(*_tutorialCommentBlockAnimator)) {
    _commentStays = next.MarkUpPosition == shown.MarkUpPosition;
    if (!_commentStays) Retrigger(*_tutorialCommentBlockAnimator, "Out");
  }
  Enter(STATE_OUT);
}

void TutorialGuide::EndGroup() {
  Undim();
  if (_closesAtOnce) {
    gameObject().SetActive(false);
    return Enter(STATE_IDLE);
  }
  _frameStays = !_frameBlockAnimator->IsActive();
  _commentStays = !_tutorialCommentBlockAnimator->IsActive();
  for (Animator* block : {_frameBlockAnimator.get(), _tutorialCommentBlockAnimator.get()})
    Retrigger(*block, IsOnShow(*block) ? "Out" : "Wait");
  PlaySe(Se::SND_SYSTEM_TUTORIAL_WIPE_OUT);
  Enter(STATE_CLOSING);
}

void TutorialGuide::Reset() {
  _playing.Stop();
  for (Animator* block : {_frameBlockAnimator.get(), _tutorialCommentBlockAnimator.get()})
    if (block->IsActive()) Retrigger(*block, "Wait");
  HideTouchButtons();
  Undim();
  Enter(STATE_IDLE);
}

}  // namespace velden
