#include "battle/shots/battle_settings_panel.h"

#include "battle/flow/battle_conductor.h"
#include "combat/core/battle_common.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/resources/message.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/user_local_data.h"

namespace velden {

VELDEN_COMPONENT(BattleSettingsPanel, "BattleSettingController")

namespace {

constexpr int HighestResolution = BattleSettingsPanel::MaxResolutionPosition;

int PositionOfResolution(ScreenResolution type) {
  int number = static_cast<int>(type);
  return number >= 0 && number < HighestResolution ? HighestResolution - number : 0;
}

ScreenResolution ResolutionAt(int position) {
  bool isListed = position >= 0 && position <= HighestResolution;
  return static_cast<ScreenResolution>(isListed ? HighestResolution - position : 0);
}

bool IsFrameRatePosition(int position) {
  return position >= 0 && position <= BattleSettingsPanel::MaxFrameRatePosition;
}

// At the top speed, resolution and frame rate stay low.
bool IsAtMaxSpeed() {
  return BattleCommon::BattleConductor && BattleCommon::BattleConductor->settings().SpeedType == SPEED_TYPE::SPEED_MAX;
}

}  // namespace

void BattleSettingsPanel::Init(BattleConductor* conductor) {
  using enum OptionText;
  _conductor = conductor;
  for (int row = 0; OptionText key : {BTL_RESOLUTION, BTL_FPS, BTL_CUT_DEMO})
    _battleSettingTexts[row++]->text = Message::Get(MessageSheet::OPTION, key);

  Ptr<EcoPerformanceManager> manager = EcoPerformanceManager::Instance();
  SetUpSlider(*_resolutionSlider, MaxResolutionPosition, &BattleSettingsPanel::SetResolution);
  _resolutionSlider->SetValueWithoutNotify(static_cast<float>(PositionOfResolution(manager->ChosenResolution)));
  SetUpSlider(*_fpsSlider, MaxFrameRatePosition, &BattleSettingsPanel::SetFrameRate);
  if (int level = static_cast<int>(manager->ChosenFrameRate); IsFrameRatePosition(level))
    _fpsSlider->SetValueWithoutNotify(static_cast<float>(level));

  _demoCutToggle->WhenSwitched(nullptr);  // it moves its knob, and applies nothing yet
  _demoCutToggle->SetIsOnSilently(conductor ? conductor->settings().SkipsPerformances
                                            : UserLocalData::Load()->SkipsDemos);
  _demoCutToggle->WhenSwitched(Guard(this, [this](bool value) { SetSkipsPerformances(value); }));

  _defaultResolution = PositionOfResolution(manager->DefaultResolution());
  NoteAsSaved();
}

void BattleSettingsPanel::SetUpSlider(Slider& slider, int highest, void (BattleSettingsPanel::*apply)(float)) {
  slider.wholeNumbers = true;
  slider.maxValue = static_cast<float>(highest);
  slider.onValueChanged.Clear();
  slider.onValueChanged.Add(Guard(this, [this, apply](float value) {
    (this->*apply)(value);
    PlaySe(Se::SND_SYSTEM_CURSOR);
  }));
}

BattleSettingsPanel::Choice BattleSettingsPanel::ShownChoice() const {
  return {static_cast<int>(_resolutionSlider->Value()), static_cast<int>(_fpsSlider->Value()), _demoCutToggle->isOn()};
}

void BattleSettingsPanel::NoteAsSaved() { _saved = ShownChoice(); }
bool BattleSettingsPanel::DiffersFromDefaults() const { return ShownChoice() != Defaults(); }

void BattleSettingsPanel::SetResolution(float value) {
  auto type = ResolutionAt(static_cast<int>(value));
  Ptr<EcoPerformanceManager> manager = EcoPerformanceManager::Instance();
  IsAtMaxSpeed() ? manager->ChooseResolutionForLater(type) : manager->SetResolution(type);
}

void BattleSettingsPanel::SetFrameRate(float value) {
  int position = static_cast<int>(value);
  auto level = static_cast<EcoPerformanceManager::FrameRateQuality>(
      IsFrameRatePosition(position) ? position : MaxFrameRatePosition);
  Ptr<EcoPerformanceManager> manager = EcoPerformanceManager::Instance();
  IsAtMaxSpeed() ? manager->ChooseFrameRateForLater(level) : manager->SetFrameRate(level);
}

void BattleSettingsPanel::SetSkipsPerformances(bool value) const {
  if (!_conductor) return;
  BattleConductor::Settings settings = _conductor->settings();
  settings.SkipsPerformances = value;
  _conductor->SetSettings(settings);
}

bool BattleSettingsPanel::Save() const {
  auto saved = UserLocalData::Load();
  saved->SkipsDemos = _demoCutToggle->isOn();
  bool isSaved = UserLocalData::Save(saved);
  return EcoPerformanceManager::Instance()->Save() && isSaved;
}

void BattleSettingsPanel::ChooseDefaults() {
  _resolutionSlider->SetValue(static_cast<float>(_defaultResolution));
  _fpsSlider->SetValue(DefaultFrameRatePosition);
  _demoCutToggle->SetIsOn(SkipsPerformancesByDefault);
}

void BattleSettingsPanel::TakeBack() {
  SetResolution(static_cast<float>(_saved.resolution));
  SetFrameRate(static_cast<float>(_saved.frameRate));
  SetSkipsPerformances(_saved.skipsPerformances);
}

void BattleSettingsPanel::LogSettings(std::uint32_t screen, std::uint32_t restoresDefaults) const {
  enum SkipChange : std::uint32_t { UNCHANGED, TURNED_OFF, TURNED_ON };
  Choice now = ShownChoice();
  SkipChange skipChange = now.skipsPerformances == _saved.skipsPerformances ? UNCHANGED
                          : now.skipsPerformances                           ? TURNED_ON
                                                                            : TURNED_OFF;
  WebRequestManager::SendLogs({LogRequest::KpiOption(_saved.resolution, now.resolution, _saved.frameRate, now.frameRate,
                                                     restoresDefaults, skipChange, screen)});
}

}  // namespace velden
