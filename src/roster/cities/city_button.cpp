#include "roster/cities/city_button.h"

#include "basics/id.h"
#include "engine/space/particle_system.h"
#include "engine/ui/canvas.h"
#include "master/cities/cities.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(CityButton)
VELDEN_COMPONENT(BlessSelectParticleActionController)

void CityButton::Created() { gameObject().GetOrAdd<CanvasGroup>()->alpha = 0; }

void CityButton::Set(const String& masterCityId, std::uint32_t level) {
  IsDone = false;
  _level = level;
  if (!_backupEmblemSprite) _backupEmblemSprite = _bgEmblem->sprite;
  spriteEmblem = _backupEmblemSprite;
  _txtCityName->text = "???";
  StartTask(LoadEmblem(masterCityId));
}

Task CityButton::LoadEmblem(String masterCityId) {
  auto city = IsId(masterCityId) ? MasterCity::Instance().Get(masterCityId) : nullptr;
  if (city) {
    _txtCityName->text = city->DisplayName;
    String path = Format("UI/Bless/Atlas/icon_city_{0:D2}", std::atoi(city->ResourceId.str().c_str()));
    spriteEmblem = co_await ResourceLoading::LoadSprite(path);
  }
  Show();
}

void CityButton::Show() {
  SetEnable(_enable);
  Get<CanvasGroup>()->alpha = 1;
  IsDone = true;
}

void CityButton::SetColor(Color color) {
  _color = color;
  SetEnable(_enable);
}

void CityButton::SetEnable(bool enable) {
  constexpr auto Gray = [](float level) { return Color{level / 255, level / 255, level / 255, 1}; };
  _enable = enable;
  _txtNum->text = enable ? ToText(_level) : "----";
  _bgNormal->color = enable ? _color : Gray(142);
  _bgNowSelect->color = _color;
  _bgEmblem->color = Gray(enable ? 255 : 100);
  if (spriteEmblem) _bgEmblem->sprite = enable ? spriteEmblem : _backupEmblemSprite;
}

void CityButton::SetLockEvent(const Action<>& action) const {
  _lockButton->gameObject().SetActive(static_cast<bool>(action));
  _lockButton->onClick.Clear();
  if (action) _lockButton->onClick.Add(action);
}

void BlessSelectParticleActionController::Play(bool isChangeEffectEnable) {
  Stop();
  _effectObjMix.push_back(_effectSelectableObject.Create(&gameObject()));
  if (isChangeEffectEnable) _effectObjMix.push_back(_effectChangeObject.Create(&gameObject()));
}

void BlessSelectParticleActionController::Stop() {
  for (auto& effect : std::exchange(_effectObjMix, {})) effect->Destroy();
}

bool BlessSelectParticleActionController::DropEnded() {
  for (auto& effect : _effectObjMix)
    if (!effect->Get<ParticleSystem>()->IsAlive()) std::exchange(effect, nullptr)->Destroy();
  std::erase_if(_effectObjMix, [](auto& effect) { return !effect; });
  return !_effectObjMix.empty();
}

}  // namespace velden
