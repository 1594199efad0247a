#include "battle/staging/battle_impact.h"

#include <algorithm>
#include <numbers>

#include "battle/messages/battle_messages.h"
#include "battle/shots/shot_director.h"
#include "battle/shots/shot_obstacles.h"
#include "battle/staging/battle_shots.h"
#include "battle/staging/unit_figure.h"
#include "combat/battle.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_units.h"
#include "engine/motion/eased.h"
#include "engine/motion/virtual_camera.h"
#include "engine/objects/world.h"
#include "engine/space/geometry.h"
#include "models/character/model_fade.h"
#include "models/timeline/staged_action.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

// Seconds of the attack's motions: they spring, arrive, strike, and leap back.
constexpr float Spring = 0.42f, Arrival = 0.94f, Takeoff = 0.64f, Blow = 1, FollowThrough = 1.1f, Departure = 1.32f,
                Home = 1.74f;
constexpr float LongestWait = 5, CloudSeconds = 1.2f;
constexpr float Lunge = 0.5f;     // meters by which the motions themselves move ahead
constexpr int OverTheField = 10;  // the rank of its shots, above those of the director

Vector3 OnGround(Vector3 place) { return {place.x, 0, place.z}; }

bool HasModel(const BaseBattleUnit* unit) { return unit && unit->Figure && unit->Figure->Monster; }

int TargetOf(const BaseBattleUnit& unit) {
  if (unit.CanReflect()) return unit.GetReflectTargetNo();
  return unit.CanCounter() ? unit.GetCounterTargetNo() : unit.ChosenTargetNo;
}

BATTLE_CAMERA_TYPE CameraOn(const BaseBattleUnit& unit) {
  using enum BATTLE_CAMERA_TYPE;
  BATTLE_CAMERA_TYPE first = unit.IsEnemy() ? SOLO_ENEMY_1 : unit.IsPlayer() ? SOLO_PLAYER_1 : SOLO_FRIEND_1;
  return NthFrom(first, unit.PosNo % SlotsPerParty);
}

}  // namespace

BattleImpact::MovedModel::MovedModel(const Ptr<GameObject>& model)
    : model(model), place(model->parent()), home(model->transform.Position()) {}

// If a staged scene or an ending has moved the model to another place, it is left alone.
void BattleImpact::MovedModel::Put(Vector3 offset, float degrees) const {
  if (!model || !place || model->parent() != place.get()) return;
  model->transform.SetPosition(home + place->transform.WorldRotation().Inverse().Rotate(offset));
  model->transform.rotation = Quaternion::FromEuler({0, degrees, 0});
}

// How far it is from home after `part` of its leap, from 0 to 1.
Vector3 BattleImpact::MovedModel::LeapAt(float part) const {
  float height = std::min(shift.Length() * 0.16f, 1.1f) * 4 * part * (1 - part);
  return shift * part + Vector3{0, height, 0};
}

// Whether its leap passes through a camera at `eye`, however it turns.
bool BattleImpact::MovedModel::Sweeps(Vector3 eye) const {
  Vector3 from = model->transform.WorldPosition();
  float reach = std::max({from.x - body.min.x, body.max.x - from.x, from.z - body.min.z, body.max.z - from.z});
  for (float part : {0.4f, 0.6f, 0.8f}) {
    Vector3 off = eye - from - LeapAt(part);
    if (std::hypot(off.x, off.z) < reach && off.y < body.max.y - from.y) return true;
  }
  return false;
}

// In raids, a hit's shot fades out the player's side, and the attacker with it.
void BattleImpact::MovedModel::StayVisible() const {
  auto* fade = model ? model->Get<ModelFade>() : nullptr;
  if (fade && fade->state() == ModelFade::State::FADING_OUT) fade->ShowAtOnce();
}

void BattleImpact::Init() {
  _dust = ResourceLoading::LoadNow<TemplateFile>("Effect/ef_bl/bl000/ef_bl000_020", LifeSpan::IN_BATTLES);
  _aim = gameObject().NewChild("ContactAim");
  GameObject* camera = gameObject().NewChild("CM_Contact");
  camera->SetActive(false);
  _camera = camera->Add<VirtualCamera>();
  _camera->follow.Set(_aim);
  _camera->lookAt.Set(_aim);
  _camera->orbits = true;
}

