#include "roster/cities/city_button.h"

#include "basics/id.h"
#include "engine/space/particle_system.h"
#include "engine/ui/canvas.h"
#include "master/cities/cities.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(CityButton)
VELDEN_COMPONENT(BlessingSparkles, "BlessSelectParticleActionController")

void CityButton::Created() { gameObject().GetOrAdd<CanvasGroup>()->alpha = 0; }

void CityButton::Set(const String& masterCityId, std::uint32_t rank) {
  IsDone = false;
  _rank = rank;
  if (!_plainEmblem) _plainEmblem = _emblemBackground->sprite;
  _emblem = _plainEmblem;
  _cityNameText->text = "???";
  StartTask(LoadEmblem(masterCityId));
}

Task CityButton::LoadEmblem(String masterCityId) {
  auto city = IsId(masterCityId) ? MasterCity::Instance().Get(masterCityId) : nullptr;
  if (city) {
    _cityNameText->text = city->DisplayName;
    String path = Format("UI/Bless/Atlas/icon_city_{0:D2}", std::atoi(city->ResourceId.str().c_str()));
    _emblem = co_await ResourceLoading::LoadSprite(path);
  }
  Show();
}

void CityButton::Show() {
  SetUnlocked(_isUnlocked);
  Get<CanvasGroup>()->alpha = 1;
  IsDone = true;
}

void CityButton::SetColor(Color color) {
  _color = color;
  SetUnlocked(_isUnlocked);
}

void CityButton::SetUnlocked(bool isUnlocked) {
  constexpr auto Gray = [](float level) { return Color{level / 255, level / 255, level / 255, 1}; };
  _isUnlocked = isUnlocked;
  _blessingRankText->text = isUnlocked ? ToText(_rank) : "----";
  _normalBackground->color = isUnlocked ? _color : Gray(142);
  _selectedBackground->color = _color;
  _emblemBackground->color = Gray(isUnlocked ? 255 : 100);
  if (_emblem) _emblemBackground->sprite = isUnlocked ? _emblem : _plainEmblem;
}

void CityButton::SetLockAction(const Action<>& action) const {
  _lockButton->gameObject().SetActive(static_cast<bool>(action));
  _lockButton->onClick.Clear();
  if (action) _lockButton->onClick.Add(action);
}

void BlessingSparkles::Play(bool withBurst) {
  Stop();
  _effects.push_back(_lastingEffect.Create(&gameObject()));
  if (withBurst) _effects.push_back(_changeBurst.Create(&gameObject()));
}

void BlessingSparkles::Stop() {
  for (auto& effect : std::exchange(_effects, {})) effect->Destroy();
}

void BlessingSparkles::DropEnded() {
  for (auto& effect : _effects)
    if (!effect->Get<ParticleSystem>()->IsAlive()) std::exchange(effect, nullptr)->Destroy();
  std::erase_if(_effects, [](auto& effect) { return !effect; });
}

}  // namespace velden
