#include "roster/profiles/profile_talk.h"

#include "basics/children.h"
#include "basics/id.h"
#include "engine/objects/world.h"
#include "engine/ui/input/button.h"
#include "frame/scenes/fade.h"
#include "master/riders/rider_talk.h"
#include "master/riders/riders.h"
#include "models/character/motion_managers.h"
#include "sound/players/stream_player.h"
#include "sound/rider_voices.h"
#include "sound/se.h"
#include "state/roster/growth_rules.h"
#include "state/roster/roster.h"
#include "storage/assets/model_names.h"

namespace velden {

VELDEN_COMPONENT(ProfileTalk)

using HomeMotion = RiderHomeMotionManager::MOTION_INDEX;

// ---- the rider

void ProfileTalk::SetRider(const Ref<MasterRiderRecord>& rider) {
  _riderRow = rider;
  _isVoicelistDone = false;
  String talker = GrowthRules::TrustPersonOf(rider->MasterRiderCategoryId);
  auto talks = MasterRiderTalk::Instance().AllWhere([&](auto& talk) { return talk.RiderCategoryId == talker; });
  _talks.assign(talks.begin(), talks.end());
  std::ranges::stable_sort(_talks, {}, &MasterRiderTalkRecord::TrustLv);
  _restingFace = MasterRiderTalkInitFace::Instance().Get(talker);
}

Task ProfileTalk::LoadVoices() {
  while (IsVoicePlaying()) co_await NextFrame();
  DestroyChildren(*_voiceHolder);
  _lines.clear();
  _lineIndex = 0;
  _charaVoiceAudio = _voiceHolder->NewChild(RiderVoiceId(_riderRow->ResourceId) + "VoiceObject")->Add<StreamPlayer>();
  co_await _charaVoiceAudio->LoadAndWait(RiderSpeechPath(_riderRow->ResourceId));
}

void ProfileTalk::SetRiderModel(GameObject& rider) {
  _voiceRiderMotionManager = rider.Get<RiderHomeMotionManager>();
  _face = RiderTalkFace(rider);
  ReturnToRest();
}

void ProfileTalk::ReturnToRest() const {
  _face.SetFace(_restingFace);
  _face.SetLipSyncing(false);
  if (_voiceRiderMotionManager) _voiceRiderMotionManager->PlayMotion(HomeMotion::HOME_WAIT);
}

// ---- the list

void ProfileTalk::ShowVoiceList(const RiderInfo& info, bool isSample) {
  if (std::exchange(_isVoicelistDone, true)) return;
  DestroyChildren(*_voiceList);
  _voiceScroll->SetVerticalNormalizedPosition(1);

  auto listed = List<String>::Empty();
  int locked = 0;
  for (const Talk& talk : _talks) {
    if (isSample ? listed.Count() > 0 : (info.MaxTrust < talk->TrustLv || listed.Contains(talk->Voice))) continue;
    bool isLocked = !isSample && info.Trust < talk->TrustLv;
    AddVoiceButton(talk, isLocked, isSample);
    listed.Add(talk->Voice);
    if (isLocked) ++locked;
  }
  _voiceListNumText->text = Format("{0}/{1}", listed.Count() - locked, listed.Count());
  _voiceReleaseInfoText->SetActive(locked > 0);
  auto profile = MasterRiderProfile::Instance().Get(_riderRow->MasterRiderProfileId);
  _voiceActorText->text = Format("CV：{0}", profile ? profile->CharacterVoice : String(""));
}

void ProfileTalk::AddVoiceButton(const Talk& talk, bool isLocked, bool isSample) {
  constexpr int TitleLetters = 10;
  String title;
  bool isSpoken = false;
  for (auto& line : MasterRiderTalkVoice::Instance().GetListOrNone(talk->Voice)) {
    if (title.IsNull())
      title = line.Text.Length() > TitleLetters ? line.Text.Substring(0, TitleLetters) + "…" : line.Text;
    isSpoken |= line.VoiceId != 0;
  }
  VoiceButton* entry = _voiceButtonTemplate.Create(&*_voiceList);
  entry->Set(title, {.isLocked = isLocked, .isSpoken = isSpoken});
  Button* button = entry->Get<Button>();
  button->interactable = !isLocked;
  OnClick(button, [this, talk, isSilent = !isSpoken && !isSample] {
    if (isSilent) PlaySe(Se::SND_SYSTEM_CURSOR);
    StartTalk(*talk);
  });
}

// ---- a talk

void ProfileTalk::StartTalk(const MasterRiderTalkRecord& talk) {
  StopVoices();
  _lineIndex = 0;
  _lines.clear();
  for (auto& line : MasterRiderTalkVoice::Instance().GetListOrNone(talk.Voice))
    _lines.push_back(New<MasterRiderTalkVoiceRecord>(line));
  _awaitsPose = _waitsAFrame = true;
  _motionNo = talk.MotionPose;
  _talkArrowAnimator->SetBool("TouchWait", false);
  if (_voiceRiderMotionManager) {
    _voiceRiderMotionManager->PlayMotion(HomeMotion::HOME_WAIT);  // so that the same pose can come again
    _voiceRiderMotionManager->PlayMotion("HomeWait");
  }
  _state = TalkState::OPENING;
}

void ProfileTalk::StopTalk() {
  StopVoices();
  _state = TalkState::NONE;
  _awaitsPose = false;
  _talkArrowAnimator->SetBool("TouchWait", false);
  _talkWindowAnimator->ResetTriggers();
  _talkWindowAnimator->Play("Wait");
}

void ProfileTalk::Update() {
  TakePose();
  if (_state != TalkState::NONE && !FadeInOut::Instance()->IsFadingOrCovered()) UpdateTalkWindow();
}

// A pose begins a frame after it was requested, and not before the rider has finished arriving.
void ProfileTalk::TakePose() {
  bool isDelayed = std::exchange(_waitsAFrame, false);
  if (!_awaitsPose || isDelayed || !_voiceRiderMotionManager) return;
  if (_voiceRiderMotionManager->IsInState("Start")) return;
  _awaitsPose = false;
  _voiceRiderMotionManager->PlayMotion(static_cast<HomeMotion>(std::max(_motionNo, 1u) - 1));
}

void ProfileTalk::UpdateTalkWindow() {
  using enum TalkState;
  switch (_state) {
    case NONE:
      break;
    case OPENING:
      if (_talkWindowAnimator->IsIn("Out")) break;
      _state = NONE;
      if (_lines.empty()) break;
      if (_talkWindowAnimator->IsIn("Wait")) _talkWindowAnimator->SetTrigger("In");
      _talkRiderText->text = Line().CharacterName;
      _talkWindowText->text = "";
      BeginLine();
      break;
    case TYPING:
      if (!_talkWindowAnimator->IsIn("Stay")) break;
      if (_timer >= _typingSeconds) {
        _timer = 0;
        CompleteLine();
        break;
      }
      TypeOut(Line().Text);
      _timer += World::Current().deltaTime;
      break;
    case LINE_SHOWN: {
      bool isLast = _lineIndex + 1 >= _lines.size();
      _talkArrowAnimator->SetBool("TouchWait", !isLast);
      if (isLast)
        _state = LAST_LINE_SHOWN;
      else if (RunWaitingClock())
        GoToNextLine();
      break;
    }
    case NEXT_LINE:
      BeginLine();
      break;
    case LAST_LINE_SHOWN:
      if (!RunWaitingClock()) break;
      _talkWindowAnimator->SetTrigger("Out");
      _state = NONE;
      ReturnToRest();
      break;
  }
}

void ProfileTalk::OnRiderTapped() {
  using enum TalkState;
  if (_state == LAST_LINE_SHOWN && !IsVoicePlaying())
    _timer = std::max(_timer, SecondsAfterVoice);
  else if (_state == LINE_SHOWN && _lineIndex + 1 < _lines.size())
    GoToNextLine();
  else if (_state == TYPING && _timer < _typingSeconds)
    CompleteLine();
}

void ProfileTalk::BeginLine() {
  _state = TalkState::TYPING;
  _timer = 0;
  _typingSeconds = SecondsPerLetter * static_cast<float>(Line().Text.Length());
  _face.SetFace(MasterRiderTalkMotion::Instance().Get(Line().Motion));
  _face.SetLipSyncing(true);
  if (_charaVoiceAudio && Line().VoiceId != 0) _charaVoiceAudio->Request(static_cast<std::int32_t>(Line().VoiceId));
}

void ProfileTalk::TypeOut(const String& line) const {
  float share = std::min(_timer / _typingSeconds, 1.0f);
  _talkWindowText->text = line.Substring(0, static_cast<int>(share * static_cast<float>(line.Length())));
}

void ProfileTalk::CompleteLine() {
  _state = TalkState::LINE_SHOWN;
  _talkWindowText->text = Line().Text;
  if (ModelNames::IsAssembledRider(_riderRow->ResourceId)) _face.SetLipSyncing(false);
}

void ProfileTalk::GoToNextLine() {
  ++_lineIndex;
  _talkArrowAnimator->SetBool("TouchWait", false);
  _state = TalkState::NEXT_LINE;
}

bool ProfileTalk::RunWaitingClock() {
  if (!IsVoicePlaying()) {
    _face.SetLipSyncing(false);
    _timer += World::Current().deltaTime;
  }
  return _timer > SecondsAfterVoice;
}

// ---- the voice

bool ProfileTalk::IsVoicePlaying() const {
  if (!_charaVoiceAudio || _lines.empty() || Line().VoiceId == 0) return false;
  return _charaVoiceAudio->IsSounding(static_cast<std::int32_t>(Line().VoiceId));
}

void ProfileTalk::StopVoices() const {
  for (auto& line : _lines)
    if (_charaVoiceAudio && line->VoiceId != 0) _charaVoiceAudio->Stop(static_cast<std::int32_t>(line->VoiceId));
}

}  // namespace velden
