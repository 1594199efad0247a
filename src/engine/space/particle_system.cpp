#include "engine/space/particle_system.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(ParticleSystem)

namespace {
constexpr std::size_t MostParticles = 1000;
constexpr float LongestParticleStep = 1.f / 30, LongestSimulation = 60;
constexpr float GoldenStep = 0.381966f;  // fraction of a circle; with this step, successive particles never clump

// Effects don't use the world's random numbers, so what is shown never changes what happens.
constinit Global<Random> particleSeeds;

template <class Do>
void ForEachSystem(const GameObject& object, Do& action) {
  if (!object.activeInHierarchy()) return;
  if (auto* system = object.Get<ParticleSystem>()) action(*system);
  for (auto& child : object.children()) ForEachSystem(*child, action);
}

float CurveValue(const Ref<const Curve>& curve, const Particle& particle) {
  return curve ? curve->At(particle.age / particle.lifetime).numbers[0] : 1;
}
}  // namespace

bool ReadSetting(const Json& from, Spread& to) {
  if (CountOf(from) == 2) return ReadSetting(ItemOf(from, 0), to.least) && ReadSetting(ItemOf(from, 1), to.most);
  if (!ReadSetting(from, to.least)) return false;
  to.most = to.least;
  return true;
}

bool ReadSetting(const Json& from, ParticleBurst& to) {
  return CountOf(from) == 2 && ReadSetting(ItemOf(from, 0), to.time) && ReadSetting(ItemOf(from, 1), to.count);
}

template <class Do>
void ParticleSystem::ForEach(Reach reach, Do action) {
  action(*this);
  if (reach == Reach::ALONE) return;
  for (auto& child : gameObject().children()) ForEachSystem(*child, action);
}

void ParticleSystem::Play(Reach reach) {
  bool resumes = _isPaused && IsAlive();
  ForEach(reach, [resumes](ParticleSystem& system) {
    system._isPaused = false;
    if (!resumes && !system._isEmitting) system.Restart();
  });
}

void ParticleSystem::Stop(Reach reach) {
  ForEach(reach, [](ParticleSystem& system) { system._isEmitting = system._isPaused = false; });
}

void ParticleSystem::Pause(Reach reach) {
  ForEach(reach, [](ParticleSystem& system) { system._isPaused = true; });
}

void ParticleSystem::Clear(Reach reach) {
  Stop(reach);
  ForEach(reach, [](ParticleSystem& system) { system._particles.clear(); });
}

void ParticleSystem::Simulate(float seconds, From from, Reach reach) {
  ForEach(reach, [=](ParticleSystem& system) {
    if (from == From::START) {
      system._particles.clear();
      system.Restart();
    }
    system.Advance(seconds);
    system._isPaused = true;
  });
}

bool ParticleSystem::IsAlive() const {
  bool isAlive = false;
  auto ask = [&](const ParticleSystem& system) { isAlive = isAlive || !system.IsStopped(); };
  ForEachSystem(gameObject(), ask);
  return isAlive;
}

float ParticleSystem::SizeOf(const Particle& particle) const { return particle.size * CurveValue(sizeCurve, particle); }

Color ParticleSystem::ColorOf(const Particle& particle) const {
  Color shown = particle.color;
  shown.a *= CurveValue(alphaCurve, particle);
  if (!colorCurve.value) return shown;
  auto rgb = colorCurve.value->At(particle.age / particle.lifetime).numbers;
  return shown * Color{rgb[0], rgb[1], rgb[2]};
}

Vector3 ParticleSystem::VelocityOf(const Particle& particle) const { return particle.velocity + drift; }

void ParticleSystem::Enabled() {
  if (playsWhenEnabled) Play(Reach::ALONE);
}

void ParticleSystem::LateUpdate() {
  const World& world = gameObject().world();
  if (IsPlaying()) Advance(usesUnscaledTime ? world.unscaledDeltaTime : world.deltaTime);
}

void ParticleSystem::Disabled() { Clear(Reach::ALONE); }

void ParticleSystem::Restart() {
  _random.Seed(seed ? seed.value : particleSeeds->Next());
  _time = 0;
  _aroundCircle = _random.Fraction();
  _owed = rate > 0 ? 1 : 0;  // the first one comes at once
  _isEmitting = true;

  float most = rate * lifetime->most + 2;
  float rounds = isLooping && duration > 0 ? 1 + std::ceil(lifetime->most / duration) : 1;
  for (const ParticleBurst& burst : bursts.value) most += static_cast<float>(burst.count) * rounds;
  _particles.reserve(most >= 0 && most < MostParticles ? static_cast<std::size_t>(most) : MostParticles);
}

