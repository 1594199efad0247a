#include "models/render/stencil_outline_filter.h"

#include "engine/motion/camera.h"
#include "engine/space/post_processing.h"
#include "frame/platform/eco_performance_manager.h"
#include "models/render/setting_asset.h"

namespace velden {

VELDEN_COMPONENT(StencilOutlineFilter)

namespace {
Ref<Material> OutlineMaterial(const StencilOutlineProfile& profile, Vector2 size) {
  auto ramp = [](float start, float end) { return Color{start, 1 / std::max(end - start, 0.0001f), 0, 0}; };
  float texel = static_cast<float>(profile.OutlineThickness) / 1080;
  auto material = New<Material>("Hidden/StencilOutliineFilter");
  material->SetColor("_Outline_Color", profile.OutlineColor);
  material->SetColor("_TexelSize", {texel, texel * size.x / size.y, 0, 0});
  material->SetColor("_OutlineParams", {profile.OutlineStartCoefficient, profile.OutlineStartIntercept,
                                        profile.OutlineCoefficient, profile.OutlineIntercept});
  material->SetColor("_OutlineMinParams", {profile.OutlineStartMin, profile.OutlineMin, 0, 0});
  material->SetColor("_OutlineFadeOutParams", ramp(profile.OutlineFadeOutStart, profile.OutlineFadeOutEnd));
  material->SetColor("_DentOutlineParams", ramp(profile.DentOutlineStart, profile.DentOutline));
  material->SetColor("_DentOutlineFadeOutParams", ramp(profile.DentOutlineFadeOutStart, profile.DentOutlineFadeOutEnd));
  return material;
}
}  // namespace

static bool ReadSetting(const Json& from, StencilOutlineProfile& to) {
  return SettingReader(from)
      .Read("OutlineColor", to.OutlineColor)
      .Read("OutlineStartCoefficient", to.OutlineStartCoefficient)
      .Read("OutlineStartIntercept", to.OutlineStartIntercept)
      .Read("OutlineStartMin", to.OutlineStartMin)
      .Read("OutlineCoefficient", to.OutlineCoefficient)
      .Read("OutlineIntercept", to.OutlineIntercept)
      .Read("OutlineMin", to.OutlineMin)
      .Read("OutlineFadeOutStart", to.OutlineFadeOutStart)
      .Read("OutlineFadeOutEnd", to.OutlineFadeOutEnd)
      .Read("OutlineThickness", to.OutlineThickness)
      .Read("IsDispDentLine", to.HasDentLines)
      .Read("DentOutlineStart", to.DentOutlineStart)
      .Read("DentOutline", to.DentOutline)
      .Read("DentOutlineFadeOutStart", to.DentOutlineFadeOutStart)
      .Read("DentOutlineFadeOutEnd", to.DentOutlineFadeOutEnd)
      .Done();
}

void ReadAsset(const AssetSource& from, Ref<StencilOutlineProfile>& to) { ReadSettingAsset(from, "outline", to); }

void StencilOutlineFilter::AddOutline() {
  auto* camera = Get<Camera>();
  if (!camera || !profile) return;
  _camera = camera;
  _passValues = CurrentValues(*camera);
  camera->allowMSAA = false;
  camera->outline = New<OutlinePass>(OutlinePass{.material = OutlineMaterial(*profile, _passValues->size),
                                                 .hasDentLine = profile->HasDentLines,
                                                 .hasStencilLine = HasStencilLines,
                                                 .showsLinesAlone = ShowsLinesAlone});
}

void StencilOutlineFilter::RemoveOutline() {
  if (_camera) _camera->outline = nullptr;
  _camera = nullptr;
  _passValues.reset();
}

std::int32_t StencilOutlineFilter::GetCurrentScreenWidth() {
  return EcoPerformanceManager::Instance()->ScreenResolutionWidth();
}
std::int32_t StencilOutlineFilter::GetCurrentScreenHeight() {
  return EcoPerformanceManager::Instance()->ScreenResolutionHeight();
}

void StencilOutlineFilter::Update() {
  if (!profile)
    RemoveOutline();
  else if (!_camera || _passValues != CurrentValues(*_camera))
    AddOutline();
}

StencilOutlineFilter::Values StencilOutlineFilter::CurrentValues(const Camera& camera) const {
  Vector2 size = camera.targetTexture ? camera.SizeInPixels()
                                      : Vector2{static_cast<float>(GetCurrentScreenWidth()),
                                                static_cast<float>(GetCurrentScreenHeight())};
  return {size, *profile, ShowsLinesAlone, HasStencilLines};
}

}  // namespace velden
