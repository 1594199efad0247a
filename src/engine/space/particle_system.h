// An emitter of particles. A ParticleRenderer beside it shows them in space, a ParticleImage in the interface. With
// neither, it only controls the systems below it. content/Effect/Family has examples.
#pragma once
#include "engine/motion/curve.h"
#include "engine/objects/random.h"
#include "engine/objects/setting_reader.h"
#include "engine/space/geometry.h"

namespace velden {

// A number, or [least, most]: each particle draws one between them.
struct Spread {
  float least = 0, most = least;
};
bool ReadSetting(const Json& from, Spread& to);

struct ParticleBurst {  // [seconds, count]
  float time = 0;
  std::int32_t count = 0;
};
bool ReadSetting(const Json& from, ParticleBurst& to);

// Where particles begin, and which way they fly.
VELDEN_ENUM(EmitterShape,
            SPHERE,  // within the radius, outwards
            CIRCLE,  // on a level circle, outwards
            CONE,    // within a level circle, upwards within the angle
            BOX,     // within the box, upwards
            FAN)     // on an upright circle in x and y, outwards

struct Particle {
  Vector3 position, velocity;  // in the emitter's space, or the world's
  float age, lifetime;
  float size, angle, spin;  // degrees
  Color color;
};

class ParticleSystem : public Component {
 public:
  Setting<float> duration{this, "duration", 1}, delay{this, "delay", 0};
  Setting<bool> isLooping{this, "isLooping", false};
  Setting<bool> playsWhenEnabled{this, "playsWhenEnabled", true};
  Setting<bool> usesUnscaledTime{this, "usesUnscaledTime", false};
  Setting<bool> isInWorld{this, "isInWorld", false};  // particles stay behind when the emitter moves
  Setting<std::uint32_t> seed{this, "seed", 0};       // 0: random at every start
  Setting<float> simulationSpeed{this, "simulationSpeed", 1};

  Setting<bool> isEmissionEnabled{this, "isEmissionEnabled", true};
  Setting<float> rate{this, "rate", 0};  // particles per second
  Setting<std::vector<ParticleBurst>> bursts{this, "bursts"};
  Setting<EmitterShape> shape{this, "shape", EmitterShape::SPHERE};
  Setting<float> radius{this, "radius", 0}, angle{this, "angle", 20};
  Setting<Vector3> box{this, "box", {1, 1, 1}};
  Setting<bool> isEven{this, "isEven", false};  // a burst is spread evenly around its circle

  Setting<Spread> lifetime{this, "lifetime", {1}}, speed{this, "speed"}, size{this, "size", {1}};
  Setting<Spread> rotation{this, "rotation"}, spin{this, "spin"};  // degrees, and degrees a second
  Setting<Vector3> drift{this, "drift"};                           // a constant speed, added to the particle's own
  Setting<float> gravity{this, "gravity", 0};                      // meters a second, each second
  Setting<float> drag{this, "drag", 0};
  Setting<float> orbit{this, "orbit", 0};  // degrees a second around the emitter's y axis

  // To tint an effect, tint its root: a system uses the outermost tint, at or above it, that isn't white.
  Setting<Color> color{this, "color"}, tint{this, "tint"};
  Setting<Spread> tintPart{this, "tintPart", {1}};  // how much of the tint applies; 0 keeps `color`
  // Over a particle's life, from "0" to "1".
  Setting<Ref<const Curve>> sizeCurve{this, "sizeCurve"}, alphaCurve{this, "alphaCurve"};
  Setting<Ref<const Curve>> colorCurve{this, "colorCurve"};

  enum class Reach : std::uint8_t { WITH_CHILDREN, ALONE };
  void Play(Reach reach = Reach::WITH_CHILDREN);  // goes on after a pause; else begins anew unless it is emitting
  void Stop(Reach reach = Reach::WITH_CHILDREN);  // emits no more; its particles live on
  void Pause(Reach reach = Reach::WITH_CHILDREN);
  void Clear(Reach reach = Reach::WITH_CHILDREN);  // stops, and takes the particles away
  // Moves it on by hand, from the start or from where it is, and then pauses it.
  enum class From : std::uint8_t { START, NOW };
  void Simulate(float seconds, From from = From::START, Reach reach = Reach::WITH_CHILDREN);

  bool IsEmitting() const { return _isEmitting; }
  bool IsStopped() const { return !_isEmitting && _particles.empty(); }
  bool IsPlaying() const { return !IsStopped() && !_isPaused; }
  bool IsAlive() const;  // it, or a system below it, has not stopped
  double Time() const { return _time; }

  const std::vector<Particle>& Particles() const { return _particles; }
  float SizeOf(const Particle& particle) const;
  Color ColorOf(const Particle& particle) const;
  Vector3 VelocityOf(const Particle& particle) const;

  void Enabled() override;
  void LateUpdate() override;
  void Disabled() override;

 private:
  template <class Do>
  void ForEach(Reach reach, Do action);
  void Restart();
  void Advance(float seconds);
  void MoveParticles(float seconds);
  void EmitBetween(double from, double to);
  void Emit(float aroundCircle);
  float Draw(Spread spread) { return _random.Range(spread.least, spread.most); }
  Color InheritedTint() const;

  std::vector<Particle> _particles;
  Random _random;
  double _time = 0;  // a loop may last for days
  float _owed = 0;   // the fraction of a particle that `rate` has built up
  float _aroundCircle = 0;
  bool _isEmitting = false, _isPaused = false;
};

}  // namespace velden