void ParticleSystem::Advance(float seconds) {
  float remaining = std::min(seconds * simulationSpeed, LongestSimulation);
  while (remaining > 0 && !IsStopped()) {
    float step = std::min(remaining, LongestParticleStep);
    remaining -= step;
    MoveParticles(step);
    if (_isEmitting && isEmissionEnabled) EmitBetween(_time - delay, _time + step - delay);
    _time += step;
    if (!isLooping && _time - delay > duration) _isEmitting = false;
  }
}

void ParticleSystem::MoveParticles(float seconds) {
  if (_particles.empty()) return;
  float slowing = std::exp(-drag * seconds);
  Quaternion turn = Quaternion::FromEuler({0, orbit * seconds, 0});
  Vector3 center = isInWorld ? transform().WorldPosition() : Vector3{};
  for (Particle& particle : _particles) {
    particle.age += seconds;
    particle.velocity = (particle.velocity - Vector3{0, gravity * seconds, 0}) * slowing;
    particle.position += VelocityOf(particle) * seconds;
    particle.angle += particle.spin * seconds;
    if (orbit == 0) continue;
    particle.position = center + turn.Rotate(particle.position - center);
    particle.velocity = turn.Rotate(particle.velocity);
  }
  std::erase_if(_particles, [](const Particle& particle) { return !(particle.age < particle.lifetime); });
}

// Times count from the end of the delay.
void ParticleSystem::EmitBetween(double from, double to) {
  if (to <= 0) return;
  for (const ParticleBurst& burst : bursts.value) {
    double due = burst.time;
    if (isLooping && duration > 0 && from > due) due += std::ceil((from - due) / duration) * duration;
    if (due < from || due >= to) continue;
    for (std::int32_t i = 0; i < burst.count && _particles.size() < MostParticles; ++i)
      Emit(isEven ? static_cast<float>(i) / static_cast<float>(burst.count) : _random.Fraction());
  }
  for (_owed += rate * static_cast<float>(to - from); _owed >= 1 && _particles.size() < MostParticles; --_owed) {
    _aroundCircle = std::fmod(_aroundCircle + GoldenStep, 1.f);
    Emit(_aroundCircle);
  }
  _owed = std::min(_owed, 1.f);
}

void ParticleSystem::Emit(float aroundCircle) {
  float sine = std::sin(ToRadians(aroundCircle * 360)), cosine = std::cos(ToRadians(aroundCircle * 360));
  Vector3 level{cosine, 0, sine}, up{0, 1, 0}, direction = up, start;
  switch (shape) {
    case EmitterShape::SPHERE: {
      float height = _random.Range(-1.f, 1.f);
      direction = level * std::sqrt(1 - height * height) + up * height;
      start = direction * (radius * std::cbrt(_random.Fraction()));
      break;
    }
    case EmitterShape::CIRCLE:
    case EmitterShape::FAN:
      direction = shape == EmitterShape::FAN ? Vector3{sine, cosine, 0} : level;
      start = direction * radius;
      break;
    case EmitterShape::CONE: {
      float out = std::sqrt(_random.Fraction());
      direction = level * std::sin(ToRadians(angle * out)) + up * std::cos(ToRadians(angle * out));
      start = level * (radius * out);
      break;
    }
    case EmitterShape::BOX:
      start = Vector3{_random.Fraction() - 0.5f, _random.Fraction() - 0.5f, _random.Fraction() - 0.5f} * box;
      break;
  }
  Color inherited = InheritedTint();
  Vector3 tinted = Lerp({1, 1, 1}, {inherited.r, inherited.g, inherited.b}, Draw(tintPart));
  Particle particle{.position = start,
                    .velocity = direction * Draw(speed),
                    .age = 0,
                    .lifetime = std::max(Draw(lifetime), 0.001f),
                    .size = Draw(size),
                    .angle = Draw(rotation),
                    .spin = Draw(spin),
                    .color = color * Color{tinted.x, tinted.y, tinted.z, inherited.a}};
  if (isInWorld) {
    Matrix place = WorldMatrix(transform());
    particle.position = place.TransformPoint(particle.position);
    particle.velocity = place.TransformDirection(particle.velocity);
  }
  _particles.push_back(particle);
}

Color ParticleSystem::InheritedTint() const {
  Color outermost;
  for (const GameObject* at = &gameObject(); at; at = at->parent())
    if (auto* system = at->Get<ParticleSystem>(); system && system->tint.value != Color{}) outermost = system->tint;
  return outermost;
}

}  // namespace velden
