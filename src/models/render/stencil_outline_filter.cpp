#include "models/render/stencil_outline_filter.h"

#include "engine/motion/camera.h"
#include "engine/space/post_processing.h"
#include "frame/platform/eco_performance_manager.h"
#include "models/render/setting_asset.h"

namespace velden {

VELDEN_COMPONENT(StencilOutlineFilter)

namespace {
Ref<Material> OutlineMaterial(const StencilOutlineProfile& p, Vector2 size) {
  auto ramp = [](float start, float end) { return Color{start, 1 / std::max(end - start, 0.0001f), 0, 0}; };
  float texel = static_cast<float>(p.OutlineThickness) / 1080;
  auto material = New<Material>("Hidden/StencilOutliineFilter");
  material->SetColor("_Outline_Color", p.OutlineColor);
  material->SetColor("_TexelSize", {texel, texel * size.x / size.y, 0, 0});
  material->SetColor("_OutlineParams",
                     {p.OutlineStartCoefficient, p.OutlineStartIntercept, p.OutlineCoefficient, p.OutlineIntercept});
  material->SetColor("_OutlineMinParams", {p.OutlineStartMin, p.OutlineMin, 0, 0});
  material->SetColor("_OutlineFadeOutParams", ramp(p.OutlineFadeOutStart, p.OutlineFadeOutEnd));
  material->SetColor("_DentOutlineParams", ramp(p.DentOutlineStart, p.DentOutline));
  material->SetColor("_DentOutlineFadeOutParams", ramp(p.DentOutlineFadeOutStart, p.DentOutlineFadeOutEnd));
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
      .Read("IsDispDentLine", to.IsDispDentLine)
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
  _cam = camera;
  _setValues = CurrentValues(*camera);
  camera->allowMSAA = false;
  camera->outline = New<OutlinePass>(OutlinePass{.material = OutlineMaterial(*profile, _setValues->size),
                                                 .hasDentLine = profile->IsDispDentLine,
                                                 .hasStencilLine = IsDispStencilLine,
                                                 .showsLinesAlone = OutlineDebugDisp});
}

void StencilOutlineFilter::RemoveOutline() {
  if (_cam) _cam->outline = nullptr;
  _cam = nullptr;
  _setValues.reset();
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
  else if (!_cam || _setValues != CurrentValues(*_cam))
    AddOutline();
}

StencilOutlineFilter::Values StencilOutlineFilter::CurrentValues(const Camera& camera) const {
  Vector2 size = camera.targetTexture ? camera.PixelSize()
                                      : Vector2{static_cast<float>(GetCurrentScreenWidth()),
                                                static_cast<float>(GetCurrentScreenHeight())};
  return {size, *profile, OutlineDebugDisp, IsDispStencilLine};
}

}  // namespace velden
