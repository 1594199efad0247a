// Virtual cameras say where a camera could stand; the CameraBrain beside a real one puts it there.
#pragma once
#include <cmath>

#include "engine/objects/fields.h"

namespace velden {

struct CameraPose {
  Vector3 position;
  Quaternion rotation;
  float fieldOfView = 40;   // the vertical angle, in degrees
  float orbitDistance = 0;  // distance to the point ahead that a blend swings around; 0: the blend goes straight
};

Quaternion RotationTowards(Vector3 direction);  // with a level horizon

// Objects that a camera keeps in view together. Those that are switched off don't count.
class TargetGroup : public Component {
 public:
  struct Target {
    Ptr<GameObject> object;
    float weight = 1;  // 0: it is ignored; below 1 it counts as nearer to the others, and smaller
    float radius = 0;
  };
  std::vector<Target> targets;

  void AddMember(Ptr<GameObject> object, float weight = 1, float radius = 0);
  Vector3 Center() const;  // of the box around the targets; without any, the group's own place
  // How far from the center a camera with this rotation must stand to see them all. `slopes` is half the width and
  // height of its view at distance 1.
  float DistanceToHold(Quaternion rotation, Vector2 slopes) const;
  void Created() override;

 private:
  template <class Visit>
  void VisitSpheres(Visit visit) const;
  PartList<GameObject> _members{this, "members"};  // the targets that a template gives it
  Setting<float> _radius{this, "radius", 1};       // for those members
};

// Stands where its object does, or at an offset from what it follows; looks along its z axis, or at an object.
class VirtualCamera : public Component {
 public:
  Setting<std::int32_t> priority{this, "priority", 10};  // among equals, the one switched on last wins
  Setting<float> fieldOfView{this, "fieldOfView", 40};
  Setting<float> roll{this, "roll", 0};  // degrees

  OptionalPart<GameObject> follow{this, "follow"};
  Setting<Vector3> followOffset{this, "followOffset"};  // turns with what it follows, but does not grow with it
  OptionalPart<GameObject> lookAt{this, "lookAt"};      // if that has a TargetGroup: at the group's center
  Setting<Vector3> lookOffset{this, "lookOffset"};      // turns with what it looks at
  // Above 0, the camera moves along its view until the group fills this fraction of it, within these distances.
  Setting<float> framingSize{this, "framingSize", 0};
  Setting<float> minDistance{this, "minDistance", 1}, maxDistance{this, "maxDistance", 100};
  // Blends to and from this camera swing around what it looks at. The straight way might lead through it.
  Setting<bool> orbits{this, "orbits", false};

  // The farthest that it may stand from what it looks at. If this brings it nearer, its lens widens to show as much as
  // before.
  float distanceLimit = INFINITY;

  CameraPose PoseFor(float aspect) const;  // `aspect`: width divided by height

  void Enabled() override;
  void Disabled() override;
};

// A timeline's shot on a brain. It has an effect for as long as its creator holds it.
struct CameraShot {
  Ptr<VirtualCamera> camera;
  int rank = 0;
  float weight = 0;  // 0 to 1: how much of the view below it is covered
};

// Lies beside a Camera. Shows the foremost virtual camera on the layers that the camera sees. Over that come the shots
// of timelines, whose cameras may be switched off, and over everything the impulses. It acts in the late update.
class CameraBrain : public Component {
 public:
  Setting<float> blendTime{this, "blendTime", 0};  // seconds from one foremost camera to the next; 0: a cut

  VirtualCamera* Foremost() const;                               // null: none
  CameraPose PoseOf(const VirtualCamera& camera) const;          // for the real camera's proportions
  Ref<CameraShot> AddShot(Ptr<VirtualCamera> camera, int rank);  // over those of a lower rank
  void LateUpdate() override;
  void Disabled() override { _shown = nullptr; }

 private:
  std::vector<Ref<CameraShot>> _shots;
  Ptr<VirtualCamera> _shown;
  CameraPose _blendFrom, _lastPose;
  float _blendSeconds = 0;  // seconds since the foremost camera changed
};

// Shakes the cameras that have a brain; the shake dies away.
class ImpulseSource : public Component {
 public:
  Setting<float> amplitude{this, "amplitude", 0.1f};  // meters
  Setting<float> duration{this, "duration", 0.35f};   // seconds
  Setting<float> frequency{this, "frequency", 14};    // swings per second
  void GenerateImpulse() const;
};

}  // namespace velden