void BattleImpact::On(const cue::UnitMotion& motion) {
  if (motion.type != UNIT_MOTION::ATTACK) return;
  const BaseBattleUnit* target = BattleCommon::Battle->units.GetBattleUnit(TargetOf(*motion.unit));
  PutHome();
  LetGo();
  if (!target || !target->Figure || !target->Figure->IsShown() || !motion.unit->Figure->IsShown()) return;
  _attacker = motion.unit->Figure;
  _clock = 0;
  _hasLanded = _isAirborne = false;
  _stopsUntil = _swingsAgainAt = 0;
  _givesUpAt = World::Current().time + LongestWait;
  _windUp = std::max(Get<BattleMessages>()->SecondsLeft() - Blow, 0.0f);
  _leapsToTarget = motion.unit->PlainAttack->SkillRange == EnumBattleSkillRange::SHORT && target != motion.unit;
  _target = target;
  if (_leapsToTarget) Approach(*target->Figure);
  CutTo(Get<ShotDirector>()->CameraFor(CameraOn(*motion.unit)));
}

// A tag comes in from the far side, the tavrin beyond its rider, so that the camera sees past them into their target's
// face.
void BattleImpact::Approach(const UnitFigure& target) {
  constexpr float RidersReach = 1, TavrinsReach = 0.7f;  // their motions lunge by themselves
  constexpr float RidersSide = -0.85f, TavrinsSide = -1.55f;
  const UnitFigure& attacker = *_attacker;
  Vector3 to = OnGround(target.Ground()), way = to - OnGround(attacker.Ground());
  Vector3 ahead = way * (1 / std::max(way.Length(), 0.1f)), aside{ahead.z, 0, -ahead.x};
  if (aside.x < 0) aside = aside * -1;
  auto add = [&](const Ptr<GameObject>& model, float gap, float side) {
    MovedModel& moved = _leaping.emplace_back(model);
    moved.body = ShotObstacles::BodyOf(*model);
    Vector3 toTarget = ahead * (target.ReachAhead * 0.85f + gap) - aside * side;
    moved.shift = to - toTarget - OnGround(model->transform.WorldPosition());
    if (moved.shift.x * ahead.x + moved.shift.z * ahead.z < 0) moved.shift = {};
    moved.lunge = toTarget * (Lunge / toTarget.Length());
    Vector3 own = moved.place->transform.WorldRotation().Inverse().Rotate(toTarget);
    moved.turn = std::atan2(own.x, own.z) * 180 / std::numbers::pi_v<float>;
  };
  bool hasRider = bool(attacker.Rider);
  add(attacker.Monster, attacker.ReachAhead + TavrinsReach, hasRider ? TavrinsSide : 0);
  if (hasRider) add(attacker.Rider, RidersReach, RidersSide);
  AimAt(target, ahead, aside);
}

// The camera looks past a tag's rider and tavrin.
Bounds BattleImpact::StrikingBody() const {
  if (_attacker->Rider || _leaping.empty()) return {};
  const MovedModel& moved = _leaping[0];
  return {moved.body.min + moved.shift, moved.body.max + moved.shift};
}

ShotObstacles BattleImpact::ObstaclesFor(const UnitFigure& target) const {
  ShotObstacles obstacles;
  for (const BaseBattleUnit* unit : BattleCommon::Battle->units.AllUnitList) {
    const Ptr<UnitFigure>& figure = unit->Figure;
    if (!figure || figure == _attacker || figure.get() == &target) continue;
    obstacles.Add(figure->Monster.get());
    obstacles.Add(figure->Rider.get());
  }
  if (Bounds striking = StrikingBody(); !striking.IsEmpty()) obstacles.Add(striking);
  return obstacles;
}

