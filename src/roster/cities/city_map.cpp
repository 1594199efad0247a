#include "roster/cities/city_map.h"

#include <cmath>
#include <numbers>

#include "engine/ui/theme.h"
#include "frame/input/long_press.h"
#include "frame/popups/questions.h"
#include "master/cities/cities.h"
#include "master/quests/story_quests.h"
#include "sound/se.h"
#include "state/home/city_bless_info.h"
#include "state/quest/quest_names.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(CityMap, "CityMapController")

namespace {

constexpr Color ColorsOfPlaces[CityMap::CitySlotMax] = {theme::Jade,  theme::Sky,    theme::Crimson,
                                                        theme::Amber, theme::Violet, theme::DarkGold};
constexpr Color DefaultLineColor{1, 1, 1, 1};

Action<> LockActionOf(const String& cityId) {
  auto city = MasterCity::Instance().Get(cityId);
  String condition = city ? HowItIsOpened(city->ConditionQuest) : "";
  if (condition.IsNullOrEmpty()) return {};
  return [condition] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    Tell("解放条件", condition);
  };
}

}  // namespace

void CityMap::Set(const std::vector<Ref<CityBlessInfo>>& cities, const String& currentMasterCityId) {
  constexpr int FewestPlaces = 4;
  IsDone = false;
  SelectedIndex = -1;
  int count = static_cast<int>(cities.size());
  for (int index = 0; index < count; ++index) {
    const CityBlessInfo& city = *cities[index];
    CityButton& button = AddButton(index, std::max(count, FewestPlaces));
    button.Set(city.MasterCityId, city.Rank);
    button.SetUnlocked(city.IsActive);
    button.SetLockAction(city.IsActive ? Action<>() : LockActionOf(city.MasterCityId));
    if (!city.IsActive) continue;
    BindPresses(button, index);
    if (city.MasterCityId == currentMasterCityId) SelectedIndex = index;
  }
  StartTask(LoadBlessings());
}

// Clockwise from the top, each with a line to the middle.
CityButton& CityMap::AddButton(int index, int slots) {
  constexpr float Radius = 315;
  float turn = static_cast<float>(index) / static_cast<float>(slots), angle = 2 * std::numbers::pi_v<float> * turn;
  _lineTemplate.Create(_cityLines.get())->transform.rotation = Quaternion::FromEuler({0, 0, -360 * turn});
  auto* button = Templates::Create<CityButton>("UI/Bless/Prefab/CityButton", _cityButtons.get());
  button->transform().anchoredPosition = {Radius * std::sin(angle), Radius * std::cos(angle)};
  button->SetColor(ColorsOfPlaces[index]);
  _buttons.push_back(button);
  return *button;
}

// The hold animation decides how long a press must last.
void CityMap::BindPresses(CityButton& button, std::int32_t index) {
  LongPressButton& press = *button.Get<LongPressButton>();
  Ptr<Animator> animator = button.Get<Animator>();
  auto trigger = [this, animator](const char* name) { return Guard(this, [=] { animator->SetTrigger(name); }); };
  press.onClickEvent.Add(Guard(this, [this, index] { OnCityButtonClick(index); }));
  press.onPointerDownEvent.Add(Guard(this, [animator] { animator->ResetTrigger("Leave"); }));
  press.onPointerDownEvent.Add(trigger("Tap"));
  press.onLongPressStart.Add(trigger("LongPress"));
  for (Event<>* leaving : {&press.onCancelEvent, &press.onPointerUpEvent, &press.onLongPressEnd})
    leaving->Add(trigger("Leave"));
  press.SetLongPressEndCheck(
      [animator] { return animator->IsIn("TumbLongPress") && animator->CurrentState().normalizedTime >= 1; });
  press.onLongPressEnd.Add(Guard(this, [this, index] { OnCityButtonLongPress(index); }));
}

Task CityMap::LoadBlessings() {
  auto paths = List<String>::Empty();
  for (int i = 0; i <= CitySlotMax; ++i) paths.Add(Format("UI/Bless/Atlas/icon_bless_{0:D2}", i));
  _blessingPictures = co_await ResourceLoading::LoadSprites(this, paths);
  for (auto& button : _buttons)
    while (!button->IsDone) co_await NextFrame();
  if (SelectedIndex != -1) SetChosen(SelectedIndex, /*isChosen=*/true);
  IsDone = true;
}

void CityMap::SetChosen(std::int32_t index, bool isChosen) {
  SelectedIndex = _cityToColor = isChosen ? index : -1;
  for (std::size_t i = 0; i < _buttons.size(); ++i) _buttons[i]->SetSelected(static_cast<int>(i) == SelectedIndex);
  _blessImage->sprite = _blessingPictures[SelectedIndex + 1];
  if (!isChosen) _circleBless->color = DefaultLineColor;
  _animBless->ResetTriggers();
  _animBless->SetTrigger(isChosen ? "Wait" : "Out");
  StopSparkles();
}

void CityMap::Update() {
  if (_cityToColor != -1 && _animBless->IsIn("Wait") && !IsOverlapped) {
    _animBless->ResetTriggers();
    _animBless->SetTrigger("In");
    _circleBless->color = _buttons[std::exchange(_cityToColor, -1)]->GetBgColor();
    _sparkles->Play(/*withBurst=*/true);
  }
  _sparkles->DropEnded();
}

void CityMap::ResumeSparkles() const {
  if (SelectedIndex != -1) _sparkles->Play(/*withBurst=*/false);
}

}  // namespace velden
