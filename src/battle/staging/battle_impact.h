// Makes the impact of blows felt. Every blow, a skill's too, pushes its target back. In a plain attack the figures leap
// to their target and back and stop for a moment on the blow, and the camera goes with them; an attack from afar is
// shown where it lands. All this only adds to the motions and shots of others, and nothing waits for it. Judge it by
// strips of frames (`Film`).
#pragma once
#include "battle/staging/screen_part.h"
#include "engine/objects/templates.h"
#include "engine/space/geometry.h"

namespace velden {

class ShotObstacles;
class VirtualCamera;
struct CameraShot;
struct UnitFigure;

class BattleImpact : public ScreenPart<BattleImpact> {
 public:
  void Init() override;
  void On(const cue::UnitMotion& motion);
  void On(const cue::HitPause& pause);
  void On(const cue::Hit& hit);
  void On(const cue::GaugeChange& change);
  void On(const cue::Shot&);
  void On(const cue::DamageShot&) { On(cue::Shot{}); }
  void On(const cue::Timeline&) { _shot = nullptr; }
  void On(const cue::Moment& moment);
  void LateUpdate() override;

 private:
  // A model, and how far from its place it is shown.
  struct MovedModel {
    Ptr<GameObject> model, place;
    Vector3 home;   // relative to its place
    Vector3 shift;  // furthest way from home, in the world
    Vector3 lunge;  // further on, during its blow
    float turn = 0;
    Bounds body;  // of a figure that leaps, at home
    explicit MovedModel(const Ptr<GameObject>& model);
    Vector3 LeapAt(float part) const;
    bool Sweeps(Vector3 eye) const;
    void Put(Vector3 offset, float degrees) const;
    void StayVisible() const;
  };
  void Approach(const UnitFigure& target);
  void AimAt(const UnitFigure& target, Vector3 ahead, Vector3 aside);
  Bounds StrikingBody() const;  // where the attacker's body is when it strikes; empty for a tag
  ShotObstacles ObstaclesFor(const UnitFigure& target) const;
  bool IsUnderWay() const { return _attacker && !_hasLanded; }  // the shots are still those of the attack
  float Pace() const;
  template <class Change>
  void ForEachMotion(Change change) const;  // of the attack
  void SwingAgain(float secondsLeft) const;
  void Land(const BaseBattleUnit& target, bool isDamage, bool isHard);
  void PushBack(const UnitFigure& target, const UnitFigure& attacker, bool isHard);
  void PutHome();
  void LetGo();
  void MoveAttackers();
  void MoveTarget();
  void MoveCamera(float before);
  void CutTo(GameObject* camera);
  void LeaveShot();
  void RaiseDust(Vector3 place, float size);

  Ptr<UnitFigure> _attacker;                // from the start of its motion until it is back home
  const BaseBattleUnit* _target = nullptr;  // the attack's target
  std::vector<MovedModel> _leaping, _struck;
  float _clock = 0;   // seconds of the attack's motions that have been played
  float _windUp = 0;  // seconds added before the leap, so that the blow falls at the end of the message
  bool _leapsToTarget = false, _hasLanded = false, _isAirborne = false;
  double _stopsUntil = 0, _struckAt = 0, _swingsAgainAt = 0, _givesUpAt = 0;

  Ptr<VirtualCamera> _camera;
  Ptr<GameObject> _aim;
  Vector3 _entry, _contact, _struckPlace;  // what the camera looks at, one after the other
  Vector3 _fromContact;                    // where the camera stands, from _contact
  Ref<CameraShot> _shot;
  bool _isLeaving = false;  // another shot has been asked for
  Ref<TemplateFile> _dust;
};

}  // namespace velden
