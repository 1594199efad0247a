#include "engine/space/gpu/space_painter.h"

#include <epoxy/gl.h>

#include "engine/draw/gpu_image.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/space/gpu/filter_shaders.h"
#include "engine/space/lighting.h"
#include "engine/space/post_processing.h"

namespace velden {
namespace {

struct FilterVariant {
  enum : unsigned { NOTHING = 1, SOFTEN = 2, LINES = 4, DENTS = 8, BLUR = 16, BLOOM = 32 };
};
constexpr const char* FilterDefines[] = {"NOTHING", "SOFTEN", "LINES", "DENTS", "BLUR", "BLOOM"};
constexpr int SmoothSamples = 4;
constexpr std::size_t MostSurfaceSizes = 4;

bool IsDrawnByCpu(const std::string& device) {
  return std::ranges::any_of(std::array{"llvmpipe", "softpipe", "Software"},
                             [&](const char* name) { return device.find(name) != std::string::npos; });
}

void ClearBuffers(GLbitfield buffers, Color color = {0, 0, 0, 0}) {
  glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
  glClear(buffers);
}

void BindToUnit(GpuProgram& program, const char* name, int unit, unsigned texture) {
  glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
  glBindTexture(GL_TEXTURE_2D, texture);
  glActiveTexture(GL_TEXTURE0);
  program.Set(name, unit);
}

void SetDepth(GpuProgram& program, const View& view, const GpuSurface& surface) {
  float near = view.nearPlane, far = view.farPlane;
  program.Set("depthCurve",
              view.isOrthographic ? Color{near, far - near, 1, 0} : Color{near * far, 0, far, near - far});
  BindToUnit(program, "depth", 1, surface.depth);
}

// How blurred the far distance is. This is its circle of confusion, where 1 means as wide as the blur of the soft copy.
float BlurStrength(const DepthOfFieldSettings& settings, const Camera& camera) {
  constexpr float FilmHeight = 0.024f, FullBlur = FilmHeight / 200;
  float lens = settings.useCameraFov ? FilmHeight / 2 / camera.HalfViewAt(1).y : settings.focalLength / 1000;
  return lens * lens / std::max(settings.aperture * (settings.focusDistance - lens), 0.001f) / FullBlur;
}

}  // namespace

SpacePainter::SpacePainter(Renderer& renderer)
    : hasSmoothEdgesAndBloom(!IsDrawnByCpu(renderer.DeviceName())),
      _renderer(renderer),
      _meshes(renderer),
      _filters(FilterVertexShader, FilterFragmentShader, FilterDefines) {
  glGenVertexArrays(1, &_emptyVertexArray);
}

SpacePainter::~SpacePainter() { glDeleteVertexArrays(1, &_emptyVertexArray); }

void SpacePainter::Draw(const Camera& camera, int width, int height) {
  View view(camera);
  CollectDrawItems(camera, view, _items);
  for (const DrawItem& item : _items) _triangleCount += item.part.indexCount / 3;
  bool clearsColor = camera.clear == CameraClear::COLOR;
  if (_items.empty() && !clearsColor) return;

  int mostRows = camera.targetTexture ? 0 : RenderSettings::Current().screenHeight;
  int rows = mostRows > 0 && !camera.isOverInterface ? std::min(height, mostRows) : height;
  int samples = hasSmoothEdgesAndBloom && camera.allowMSAA && !camera.isOverInterface ? SmoothSamples : 0;
  Filters filters = FiltersOf(camera);
  int columns = std::max(width * rows / height, 1);
  MeshPainter::Pass pass{view, {static_cast<float>(columns), static_cast<float>(rows)}, bool(camera.outline)};
  glDisable(GL_SCISSOR_TEST);
  glDisable(GL_STENCIL_TEST);

  if (_items.empty() || (rows == height && !samples && !filters.blurs && !filters.blooms && !camera.outline)) {
    BindTarget(camera, width, height);
    GLbitfield depthBits = camera.clear == CameraClear::NOTHING ? 0 : GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT;
    ClearBuffers((_items.empty() ? 0 : depthBits) | (clearsColor ? GL_COLOR_BUFFER_BIT : 0), camera.backgroundColor);
    return _meshes.Draw(_items, pass);
  }

  Surfaces& surfaces = SurfacesOf(columns, rows);
  surfaces.scene.Prepare({.width = surfaces.width, .height = rows, .samples = samples, .hasDepth = true});
  surfaces.scene.Bind();
  ClearBuffers(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT,
               clearsColor ? camera.backgroundColor.value : Color{0, 0, 0, 0});
  auto transparent = std::ranges::partition_point(
      _items, [](const DrawItem& item) { return item.material->renderQueue < RenderQueue::Transparent; });
  _meshes.Draw({_items.begin(), transparent}, pass);
  if (camera.outline) DrawOutline(*camera.outline, view, surfaces);
  _meshes.Draw({transparent, _items.end()}, pass);

  if (samples) {
    surfaces.resolved.Prepare({.width = surfaces.width, .height = rows, .hasDepth = true});
    surfaces.scene.CopyTo(surfaces.resolved, GL_COLOR_BUFFER_BIT | (filters.blurs ? GL_DEPTH_BUFFER_BIT : 0));
  }
  const GpuSurface& picture = samples ? surfaces.resolved : surfaces.scene;
  if (filters.blurs || filters.blooms) Soften(picture, filters, surfaces);
  BindTarget(camera, width, height);
  if (filters.blurs || filters.blooms || !clearsColor || rows != height)
    return Compose(camera, view, filters, picture, surfaces.soft);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, picture.framebuffer);
  glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

SpacePainter::Filters SpacePainter::FiltersOf(const Camera& camera) const {
  auto* behaviour = camera.Get<PostProcessingBehaviour>();
  const PostProcessingProfile* profile = behaviour && behaviour->enabled() ? behaviour->profile.get() : nullptr;
  return {profile, profile && profile->depthOfField.enabled,
          profile && profile->bloom.enabled && hasSmoothEdgesAndBloom};
}

SpacePainter::Surfaces& SpacePainter::SurfacesOf(int width, int height) {
  auto found =
      std::ranges::find_if(_surfaces, [&](auto& each) { return each.width == width && each.height == height; });
  if (found == _surfaces.end()) {
    if (_surfaces.size() == MostSurfaceSizes) _surfaces.pop_back();
    found = _surfaces.emplace(_surfaces.end());
    found->width = width;
    found->height = height;
  }
  _surfaces.splice(_surfaces.begin(), _surfaces, found);
  return *found;
}

// Reads a copy of the depth, because the original's stencil is in use: it selects the pixels.
void SpacePainter::DrawOutline(const OutlinePass& outline, const View& view, Surfaces& surfaces) {
  surfaces.depthCopy.Prepare({.width = surfaces.width, .height = surfaces.height, .hasColor = false, .hasDepth = true});
  surfaces.scene.CopyTo(surfaces.depthCopy, GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
  glEnable(GL_STENCIL_TEST);
  glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
  if (outline.hasStencilLine) {  // all but the figures moves to the far plane
    surfaces.depthCopy.Bind();
    glStencilFunc(GL_NOTEQUAL, 1, 0xFF);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_ALWAYS);
    _filters.Use(FilterVariant::NOTHING);
    FillViewport();
    glDisable(GL_DEPTH_TEST);
  }
  surfaces.scene.Bind();
  if (outline.showsLinesAlone) ClearBuffers(GL_COLOR_BUFFER_BIT, Color{});
  glStencilFunc(GL_EQUAL, 1, 0xFF);
  glEnable(GL_BLEND);

  const Material& material = *outline.material;
  GpuProgram& program = _filters.Use(FilterVariant::LINES | (outline.hasDentLine ? FilterVariant::DENTS : 0u));
  SetDepth(program, view, surfaces.depthCopy);
  Color texel = material.GetColor("_TexelSize");
  program.Set("texel", Vector2{texel.r, texel.g});
  program.Set("lineColor", material.GetColor("_Outline_Color"));
  program.Set("lineSteps", material.GetColor("_OutlineParams"));
  program.Set("lineLeast", material.GetColor("_OutlineMinParams"));
  program.Set("lineFade", material.GetColor("_OutlineFadeOutParams"));
  program.Set("dentSteps", material.GetColor("_DentOutlineParams"));
  program.Set("dentFade", material.GetColor("_DentOutlineFadeOutParams"));
  FillViewport();
  glDisable(GL_STENCIL_TEST);
}

void SpacePainter::Soften(const GpuSurface& picture, const Filters& filters, Surfaces& surfaces) {
  auto scaledDown = [&](int by) {
    return GpuSurface::Form{std::max(surfaces.width / by, 1), std::max(surfaces.height / by, 1)};
  };
  surfaces.half.Prepare(scaledDown(2));
  surfaces.quarter.Prepare(scaledDown(4));
  surfaces.soft.Prepare(scaledDown(4));
  picture.CopyTo(surfaces.half, GL_COLOR_BUFFER_BIT);
  surfaces.half.CopyTo(surfaces.quarter, GL_COLOR_BUFFER_BIT);

  float texels =
      filters.blurs ? 0.5f + 0.25f * static_cast<float>(filters.profile->depthOfField.settings.kernelSize) : 1.5f;
  surfaces.soft.Bind();
  glDisable(GL_BLEND);
  GpuProgram& program = _filters.Use(FilterVariant::SOFTEN);
  BindToUnit(program, "picture", 0, surfaces.quarter.color);
  program.Set("texel", Vector2{texels / static_cast<float>(scaledDown(4).width),
                               texels / static_cast<float>(scaledDown(4).height)});
  FillViewport();
}

void SpacePainter::Compose(const Camera& camera, const View& view, const Filters& filters, const GpuSurface& picture,
                           const GpuSurface& soft) {
  camera.clear == CameraClear::COLOR ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
  GpuProgram& program =
      _filters.Use((filters.blurs ? FilterVariant::BLUR : 0u) | (filters.blooms ? FilterVariant::BLOOM : 0u));
  BindToUnit(program, "picture", 0, picture.color);
  BindToUnit(program, "small", 2, soft.color);
  if (filters.blurs) {
    const DepthOfFieldSettings& settings = filters.profile->depthOfField.settings;
    SetDepth(program, view, picture);
    program.Set("blur", Vector2{settings.focusDistance, BlurStrength(settings, camera)});
  }
  if (filters.blooms) program.Set("bloom", Vector2{filters.profile->bloom.threshold, filters.profile->bloom.intensity});
  FillViewport();
}

void SpacePainter::BindTarget(const Camera& camera, int width, int height) {
  glBindFramebuffer(GL_FRAMEBUFFER, camera.targetTexture ? _renderer.ImageOf(*camera.targetTexture).framebuffer : 0);
  glViewport(0, 0, width, height);
}

void SpacePainter::FillViewport() {
  glBindVertexArray(_emptyVertexArray);
  glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

}  // namespace velden