// Tries many camera places around the blow, and chooses the one with the best view past the attacker and all others; of
// equal ones, the nearest to the usual place behind the party's shoulders. A struck enemy shows his face. The blow is
// in the picture's lower half.
void BattleImpact::AimAt(const UnitFigure& target, Vector3 ahead, Vector3 aside) {
  constexpr float Lowest = 0.2f, Highest = 0.5f, Furthest = 1.25f, Step = 0.15f;  // radians
  constexpr float FaceInSight = 0.25f;
  bool isAtEnemy = target.Owner->IsEnemy();
  float usual = isAtEnemy ? 0.65f : -0.3f;
  float height = std::max(target.Height, (target.Height + _attacker->Height) / 2);
  Vector3 size = ShotObstacles::BodyOf(*target.Monster).Extents();
  float distance = 2.4f + 0.95f * height + 0.5f * std::max({target.ReachAhead, size.x, size.z});
  _struckPlace = OnGround(target.Ground()) + Vector3{0, height * (isAtEnemy ? 0.85f : 0.95f), 0} -
                 ahead * (isAtEnemy ? 0.3f : 0.1f);
  _contact = _struckPlace - ahead * (target.ReachAhead * 0.35f);
  _entry = _contact - ahead * 1.2f;
  _camera->fieldOfView = 62;

  ShotObstacles obstacles = ObstaclesFor(target), room = obstacles, struck, strikers;
  for (const MovedModel& moved : _leaping)
    for (float part : {0.0f, 1.0f}) {
      Vector3 way = moved.shift + moved.lunge * part;
      strikers.Add(Bounds{moved.body.min + way, moved.body.max + way});
    }
  room.Add(target.Monster.get());
  for (const Ptr<GameObject>& model : {target.Monster, target.Rider}) struck.Add(model.get());
  Bounds striking = StrikingBody();
  auto isPassedBy = [this](Vector3 eye) {
    return std::ranges::any_of(_leaping, [eye](const MovedModel& moved) { return moved.Sweeps(eye); });
  };
  float best = -INFINITY;
  for (float above = Lowest; above < Highest; above += Step)
    for (float around = -Furthest; around <= Furthest; around += Step) {
      Vector3 from = (aside * std::cos(around) - ahead * std::sin(around)) * (std::cos(above) * distance) +
                     Vector3{0, std::sin(above) * distance, 0};
      Vector3 eye = _contact + from;
      float worth = (Lowest - above) / 2 - std::abs(around - usual) / 2;
      if (isAtEnemy) worth -= 3 * std::max(FaceInSight - std::sin(around), 0.0f);
      Vector3 across = Vector3{from.z, 0, -from.x} * (0.7f * std::max(size.x, size.z) / std::hypot(from.x, from.z));
      for (float share : {0.25f, 0.5f, 0.8f}) {
        Vector3 seen = OnGround(target.Ground()) + Vector3{0, target.Height * share, 0};
        if (obstacles.FreePart(seen, eye) == 1) ++worth;
        for (float side : {-1.0f, 0.0f, 1.0f})
          if (strikers.FreePart(seen + across * side, eye) == 1) worth += 0.3f;
      }
      if (obstacles.FreePart(_entry, _entry + from) == 1) ++worth;
      if (!striking.IsEmpty() && struck.FreePart(striking.Center(), eye) == 1) ++worth;
      for (float x : {-0.22f, 0.0f, 0.22f})  // along the picture's lower edge
        if (obstacles.FreePart(_contact + RotationTowards(from * -1).Rotate({x, -0.4f, 0}) * distance, eye) == 1)
          worth += 0.2f;
      if (isPassedBy(_entry + from)) worth -= 2;
      if (!room.HasRoomAt(_entry + from) || !room.HasRoomAt(eye)) worth -= 9;
      if (worth <= best) continue;
      best = worth;
      _fromContact = from;
    }
}

void BattleImpact::CutTo(GameObject* camera) {
  const Ptr<GameObject>& main = Get<ShotDirector>()->MainCamera();
  if (!camera || !main || !main->Get<CameraBrain>()) return;
  Get<ShotDirector>()->KeepClear(*camera);
  Get<ShotDirector>()->PrepareFlight(/*overHeads=*/false);
  Get<ShotDirector>()->FinishFadeIns();
  _shot = main->Get<CameraBrain>()->AddShot(camera->Get<VirtualCamera>(), OverTheField);
  _shot->weight = 1;
  _isLeaving = false;
}

void BattleImpact::On(const cue::HitPause& pause) {
  if (_attacker && _hasLanded) _swingsAgainAt = World::Current().time + pause.seconds;
}

