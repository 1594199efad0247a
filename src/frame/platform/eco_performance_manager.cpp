#include "frame/platform/eco_performance_manager.h"

#include "engine/platform/device.h"
#include "engine/space/lighting.h"
#include "engine/ui/canvas.h"

namespace velden {

VELDEN_COMPONENT(EcoPerformanceManager)

namespace {

// What is out of range or was never stored counts as the middle grade.
template <class E>
E GradeOf(std::int32_t value) {
  bool isGrade = value >= 0 && value < static_cast<std::int32_t>(E::COUNT);
  return isGrade ? static_cast<E>(value) : E::MIDDLE;
}

}  // namespace

void EcoPerformanceManager::LoadSettings() {
  if (_saveData) return;
  _saveData = New<EcoSaveData>();
  bool isStored = _saveData->Load();
  auto stored = [&](SaveDataType type) { return isStored ? _saveData->GetValue(type) : -1; };
  SetFrameRate(GradeOf<FrameRateQuality>(stored(SaveDataType::FRAME_RATE)));
  SetResolution(GradeOf<ScreenResolution>(stored(SaveDataType::RESOLUTION)));
}

void EcoPerformanceManager::SetFrameRate(FrameRateQuality quality) {
  ChooseFrameRateForLater(quality);
  Apply();
}
void EcoPerformanceManager::SetResolution(ScreenResolution type) {
  ChooseResolutionForLater(type);
  Apply();
}

void EcoPerformanceManager::ChooseFrameRateForLater(FrameRateQuality quality) {
  ChosenFrameRate = quality;
  Store(SaveDataType::FRAME_RATE, static_cast<std::int32_t>(quality));
}
void EcoPerformanceManager::ChooseResolutionForLater(ScreenResolution type) {
  ChosenResolution = type;
  Store(SaveDataType::RESOLUTION, static_cast<std::int32_t>(type));
}

void EcoPerformanceManager::Apply() {
  FrameRate = ChosenFrameRate;
  ScreenResolution resolution = ChosenResolution;
  for (const PerformanceHold* hold : _holds) {
    FrameRate = hold->_frameRate;
    resolution = hold->_resolution.value_or(resolution);
  }
  World::Current().targetFrameRate = FramesPerSecond.at(static_cast<std::size_t>(FrameRate));
  RenderSettings::Current().screenHeight = HeightAt(resolution);
  if (std::exchange(Resolution, resolution) == resolution) return;
  for (auto& listener : std::vector(_resolutionListeners))  // one may add another
    if (listener.onResolution) listener.onResolution(resolution);
}

std::int32_t EcoPerformanceManager::HeightAt(ScreenResolution type) {
  return Common::Define::ScreenHeights.at(static_cast<std::size_t>(type));
}
std::int32_t EcoPerformanceManager::WidthAt(ScreenResolution type) const {
  return static_cast<std::int32_t>(_aspectRatio * static_cast<float>(HeightAt(type)));
}

void EcoPerformanceManager::SetDeviceMeasured(bool isMeasured) { Store(SaveDataType::DEVICE_MEASURED, isMeasured); }
bool EcoPerformanceManager::IsDeviceMeasured() const {
  return _saveData && _saveData->GetValue(SaveDataType::DEVICE_MEASURED) != 0;
}
void EcoPerformanceManager::SetDefaultResolution(ScreenResolution type) {
  Store(SaveDataType::DEFAULT_RESOLUTION, static_cast<std::int32_t>(type));
}
ScreenResolution EcoPerformanceManager::DefaultResolution() const {
  if (!_saveData) return ScreenResolution::MIDDLE;  // a developer's scene
  return GradeOf<ScreenResolution>(_saveData->GetValue(SaveDataType::DEFAULT_RESOLUTION));
}
void EcoPerformanceManager::Store(SaveDataType type, std::int32_t value) {
  if (_saveData) _saveData->SetValue(type, value);
}
bool EcoPerformanceManager::Save() { return !_saveData || !_saveData->IsDirty || _saveData->Save(); }

std::int64_t EcoPerformanceManager::MemoryInUse() { return AllocatedBytes(); }

void EcoPerformanceManager::FirstFrame() {
  World::Current().onActiveSceneChanged.Add(Guard(this, [this](const Scene&, const Scene&) {
    std::erase_if(_resolutionListeners, [](const ResolutionListener& listener) { return listener.endsWithScene; });
  }));
}

void EcoPerformanceManager::Update() {
  Vector2 screen = Interface::ScreenSize();
  if (screen.y > 0) _aspectRatio = screen.x / screen.y;
}

PerformanceHold::PerformanceHold(Manager::FrameRateQuality frameRate, std::optional<ScreenResolution> resolution)
    : _frameRate(frameRate), _resolution(resolution) {
  Manager::Instance()->_holds.push_back(this);
  Manager::Instance()->Apply();
}

PerformanceHold::~PerformanceHold() {
  if (!Manager::Exists()) return;
  std::erase(Manager::Instance()->_holds, this);
  Manager::Instance()->Apply();
}

}  // namespace velden
