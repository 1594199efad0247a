#include "home/screen/rider_talk.h"

#include "basics/id.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/text_element.h"
#include "frame/scenes/fade.h"
#include "master/riders/rider_talk.h"
#include "master/riders/riders.h"
#include "models/character/motion_managers.h"
#include "sound/players/stream_player.h"
#include "sound/rider_voices.h"
#include "state/missions_state.h"
#include "state/roster/growth_rules.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/velden_manager.h"
#include "storage/assets/model_names.h"

namespace velden {

VELDEN_COMPONENT(HomeRiderTalk)

namespace {

constexpr auto VoiceFolder = "Sound/voice/pl_str/vo";

}  // namespace

// ---- setting up

void HomeRiderTalk::SetRider(Ptr<GameObject> rider) {
  _rider = rider;
  _waitsAFrame = true;
  if (!rider) return;
  _riderMotionManager = rider->Get<RiderHomeMotionManager>();
  _face = RiderTalkFace(*rider);
}

Task HomeRiderTalk::Prepare(String riderResourceId) {
  String person = ModelNames::PersonIn(riderResourceId);
  _usualVoices = co_await LoadVoice(person, RiderSpeechPath(riderResourceId));
  ChooseTalks();
  co_await LoadLimitedVoice(riderResourceId);
  co_await LoadLimitedVoice(person);
}

Task HomeRiderTalk::LoadLimitedVoice(String resourceId) {
  if (_limitedVoices.Count() > 0) co_return;
  for (RiderTalk talk : _choice.LimitedTalks()) {
    String path = Format("{0}{1}/{2}", VoiceFolder, resourceId, talk.VoiceResourcePath);
    if (auto bank = co_await LoadVoice(path, path)) _limitedVoices[talk.LinesId] = bank;
  }
}

TaskOf<Ptr<StreamPlayer>> HomeRiderTalk::LoadVoice(String name, String path) {
  Ptr<StreamPlayer> bank = _soundPos->NewChild(name + "VoiceObject")->Add<StreamPlayer>();
  co_await bank->LoadAndWait(path);
  co_return bank->Table() ? bank : nullptr;
}

void HomeRiderTalk::ChooseTalks() {
  if (IsInTutorial()) return;
  auto person = MasterRiderCategory::Instance().Find(VeldenManager::state->favoriteTag->RiderCategoryId);
  auto rider = person ? Owned::RiderOfPerson(person->Id) : nullptr;
  if (!rider) return;
  String talker = GrowthRules::TrustPersonOf(person->Id);
  _hasNoRecordings = ModelNames::IsAssembledRider(person->ResourceId);
  _choice = RiderTalkChoice(talker, rider->Trust, VeldenManager::state->missions->isGreetingDue);
  _restingFace = MasterRiderTalkInitFace::Instance().Get(talker);
  _face.SetFace(_restingFace);
  OnClick(_riderTap, &HomeRiderTalk::OnRiderTouched);
  _hasTalks = true;
}

Task HomeRiderTalk::Greet() {
  while (!_hasTalks) co_await NextFrame();
  auto greeting = _choice.FirstGreeting();
  if (!greeting) co_return;
  SetTalk(*greeting);
  _talkState = TALK_STATE::BEFORE_GREETING;
}

Task HomeRiderTalk::PutOffGreeting() {
  while (!_hasTalks) co_await NextFrame();
  _choice.DropGreetings();
}

void HomeRiderTalk::Update() {
  if (!_rider) return;
  if (!FadeInOut::Instance()->IsFadingOrCovered()) UpdateTalkWindow();
  StrikeAwaitedPose();
  RestLipsAfterVoice();
}

// ---- the window

void HomeRiderTalk::UpdateTalkWindow() {
  using enum TALK_STATE;
  float seconds = World::Current().deltaTime;
  switch (_talkState) {
    case NONE:
      break;
    case BEFORE_GREETING:
      _talkTimer += seconds;
      if (_talkTimer < GreetingDelay) break;
      VeldenManager::state->missions->isGreetingDue = false;
      _talkState = WINDOW_OPENS;
      _awaitsPose = _waitsAFrame = true;
      break;
    case WINDOW_OPENS:
      _talkState = NONE;
      if (!HasLine()) break;
      _talkWindowAnimator->SetTrigger("In");
      _talkRiderText->text = _lines[_lineIndex]->CharacterName;
      BeginLine();
      break;
    case TYPING: {
      if (!_talkWindowAnimator->IsIn("Stay")) break;
      if (_talkTimer >= _typingSeconds) {
        CompleteLine();
        break;
      }
      const String& text = _lines[_lineIndex]->Text;
      int typed = static_cast<int>(_talkTimer / _typingSeconds * text.Length());
      // The rest is there but invisible, so that no letter moves while others appear.
      _talkWindowText->text = text.Substring(0, typed) + "<color=#00000000>" + text.Substring(typed) + "</color>";
      _talkTimer += seconds;
      break;
    }
    case LINE_STANDS:
      if (_areLipsAtRest) _talkTimer += seconds;
      if (_lineIndex + 1 >= _lines.Count())
        _talkState = LAST_LINE_STANDS;
      else if (_talkTimer > SecondsAfterVoice)
        GoToNextLine();
      break;
    case NEXT_LINE_BEGINS:
      _talkState = LAST_LINE_STANDS;
      if (HasLine()) BeginLine();
      break;
    case LAST_LINE_STANDS:
      if (_areLipsAtRest) _talkTimer += seconds;
      if (_areLipsAtRest && _talkTimer > SecondsAfterVoice) CloseWindow();
      break;
    case BETWEEN_GREETINGS:
      if (!IsRiderWaiting()) break;
      _talkState = NONE;
      if (auto greeting = _choice.TakeNextGreeting()) BeginTalk(*greeting);
      break;
  }
}

void HomeRiderTalk::OnRiderTouched() {
  using enum TALK_STATE;
  if (_talkState == TYPING && _talkTimer < _typingSeconds) {
    CompleteLine();
  } else if (_talkState == LINE_STANDS && _talkTimer <= SecondsAfterVoice) {
    GoToNextLine();
  } else if (_talkState == LAST_LINE_STANDS && _areLipsAtRest) {
    _talkTimer = std::max(_talkTimer, SecondsAfterVoice);
  } else if (_talkState == NONE && !_choice.HasLimitedGreeting() && IsRiderWaiting()) {
    if (auto talk = _choice.DrawTalk()) BeginTalk(*talk);
    _talkState = WINDOW_OPENS;  // a rider without talks repeats the last line
  }
}

bool HomeRiderTalk::IsRiderWaiting() const { return _riderMotionManager && _riderMotionManager->IsInState("HomeWait"); }

void HomeRiderTalk::SetTalk(const RiderTalk& talk) {
  _lines.Clear();
  for (auto& line : MasterRiderTalkVoice::Instance().GetList(talk.LinesId))
    _lines.Add(New<MasterRiderTalkVoiceRecord>(line));
  _motionNo = talk.MotionPose;
  _lineIndex = 0;
  _talkTimer = 0;
}

void HomeRiderTalk::BeginTalk(const RiderTalk& talk) {
  SetTalk(talk);
  _awaitsPose = _waitsAFrame = true;
  _talkState = TALK_STATE::WINDOW_OPENS;
}

void HomeRiderTalk::BeginLine() {
  Line line = _lines[_lineIndex];
  _talkWindowText->text = "";
  _face.SetFace(MasterRiderTalkMotion::Instance().Get(line->Motion));
  StartVoice(line->Id, static_cast<std::int32_t>(line->VoiceId));
  MoveLips(true);
  _talkTimer = 0;
  _typingSeconds = SecondsPerLetter * static_cast<float>(line->Text.Length());
  _talkState = TALK_STATE::TYPING;
}

void HomeRiderTalk::CompleteLine() {
  _talkTimer = 0;
  _talkWindowText->text = _lines[_lineIndex]->Text;
  _talkArrowAnimator->SetBool("TouchWait", _lineIndex + 1 < _lines.Count());
  _talkState = TALK_STATE::LINE_STANDS;
  if (!_hasVoice) MoveLips(false);
}

void HomeRiderTalk::GoToNextLine() {
  ++_lineIndex;
  _talkTimer = 0;
  _talkArrowAnimator->SetBool("TouchWait", false);
  _talkState = TALK_STATE::NEXT_LINE_BEGINS;
}

void HomeRiderTalk::CloseWindow() {
  _talkTimer = 0;
  _talkWindowAnimator->SetTrigger("Out");
  _talkState = _choice.HasLimitedGreeting() ? TALK_STATE::BETWEEN_GREETINGS : TALK_STATE::NONE;
  if (_riderMotionManager) _riderMotionManager->PlayMotion(RiderHomeMotionManager::MOTION_INDEX::HOME_WAIT);
  _face.SetFace(_restingFace);
  _awaitsPose = false;  // a pose that began now would never end
}

// ---- the voice

void HomeRiderTalk::StartVoice(const String& lineId, std::int32_t voiceNo) {
  if (_hasNoRecordings) return;
  _spokenLineId = lineId;
  _spokenVoiceNo = voiceNo;
  _hasVoice = voiceNo != 0 && VoiceBank();
  if (_hasVoice) VoiceBank()->Request(voiceNo);
}

Ptr<StreamPlayer> HomeRiderTalk::VoiceBank() const {
  auto* limited = _limitedVoices.Find(_spokenLineId);
  return limited ? *limited : _usualVoices;
}

void HomeRiderTalk::RestLipsAfterVoice() {
  if (!_hasVoice) return;
  if (VoiceBank()->IsSounding(_spokenVoiceNo))
    _areLipsAtRest = false;
  else if (!_areLipsAtRest)
    MoveLips(false);
}

void HomeRiderTalk::FadeOutVoice(std::int32_t milliseconds) {
  if (_hasVoice) VoiceBank()->FadeOut(_spokenVoiceNo, -1, milliseconds);
}

// ---- the face and the pose

void HomeRiderTalk::MoveLips(bool isTalking) {
  _areLipsAtRest = !isTalking;
  _face.SetLipSyncing(isTalking);
}

// A pose begins one frame after the request, and not before the rider has finished arriving.
void HomeRiderTalk::StrikeAwaitedPose() {
  bool isDelayed = std::exchange(_waitsAFrame, false);
  if (!_awaitsPose || isDelayed || !_riderMotionManager || _riderMotionManager->IsInState("Start")) return;
  _awaitsPose = false;
  _riderMotionManager->PlayMotion(static_cast<RiderHomeMotionManager::MOTION_INDEX>(std::max(_motionNo, 1u) - 1));
}

}  // namespace velden
