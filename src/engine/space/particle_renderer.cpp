#include "engine/space/particle_renderer.h"

#include "engine/assets/shipped.h"
#include "engine/draw/rgba_of.h"
#include "engine/draw/sprite.h"
#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "engine/space/particle_system.h"
#include "engine/space/view.h"

namespace velden {

VELDEN_COMPONENT(ParticleRenderer)
VELDEN_COMPONENT(ParticleImage)

namespace {

// The axes of a particle of size 1.
Matrix FacingAxes(ParticleFacing facing, const Matrix& eye, Quaternion emitter, Vector3 velocity, float angle) {
  switch (facing) {
    case ParticleFacing::EMITTER:
      return Matrix::Of({}, emitter * Quaternion::FromEuler({0, angle, 0}));
    case ParticleFacing::VELOCITY:
      if (Vector3 right = Normalized(Cross(velocity, eye.z)); right != Vector3{})
        return {right, Cross(eye.z, right), eye.z, {}};
      break;
    case ParticleFacing::UPRIGHT:
      if (Vector3 right = Normalized(Cross({0, 1, 0}, eye.z)); right != Vector3{})
        return {right, {0, 1, 0}, Cross(right, {0, 1, 0}), {}};
      break;
    case ParticleFacing::CAMERA:
      break;
  }
  float sine = std::sin(ToRadians(angle)), cosine = std::cos(ToRadians(angle));
  return {eye.x * cosine + eye.y * sine, eye.y * cosine - eye.x * sine, eye.z, {}};
}

}  // namespace

void ParticleRenderer::Created() {
  _shape = PrimitiveMesh(meshName->view());
  if (!_shape) Log::Error(Format("{0}: there is no primitive \"{1}\"", gameObject().Path(), meshName.value));
  if (SharedMaterial()) return;
  auto material = New<Material>(isAdditive ? "velden/VFX_Add" : "velden/VFX_Alpha");
  material->name = gameObject().name;
  material->isDoubleSided = true;
  if (!spritePath->IsNullOrEmpty()) material->ShowSprite(spritePath);
  SetSharedMaterials({material});
}

Bounds ParticleRenderer::WorldBounds() const {
  auto* system = Get<ParticleSystem>();
  if (!system || !_shape || system->Particles().empty()) return {};
  Bounds bounds;
  float reach = 0;
  for (const Particle& particle : system->Particles()) {
    bounds.AddPoint(particle.position);
    float length = std::abs(system->SizeOf(particle)) * std::max(aspect.value, 1.f);
    reach = std::max(reach, length + stretch * system->VelocityOf(particle).Length());
  }
  Matrix place = WorldMatrix(transform());
  if (!system->isInWorld) bounds = bounds.TransformedBy(place);
  Vector3 margin = Vector3{1, 1, 1} * (reach * place.y.Length());
  return {bounds.min - margin, bounds.max + margin};
}

Geometry ParticleRenderer::GeometryFor(const View& view) {
  const ParticleSystem& system = *Get<ParticleSystem>();
  Matrix emitter = WorldMatrix(transform()), space = system.isInWorld ? Matrix{} : emitter;
  Quaternion emitterRotation = transform().WorldRotation();
  float scale = emitter.y.Length();
  auto renew = [&](auto& values, std::size_t each) {
    values.clear();
    values.reserve(system.Particles().capacity() * each);
    values.MarkChanged();
  };
  renew(_mesh.points, _shape->points.size());
  renew(_mesh.paints, _shape->points.size());
  renew(_mesh.indices, _shape->indices.size());

  for (const Particle& particle : system.Particles()) {
    Vector3 velocity = space.TransformDirection(system.VelocityOf(particle)),
            center = space.TransformPoint(particle.position);
    float size = system.SizeOf(particle) * scale;
    Matrix place = FacingAxes(facing, view.eye, emitterRotation, velocity, particle.angle);
    place = {place.x * size, place.y * (size * aspect + stretch * velocity.Length()), place.z * size, center};

    // Moved along the line of sight, and made smaller to match. So it looks the same, and only its depth changes.
    float distance = view.DistanceOf(center);
    float nearer = view.isOrthographic || distance <= 0 ? 0 : std::min(towardCamera * scale / distance, 0.5f);
    Rgba paint = RgbaOf(system.ColorOf(particle));
    for (std::uint32_t index : _shape->indices)
      _mesh.indices.push_back(index + static_cast<std::uint32_t>(_mesh.points.size()));
    for (std::size_t i = 0; i < _shape->points.size(); ++i) {
      _mesh.points.push_back({Lerp(place.TransformPoint(_shape->points[i].position), view.eye.position, nearer), {}});
      _mesh.paints.push_back({.color = paint, .uv = _shape->paints[i].uv});
    }
  }
  _mesh.parts.assign(1, {0, static_cast<std::uint32_t>(_mesh.indices.size())});
  return {&_mesh, &_mesh.points, {}};
}

void ParticleImage::Created() { _sprite = Shipped::GetSprite(spritePath); }

void ParticleImage::Draw(const Brush& brush) {
  auto* system = Get<ParticleSystem>();
  if (!system) return;
  for (const Particle& particle : system->Particles()) {
    float width = system->SizeOf(particle), height = width * aspect;
    Vector3 velocity = system->VelocityOf(particle);
    float angle = facing == ParticleFacing::VELOCITY ? ToDegrees(std::atan2(-velocity.x, velocity.y)) : particle.angle;
    brush.list.AddQuad({-width / 2, -height / 2, width, height}, _sprite->texture,
                       brush.toCanvas * Affine::Move(particle.position.x, particle.position.y) * Affine::Turn(angle),
                       RgbaOf(system->ColorOf(particle)) * brush.color * brush.tint, _sprite->uv,
                       isAdditive ? DrawMode::ADDITIVE : brush.mode);
  }
}

}  // namespace velden
