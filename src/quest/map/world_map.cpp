#include "quest/map/world_map.h"

#include "engine/motion/eased.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(WorldMap)

void WorldMap::Focus(std::uint32_t areaNo) {
  Move({}, areaNo, 0);
  ShowAreaPicture(areaNo);
}

void WorldMap::GlideTo(std::uint32_t areaNo) {
  Move(Current(), areaNo, 0.7f);
  ShowAreaPicture(areaNo);
}

void WorldMap::FlyIn(std::uint32_t areaNo) {
  Move(ViewOf(0), areaNo, 1.1f);
  ShowAreaPicture(0);
}

void WorldMap::SetDimmed(bool isDimmed) {
  _isDimmed = isDimmed;
  ShowAreaPicture(isDimmed ? 0 : _areaNo);
}

void WorldMap::Move(View from, std::uint32_t areaNo, float seconds) {
  _from = from;
  _areaNo = areaNo;
  _time = 0;
  _duration = seconds;
}

void WorldMap::ShowAreaPicture(std::uint32_t areaNo) const {
  for (int i = 0; i < _areaThumbnails.Count(); ++i) _areaThumbnails[i]->SetActive(i + 1u == areaNo);
}

// The sheet always covers the screen.
WorldMap::View WorldMap::ViewOf(std::uint32_t areaNo) const {
  Vector2 screen = transform().Size(), sheet = _sheet->transform.Size();
  float covering = std::max(screen.x / sheet.x, screen.y / sheet.y);
  if (areaNo < 1 || areaNo > static_cast<std::uint32_t>(_areaThumbnails.Count())) return {{}, covering};
  float zoom = std::max(_areaZoom.value, covering);
  Vector2 center =
      _areaThumbnails[static_cast<int>(areaNo) - 1]->transform.anchoredPosition - _areaPlace.value * (1 / zoom);
  Vector2 room = (sheet - screen * (1 / zoom)) * 0.5f;
  auto within = [](float value, float limit) { return std::max(-limit, std::min(value, limit)); };
  return {{within(center.x, room.x), within(center.y, room.y)}, zoom};
}

WorldMap::View WorldMap::Current() const {
  View to = ViewOf(_areaNo);
  if (!IsMoving()) return to;
  float eased = Eased(_time / _duration);
  return {_from.center + (to.center - _from.center) * eased, std::lerp(_from.zoom, to.zoom, eased)};
}

void WorldMap::LateUpdate() {
  constexpr float DimSeconds = 0.2f;
  float seconds = gameObject().world().deltaTime;
  _veil->alpha = std::clamp(_veil->alpha + (_isDimmed ? seconds : -seconds) / DimSeconds, 0.0f, 1.0f);
  _time = std::min(_time + seconds, _duration);
  View view = Current();
  _sheet->transform.scale = {view.zoom, view.zoom, 1};
  _sheet->transform.anchoredPosition = view.center * -view.zoom;
}

}  // namespace velden