void BattleImpact::On(const cue::Hit& hit) {
  bool isDamage = hit.record->isDamage(), isHard = hit.record->isCritical() || hit.record->isWeak();
  if (_attacker)
    Land(*hit.unit, isDamage, isHard);
  else if (isDamage && hit.actingUnit != hit.unit && HasModel(hit.unit) && HasModel(hit.actingUnit))
    PushBack(*hit.unit->Figure, *hit.actingUnit->Figure, isHard);
}

// The blow of a reflection arrives as a gauge change, not as a hit.
void BattleImpact::On(const cue::GaugeChange& change) {
  if (IsUnderWay()) Land(*change.unit, /*isDamage=*/true, /*isHard=*/false);
}

void BattleImpact::Land(const BaseBattleUnit& target, bool isDamage, bool isHard) {
  if (!_attacker || !target.Figure) return;
  _hasLanded = true;
  _clock = std::min(_clock, FollowThrough);
  if (&target != _target) PutHome();  // somebody else has stepped in, and gets his own shot
  if (_leaping.empty()) CutTo(Get<ShotDirector>()->CameraFor(CameraOn(target)));
  if (!isDamage) return;
  _stopsUntil = World::Current().time + (isHard ? 0.14 : 0.08);
  PushBack(*target.Figure, *_attacker, isHard);
  RaiseDust(OnGround(target.Figure->Ground()), isHard ? 1.4f : 1);
}

// Also for a skill's hits. Units struck together shake the camera only once.
void BattleImpact::PushBack(const UnitFigure& target, const UnitFigure& attacker, bool isHard) {
  constexpr double Together = 0.05;
  double now = World::Current().time;
  bool isNext = now > _struckAt + Together;
  if (isNext) {
    for (const MovedModel& moved : _struck) moved.Put({}, 0);
    _struck.clear();
    _struckAt = now;
  }
  Vector3 way = OnGround(target.Ground() - attacker.Ground());
  way = way * ((isHard ? 0.55f : 0.35f) / std::max(way.Length(), 0.1f));
  for (const Ptr<GameObject>& model : {target.Monster, target.Rider})
    if (model && std::ranges::find(_struck, model, &MovedModel::model) == _struck.end())
      _struck.emplace_back(model).shift = way;
  if (!isNext) return;
  auto* impulse = gameObject().GetOrAdd<ImpulseSource>();
  impulse->amplitude = isHard ? 0.14f : 0.07f;
  impulse->duration = 0.3f;
  impulse->GenerateImpulse();
}

void BattleImpact::On(const cue::Shot&) {
  if (!IsUnderWay()) _isLeaving = true;
}

// The camera's own shot stays until the next one begins. If that is a flight, they blend.
void BattleImpact::LeaveShot() {
  using enum SHOT_TYPE;
  constexpr float Seconds = 0.35f;
  const ShotDirector& director = *Get<ShotDirector>();
  if (!_isLeaving || !_shot || Get<BattleShots>()->IsYetToBegin()) return;
  SHOT_TYPE next = director.ShotType();
  bool isFlight = next == TURN_START || next == COMMAND_SELECT || next == ATTACK || next == SKILL_ACTIVATE;
  _shot->weight -= World::Current().deltaTime / Seconds;
  if (_shot->weight <= 0 || !isFlight || !director.CurrentTimeline()) _shot = nullptr;
}

void BattleImpact::On(const cue::Moment& moment) {
  using enum cue::Moment::Kind;
  if (moment.kind != RETIRING) return;
  _shot = nullptr;
  PutHome();
  LetGo();
}

// The attacker's motions return to their usual speed, even if the attack is broken off while it has stopped on its
// blow.
void BattleImpact::LetGo() {
  if (_attacker) ForEachMotion([](TimelinePlayer& timelinePlayer) { timelinePlayer.speed = 1; });
  _attacker = nullptr;
}

void BattleImpact::PutHome() {
  for (const MovedModel& moved : _leaping) moved.Put({}, 0);
  _leaping.clear();
}

float BattleImpact::Pace() const {
  double now = World::Current().time;
  if (now < _stopsUntil) return 0;
  if (_clock < Spring) return Spring / (Spring + _windUp);
  return 1;
}

