#include "battle/shots/battle_setting_controller.h"

#include "battle/flow/battle_controller.h"
#include "combat/core/battle_common.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/resources/message.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/user_local_data.h"

namespace velden {

VELDEN_COMPONENT(BattleSettingController)

namespace {

constexpr int HighestResolution = BattleSettingController::MAX_RESOLUTION_VAL;

int PositionOfResolution(Common::Define::ScreenResolution type) {
  int number = static_cast<int>(type);
  return number >= 0 && number < HighestResolution ? HighestResolution - number : 0;
}

Common::Define::ScreenResolution ResolutionAt(int position) {
  bool isListed = position >= 0 && position <= HighestResolution;
  return static_cast<Common::Define::ScreenResolution>(isListed ? HighestResolution - position : 0);
}

bool IsFrameRatePosition(int position) { return position >= 0 && position <= BattleSettingController::MAX_FPS_VAL; }

// That speed holds resolution and frame rate low.
bool IsAtMaxSpeed() {
  return BattleCommon::BattleController &&
         BattleCommon::BattleController->settings().SpeedType == SPEED_TYPE::SPEED_MAX;
}

}  // namespace

void BattleSettingController::Init(BattleController* controller) {
  using enum Message::OPTION_MSG;
  _battleController = controller;
  for (int row = 0; Message::OPTION_MSG key : {BTL_RESOLUTION, BTL_FPS, BTL_CUT_DEMO})
    _battleSettingTxt[row++]->text = Message::Get(Message::SHEET::OPTION, key);

  Ptr<EcoPerformanceManager> manager = EcoPerformanceManager::Instance();
  SetUpSlider(*_resolutionSlider, MAX_RESOLUTION_VAL, &BattleSettingController::SetResolutionMode);
  _resolutionSlider->SetValueWithoutNotify(static_cast<float>(PositionOfResolution(manager->ChosenResolution)));
  SetUpSlider(*_fpsSlider, MAX_FPS_VAL, &BattleSettingController::SetFpsMode);
  if (int level = static_cast<int>(manager->ChosenFrameRate); IsFrameRatePosition(level))
    _fpsSlider->SetValueWithoutNotify(static_cast<float>(level));

  _demoCutToggle->WhenSwitched(nullptr);  // it moves its knob, and applies nothing yet
  _demoCutToggle->SetIsOnSilently(controller ? controller->settings().IsDemoSkipMode
                                             : UserLocalData::Load()->IsDemoSkip);
  _demoCutToggle->WhenSwitched(Guard(this, [this](bool value) { SetDemoSkipMode(value); }));

  _defaultResolution = PositionOfResolution(manager->DefaultResolution());
  NoteAsSaved();
}

void BattleSettingController::SetUpSlider(Slider& slider, int highest, void (BattleSettingController::*apply)(float)) {
  slider.wholeNumbers = true;
  slider.maxValue = static_cast<float>(highest);
  slider.onValueChanged.Clear();
  slider.onValueChanged.Add(Guard(this, [this, apply](float value) {
    (this->*apply)(value);
    PlaySe(Se::SND_SYSTEM_CURSOR);
  }));
}

BattleSettingController::Choice BattleSettingController::Shown() const {
  return {static_cast<int>(_resolutionSlider->Value()), static_cast<int>(_fpsSlider->Value()), _demoCutToggle->isOn()};
}

void BattleSettingController::NoteAsSaved() { _before = Shown(); }
bool BattleSettingController::DiffersFromDefaults() const { return Shown() != Defaults(); }

void BattleSettingController::SetResolutionMode(float value) {
  auto type = ResolutionAt(static_cast<int>(value));
  Ptr<EcoPerformanceManager> manager = EcoPerformanceManager::Instance();
  IsAtMaxSpeed() ? manager->ChooseResolution(type) : manager->SetResolution(type);
}

void BattleSettingController::SetFpsMode(float value) {
  int position = static_cast<int>(value);
  auto level =
      static_cast<EcoPerformanceManager::FrameRateQuality>(IsFrameRatePosition(position) ? position : MAX_FPS_VAL);
  Ptr<EcoPerformanceManager> manager = EcoPerformanceManager::Instance();
  IsAtMaxSpeed() ? manager->ChooseFrameRate(level) : manager->SetFrameRate(level);
}

void BattleSettingController::SetDemoSkipMode(bool value) const {
  if (!_battleController) return;
  BattleController::Settings settings = _battleController->settings();
  settings.IsDemoSkipMode = value;
  _battleController->SetSettings(settings);
}

bool BattleSettingController::Save() const {
  auto saved = UserLocalData::Load();
  saved->IsDemoSkip = _demoCutToggle->isOn();
  bool isSaved = UserLocalData::Save(saved);
  return EcoPerformanceManager::Instance()->Save() && isSaved;
}

void BattleSettingController::ChooseDefaults() {
  _resolutionSlider->SetValue(static_cast<float>(_defaultResolution));
  _fpsSlider->SetValue(DEFAULT_FRAME_RATE);
  _demoCutToggle->SetIsOn(DEFAULT_DEMO_CUT);
}

void BattleSettingController::TakeBack() {
  SetResolutionMode(static_cast<float>(_before.resolution));
  SetFpsMode(static_cast<float>(_before.frameRate));
  SetDemoSkipMode(_before.isDemoCut);
}

void BattleSettingController::LogSettings(std::uint32_t screen, std::uint32_t restoresDefaults) const {
  enum SkillCut : std::uint32_t { UNCHANGED, TURNED_OFF, TURNED_ON };
  Choice now = Shown();
  SkillCut skillCut = now.isDemoCut == _before.isDemoCut ? UNCHANGED : now.isDemoCut ? TURNED_ON : TURNED_OFF;
  WebRequestManager::SendLogs({LogRequest::KpiOption(_before.resolution, now.resolution, _before.frameRate,
                                                     now.frameRate, restoresDefaults, skillCut, screen)});
}

}  // namespace velden
