#include "engine/space/gpu/mesh_painter.h"

#include <epoxy/gl.h>

#include "engine/draw/gpu_image.h"
#include "engine/draw/renderer.h"
#include "engine/space/gpu/mesh_shaders.h"
#include "engine/space/lighting.h"

namespace velden {
namespace {

struct MeshVariant {
  enum : unsigned {
    TOON = 1,
    OUTLINE = 2,
    PLACED = 4,
    MASKED = 8,
    AMBIENT = 16,
    GLOSS = 32,
    FOG = 64,
    BLENDED = 128,
    ADDITIVE = 256,
    TEXTURED = 512,
    CUTOUT = 1024,
    EXTENDED = 2048
  };
};
constexpr const char* MeshDefines[] = {"TOON", "OUTLINE", "PLACED",   "MASKED",   "AMBIENT", "GLOSS",
                                       "FOG",  "BLENDED", "ADDITIVE", "TEXTURED", "CUTOUT",  "EXTENDED"};

constexpr float OutlineWidth = 1.7f / 1280;  // as a fraction of the view's height
constexpr float OutlineBehind = 0.015f;      // meters
constexpr float SkyLift = 0.4f;  // light comes from a little higher than its direction says, like that of the sky

bool IsBlended(const Material& material) {
  return material.renderQueue >= RenderQueue::Blended || material.shading() > Shading::UNLIT;
}

bool HasTexture(const Material& material, std::string_view property) {
  const Material::TextureSlot* slot = material.FindTexture(property);
  return slot && slot->texture;
}

unsigned VariantOf(const DrawItem& item) {
  const Material& material = *item.material;
  const RenderSettings& settings = RenderSettings::Current();
  Shading shading = material.shading();
  unsigned variant = 0;
  auto add = [&](unsigned bit, bool isNeeded) { variant |= isNeeded ? bit : 0; };
  add(MeshVariant::PLACED, item.geometry.toWorld != Matrix{});
  add(MeshVariant::TEXTURED, !item.isOutline && HasTexture(material, Material::MainTexture));
  add(MeshVariant::CUTOUT, shading == Shading::DEPTH);
  if (shading == Shading::DEPTH) return variant;

  add(MeshVariant::BLENDED, IsBlended(material));
  add(MeshVariant::ADDITIVE, shading == Shading::ADDITIVE);
  add(MeshVariant::FOG, settings.hasFog && (shading == Shading::TOON || material.GetFloat("_Fog") > 0));
  if (shading != Shading::TOON) return variant;

  add(MeshVariant::MASKED,
      material.GetColor("_ColorMaskColor_R") != Color{} || material.GetColor("_ColorMaskColor_G") != Color{});
  if (item.isOutline) return variant | MeshVariant::OUTLINE;
  add(MeshVariant::AMBIENT, settings.ambientMode == AmbientMode::TRILIGHT);
  add(MeshVariant::GLOSS, RgbOf(material.GetColor("_AngelRing_Color")) != Vector3{});
  add(MeshVariant::EXTENDED, HasTexture(material, "_ExtendTex"));
  return variant | MeshVariant::TOON;
}

void SetPlace(GpuProgram& program, const View& view, const Matrix& place) {
  static_assert(sizeof view.rows == 16 * sizeof(float) && sizeof place == 12 * sizeof(float));
  glUniformMatrix4fv(program.Location("clip"), 1, true, &view.rows[0].direction.x);
  glUniformMatrix4x3fv(program.Location("place"), 1, false, &place.x.x);
}

// What fog leaves visible is a falling line times an exponential. Each fog mode uses one of them, and keeps the other
// at 1.
void SetFog(GpuProgram& program) {
  const RenderSettings& settings = RenderSettings::Current();
  float range = std::max(settings.fogEndDistance - settings.fogStartDistance, 0.001f);
  Color curve{-1 / range, settings.fogEndDistance / range, 0, 0};
  if (settings.fogMode != FogMode::LINEAR)
    curve = {0, 1, settings.fogDensity, settings.fogMode == FogMode::EXPONENTIAL_SQUARED ? 1.f : 0.f};
  program.Set("fogCurve", curve);
  program.Set("fogColor", settings.fogColor);
}

void SetToonLight(GpuProgram& program, const Material& material, const View& view, const Light* light) {
  Vector3 toLight = light ? light->transform().WorldRotation().Rotate({0, 0, -1})
                          : view.eye.TransformDirection({-0.68f, 0.26f, -0.68f});
  program.Set("toLight", Normalized(toLight + Vector3{0, SkyLift, 0}));
  program.Set("eye", view.isOrthographic ? view.eye.position - view.eye.z * 1000 : view.eye.position);

  float toneScale = 0.25f / std::max(material.GetFloat("_1st_ShadeColor_Feather"), 0.001f);
  float toneEdge = material.GetFloat("_1st_ShadeColor_Step") * 2 - 1;
  constexpr float RimScale = 10;
  program.Set("ramps",
              Color{toneScale, -toneEdge * toneScale, RimScale, -material.GetFloat("_RimLight_InsideMask") * RimScale});
  program.Set("shadeColor", RgbOf(material.GetColor("_Final_1st_ShadeColor")));
  program.Set("rimColor", RgbOf(material.GetColor("_RimLightColor")) * material.GetFloat("_RimLight_Power"));
  program.Set("glossColor", RgbOf(material.GetColor("_AngelRing_Color")));
  program.Set("gloss", Vector2{material.GetFloat("_AR_OffsetU"), material.GetFloat("_AR_OffsetV")});

  const RenderSettings& settings = RenderSettings::Current();
  auto half = [](Color color) { return Lerp({1, 1, 1}, RgbOf(color), 0.5f); };
  const Vector3 ambient[] = {half(settings.ambientSkyColor), half(settings.ambientEquatorColor),
                             half(settings.ambientGroundColor)};
  glUniform3fv(program.Location("ambient"), 3, &ambient[0].x);
}

}  // namespace

MeshPainter::MeshPainter(Renderer& renderer)
    : _renderer(renderer), _programs(MeshVertexShader, MeshFragmentShader, MeshDefines) {
  glGenVertexArrays(1, &_vertexArray);
  glBindVertexArray(_vertexArray);
  for (unsigned attribute = 0; attribute < 5; ++attribute) glEnableVertexAttribArray(attribute);
}

MeshPainter::~MeshPainter() { glDeleteVertexArrays(1, &_vertexArray); }

void MeshPainter::Draw(std::span<const DrawItem> items, const Pass& pass) {
  glBindVertexArray(_vertexArray);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
  for (const DrawItem& item : items) {
    unsigned variant = VariantOf(item);
    GpuProgram& program = _programs.Use(variant);
    SetState(item, pass);
    SetPlace(program, pass.view, item.geometry.toWorld);
    SetSurface(program, item, pass);
    if (variant & MeshVariant::FOG) SetFog(program);
    SetTextures(program, *item.material, variant);
    SetGeometry(item.geometry);
    glDrawElements(GL_TRIANGLES, static_cast<int>(item.part.indexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(item.part.firstIndex * sizeof(std::uint32_t)));
  }
  // Restores the state that the interface and the filters expect.
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glDisable(GL_STENCIL_TEST);
  glDepthMask(true);
  glColorMask(true, true, true, true);
}

void MeshPainter::SetState(const DrawItem& item, const Pass& pass) {
  auto turn = [](GLenum feature, bool isOn) { isOn ? glEnable(feature) : glDisable(feature); };
  const Material& material = *item.material;
  bool hasColor = material.shading() != Shading::DEPTH, isToon = material.shading() == Shading::TOON;
  bool writesDepth = isToon || !hasColor || !IsBlended(material);
  turn(GL_BLEND, IsBlended(material));
  turn(GL_CULL_FACE, item.isOutline || !material.isDoubleSided);
  turn(GL_STENCIL_TEST, pass.marksStencil && writesDepth);
  glStencilFunc(GL_ALWAYS, isToon, 0xFF);
  glDepthMask(writesDepth);
  glColorMask(hasColor, hasColor, hasColor, hasColor);
  glFrontFace(item.geometry.toWorld.IsMirror() ? GL_CCW : GL_CW);
  glCullFace(item.isOutline ? GL_FRONT : GL_BACK);
}

void MeshPainter::SetSurface(GpuProgram& program, const DrawItem& item, const Pass& pass) {
  const Material& material = *item.material;
  auto scaled = [](Color color, float by) { return color * Color{by, by, by}; };
  if (material.shading() != Shading::TOON && material.shading() != Shading::DECAL)
    return program.Set("baseColor", scaled(material.GetColor("_Color"), material.GetFloat("_Intensity")));

  const Light* light = Light::For(item.renderer->gameObject());
  Color lit = light ? scaled(light->color, light->intensity) : Color{};
  program.Set("baseColor", material.GetColor("_FinalBaseColor") * Color{lit.r, lit.g, lit.b});
  if (material.shading() == Shading::DECAL) return;
  program.Set("maskR", material.GetColor("_ColorMaskColor_R"));
  program.Set("maskG", material.GetColor("_ColorMaskColor_G"));
  if (!item.isOutline) return SetToonLight(program, material, pass.view, light);

  const View& view = pass.view;
  float pixels = std::max(OutlineWidth * pass.pixels.y, 1.f) * material.GetFloat("_Outline_Width");
  program.Set("line", Vector2{2 / pass.pixels.x, 2 / pass.pixels.y} * pixels);
  program.Set("lineDepth", OutlineBehind * 2 * (view.isOrthographic ? 1 / view.farPlane : view.nearPlane));
}

void MeshPainter::SetTextures(GpuProgram& program, const Material& material, unsigned variant) {
  auto bind = [&](std::string_view property, const char* place) {
    const Material::TextureSlot& slot = *material.FindTexture(property);
    glBindTexture(GL_TEXTURE_2D, _renderer.ImageOf(*slot.texture).texture);
    program.Set(place, Color{slot.scale.x, slot.scale.y, slot.offset.x, slot.offset.y});
  };
  if (variant & MeshVariant::EXTENDED) {
    glActiveTexture(GL_TEXTURE1);
    bind("_ExtendTex", "extendPlace");
    program.Set("extendTexture", 1);
    glActiveTexture(GL_TEXTURE0);
  }
  if (variant & MeshVariant::TEXTURED) bind(Material::MainTexture, "mainPlace");
}

template <class T>
void MeshPainter::Bind(unsigned kind, const GpuArray<T>& values) {
  // A copy of an array shares the original's buffer until it has changed.
  if (!values.buffer || values.buffer->leftovers != _renderer.Leftovers() ||
      (!values.isUploaded && values.buffer.use_count() > 1)) {
    values.buffer = std::make_shared<GpuBuffer>(_renderer.Leftovers());
    glGenBuffers(1, &values.buffer->id);
    values.isUploaded = false;
  }
  glBindBuffer(kind, values.buffer->id);
  if (std::exchange(values.isUploaded, true)) return;
  glBufferData(kind, static_cast<GLsizeiptr>(values.size() * sizeof(T)), values.data(), GL_DYNAMIC_DRAW);
}

void MeshPainter::SetGeometry(const Geometry& geometry) {
  auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
  Bind(GL_ARRAY_BUFFER, *geometry.points);
  glVertexAttribPointer(0, 3, GL_FLOAT, false, sizeof(MeshPoint), at(offsetof(MeshPoint, position)));
  glVertexAttribPointer(1, 3, GL_FLOAT, false, sizeof(MeshPoint), at(offsetof(MeshPoint, normal)));
  Bind(GL_ARRAY_BUFFER, geometry.mesh->paints);
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(MeshPaint), at(offsetof(MeshPaint, color)));
  glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, true, sizeof(MeshPaint), at(offsetof(MeshPaint, mask)));
  glVertexAttribPointer(4, 2, GL_FLOAT, false, sizeof(MeshPaint), at(offsetof(MeshPaint, uv)));
  Bind(GL_ELEMENT_ARRAY_BUFFER, geometry.mesh->indices);
}

}  // namespace velden
