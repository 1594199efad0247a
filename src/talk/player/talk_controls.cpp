// The reader's controls: auto mode, the skip and the backlog.
#include "frame/popups/popup.h"
#include "frame/screens/open_list.h"
#include "sound/audio_access.h"
#include "sound/engine/audio_manager.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "talk/player/talk_scene_data.h"
#include "talk/text/flow_tags.h"

namespace velden {

void TalkScriptManager::SetButtonActions() {
  View->ClearButtonActions();
  OnClick(View->skipButton, &TalkScriptManager::OnClickedSkipButton);
  OnClick(View->autoButton, &TalkScriptManager::OnClickedAutoButton);
  OnClick(View->logButton, &TalkScriptManager::OpenLog);
  OnClick(View->logEndButton, &TalkScriptManager::CloseLog);
  OpenList::EntryOf(*View->sceneUi, OpenLayer::STORY).back = [this] { OnClickedSkipButton(); };
  OpenList::EntryOf(*View->logPanel, OpenLayer::STORY).back = [this] { CloseLog(); };  // open while its panel is shown
}

void TalkScriptManager::SetAuto(bool isOn) {
  Variables.isAuto = isOn;
  Variables.timeScale = isOn ? TalkScriptVariables::FastAutoSpeed : 1;
  Variables.animationTimeScale = isOn ? TalkScriptVariables::FastAutoAnimSpeed : 1;
  View->ShowAuto(isOn);
  if (isOn && dynamic_cast<TalkTagTouchWait*>(Variables.currentTag.get())) {
    Call(Variables.currentTag, &BaseTalkTag::JumpToEnd);
    if (Speech.IsSpeaking()) Variables.talkScript.PutInFront(ReadScriptBlock("<touch>"));  // to wait for the voice
  }
  TagCall tell = isOn ? &BaseTalkTag::StartAuto : &BaseTalkTag::StopAuto;
  Call(Variables.currentTag, tell);
  CallRunningTags(tell);
  _end.wasAuto |= isOn;
  if (!_isAutoForced) VeldenManager::state->quests->talkData->IsAuto = isOn;
}

void TalkScriptManager::OnClickedAutoButton() {
  if (_state != TalkScriptState::RUNNING || _isAutoForced) return;
  Variables.PlayTalkSe(TalkSe::AUTO_BUTTON);
  SetAuto(!Variables.isAuto);
}

void TalkScriptManager::StartForcedAuto() {
  if (std::exchange(_isAutoForced, true)) return;
  _wasAutoBefore = Variables.isAuto;
  SetAuto(true);
  View->ShowForcedAuto(true);
  _highFrameRate.emplace(EcoPerformanceManager::FrameRateQuality::HIGH);
}

void TalkScriptManager::EndForcedAuto() {
  if (!std::exchange(_isAutoForced, false)) return;
  View->ShowForcedAuto(false);
  if (!_wasAutoBefore) SetAuto(false);
  _highFrameRate.reset();
}

// A script can't be skipped during a fade, unless that has lasted for long: some scripts might never stop fading.
void TalkScriptManager::OnClickedSkipButton() {
  constexpr float LongestFade = 5;
  if (Variables.isSkipped || _state != TalkScriptState::RUNNING) return;
  if (View->IsFading() && _fadingTime < LongestFade) return;
  PauseForMenu();
  _skipQuestion = StartTask(AskToSkip());
}

Task TalkScriptManager::AskToSkip() {
  Popup question = Popup::YesNo("シナリオのスキップ", "シナリオをスキップしますか？",
                                {.yesText = "スキップ",
                                 .noText = "キャンセル",
                                 .yesSe = Popup::SILENT,
                                 .noSe = Popup::SILENT,
                                 .renderCamera = View->talkCamera});
  if (co_await question.Answer() == PopupAnswer::YES) co_return SkipRest();
  Variables.PlayTalkSe(TalkSe::CANCEL);
  ResumeFromMenu();
}

void TalkScriptManager::SkipRest() {
  if (Variables.isSkipped || (_state != TalkScriptState::RUNNING && _state != TalkScriptState::PAUSE)) return;
  _skipQuestion.Stop();
  CloseLog();
  ResumeFromMenu();
  Variables.timeScale = Variables.animationTimeScale = 1;
  Call(Variables.currentTag, &BaseTalkTag::JumpToEnd);
  if (View->IsFading()) {
    Call(Variables.currentTag, &BaseTalkTag::ReleaseScript);
    View->CoverInBlack();
  }
  Variables.talkScript.Replace(ReadScriptBlock("<fadeOut, 0.25>"));
  Speech.Stop();
  _runner.StopAllSound();
  Variables.isSkipped = true;
  _end.wasSkipped = true;
  Variables.PlayTalkSe(TalkSe::DECIDE);
}

void TalkScriptManager::OpenLog() {
  if (_state != TalkScriptState::RUNNING || !View->fullScreenAnimator->IsIn("Wait")) return;
  PauseForMenu();
  View->OpenLog();
}

void TalkScriptManager::CloseLog() {
  if (!View || !View->logPanel->activeSelf()) return;
  Variables.PlayTalkSe(TalkSe::CANCEL);
  View->CloseLog();
  ResumeFromMenu();
}

void TalkScriptManager::PauseForMenu() {
  _state = TalkScriptState::PAUSE;
  View->PauseFaces();
  Speech.SetPaused(true);
  PauseSounds();  // before the menu's own
  Variables.PlayTalkSe(TalkSe::MENU_BUTTON);
  Variables.PlayTalkSe(TalkSe::MENU_OPEN);
}

void TalkScriptManager::ResumeFromMenu() {
  if (_state != TalkScriptState::PAUSE) return;
  _state = TalkScriptState::RUNNING;
  View->ResumeFaces();
  Speech.SetPaused(false);
  ResumeSounds();
}

void TalkScriptManager::PauseSounds() {
  if (_soundInMenu != SoundInMenu::WILL_PAUSE) return;
  _soundInMenu = SoundInMenu::IS_PAUSED;
  if (auto audio = Audio::GetAudioManager()) {
    audio->PauseAllSe();
    audio->PauseAllStreams();
  }
}

void TalkScriptManager::ResumeSounds() {
  if (_soundInMenu != SoundInMenu::IS_PAUSED) return;
  _soundInMenu = SoundInMenu::WILL_PAUSE;
  if (auto audio = Audio::GetAudioManager()) {
    audio->ResumeAllSe();
    audio->ResumeAllStreams();
  }
}

}  // namespace velden