template <class Change>
void BattleImpact::ForEachMotion(Change change) const {
  auto visit = [change](const MotionPlayer* player) {
    if (!player || !player->CurrentTimeline()) return;
    using enum TimelineDefine::TIMELINE_TYPE;
    for (auto type : {MOTION, EFFECT, SOUND})
      if (const auto& timelinePlayer = player->CurrentTimeline()->TimelineOf(type).timelinePlayer)
        change(*timelinePlayer);
  };
  if (const auto& model = _attacker->Monster)
    if (auto* player = model->Get<MonsterMotionPlayer>(); player && player->IsInMotion(MonsterMotionId::ATTACK))
      visit(player);
  if (const auto& model = _attacker->Rider)
    if (auto* player = model->Get<RiderMotionPlayer>(); player && player->IsInMotion(RiderMotionId::ATTACK))
      visit(player);
}

// The arm goes back and comes down again.
void BattleImpact::SwingAgain(float secondsLeft) const {
  constexpr float Raised = 0.75f;
  float back = Blow - Raised, moment = secondsLeft < back ? Blow - secondsLeft : Raised + (secondsLeft - back) * 1.4f;
  ForEachMotion([=](TimelinePlayer& timelinePlayer) { timelinePlayer.time = std::min(moment, FollowThrough); });
}

void BattleImpact::LateUpdate() {
  float before = _clock;
  MoveAttackers();
  MoveTarget();
  MoveCamera(before);
  LeaveShot();
}

void BattleImpact::MoveAttackers() {
  if (!_attacker) return;
  const World& world = World::Current();
  auto untilNextBlow = static_cast<float>(_swingsAgainAt - world.time);
  float pace = untilNextBlow > 0 ? 0 : Pace();
  _clock += world.deltaTime * pace;
  if (untilNextBlow > 0) SwingAgain(untilNextBlow);
  if (!_hasLanded && world.time < _givesUpAt) _clock = std::min(_clock, Departure);
  ForEachMotion([pace](TimelinePlayer& timelinePlayer) { timelinePlayer.speed = pace; });
  float out =
      _clock < Departure ? (_clock - Spring) / (Arrival - Spring) : 1 - (_clock - Departure) / (Home - Departure);
  out = std::clamp(out, 0.0f, 1.0f);
  bool isAirborne = out > 0 && out < 1;
  float part = _clock < Departure ? std::pow(out, 1.1f) : Eased(out);
  for (const MovedModel& moved : _leaping) {
    moved.StayVisible();
    moved.Put(moved.LeapAt(part), moved.turn * std::min(part * 2, 1.0f));
    if (isAirborne != _isAirborne && moved.model)
      RaiseDust(OnGround(moved.model->transform.WorldPosition()), isAirborne ? 0.8f : 1);
  }
  _isAirborne = isAirborne;
  if (_clock < Home) return;
  PutHome();
  LetGo();
}

void BattleImpact::MoveTarget() {
  if (_struck.empty()) return;
  constexpr float Stagger = 0.07f, Recovery = 0.4f;
  auto age = static_cast<float>(World::Current().time - _struckAt);
  float part = age < Stagger ? age / Stagger : 1 - Eased((age - Stagger) / Recovery);
  for (const MovedModel& moved : _struck) moved.Put(moved.shift * part, 0);
  if (part <= 0 && age > Stagger) _struck.clear();
}

// The camera follows the attackers, and then turns to their target.
void BattleImpact::MoveCamera(float before) {
  if (!_leapsToTarget || _clock < Takeoff) return;
  if (_attacker && before < Takeoff) CutTo(&_camera->gameObject());
  Vector3 aim = _clock < Arrival ? Lerp(_entry, _contact, Eased((_clock - Takeoff) / (Arrival - Takeoff)))
                                 : Lerp(_contact, _struckPlace, Eased((_clock - Arrival) / (FollowThrough - Arrival)));
  _aim->transform.SetWorldPosition(aim);
  _camera->followOffset = _fromContact + (_clock < Arrival ? Vector3{} : _contact - aim);
}

void BattleImpact::RaiseDust(Vector3 place, float size) {
  if (!_dust) return;
  GameObject* cloud = Templates::Create(*_dust);
  cloud->transform.SetPosition(place);
  cloud->transform.scale = {size, size, size};
  StartTask(Later(CloudSeconds, [cloud = Ptr(cloud)] {
    if (cloud) cloud->Destroy();
  }));
}

}  // namespace velden
