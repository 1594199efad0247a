#pragma once

#include "cloth/chain/chain_solver.h"

namespace cloth {

// One joint of a chain as a point with a mass. What the passes read most comes first, in fours.
class ChainSolver::ChainNode : public GroupedConstraint::Node {
 public:
  enum Flag : uint8_t { NO_SPRING = 1, NO_ANGLE_LIMIT = 2 };
  enum Attachment : uint8_t {
    FREE,                // the physics moves it
    ON_JOINT,            // held at its joint's animated place
    ON_TARGET,           // held where SetPosition puts it
    ON_REFERENCE_JOINT,  // held at its reference joint
  };
  enum RotationMode : uint8_t { TURNS_TO_NEXT, TURNS_AS_ANIMATED };
  enum LimitMode : uint8_t { NO_LIMIT, CONE, FLAT_CONE };

  ChainNode(Chain& chain, uint32_t index);

  // The rest length from here to the next node. Also computes what the angle pass needs of the cone.
  void SetLength(float length);
  float GetLength() const { return _length; }
  // The full opening of the cone that the next node stays in, in radians.
  void SetConeAngle(float angle);
  float GetConeAngle() const { return _coneAngle; }
  void SetConeAngleInDegrees(float degrees) { SetConeAngle(Math::ToRadians(degrees)); }
  float GetConeAngleInDegrees() const { return Math::ToDegrees(_coneAngle); }
  bool LimitsAngles() const;
  // Its x axis is the middle of the cone. The placed one lies at the node's position.
  void SetConeFrame(const Matrix& matrix) { _coneFrame = matrix; }
  Matrix GetPlacedConeFrame() const;
  void SetConeAnglesZXY(const Vector3& angles);  // in degrees
  Vector3 GetConeAnglesZXY() const;

  void SetMatrix(const Matrix& matrix) { _matrix = matrix; }
  const Matrix& GetMatrix() const { return _matrix; }
  Vector3 GetPosition() const { return _matrix.Position(); }
  void SetPosition(const Vector3& position) { _matrix.rows[3] = {position, _matrix.rows[3].w}; }
  void SetOldPosition(const Vector3& position) { _oldPosition = position; }
  const Vector3& GetOldPosition() const { return _oldPosition; }
  // A push that lasts one sub-step.
  void AddForce(const Vector3& force);
  void Shift(const Vector3& way);  // keeps the speed
  void Shift(const Vector3& way, const Vector3& /*wholeWay*/) { Shift(way); }

  void SetFlags(uint8_t flags) { _flags = flags; }
  uint8_t GetFlags() const { return _flags; }
  void SetAttachment(uint8_t attachment);
  uint8_t GetAttachment() const { return _attachment; }
  void SetRotationMode(uint8_t mode) { _rotationMode = mode; }
  uint8_t GetRotationMode() const { return _rotationMode; }
  void SetLimitMode(uint8_t mode) { _limitMode = mode; }
  uint8_t GetLimitMode() const { return _limitMode; }
  void SetReferenceJoint(uint8_t number) { _referenceJoint = number; }
  uint8_t GetReferenceJoint() const { return _referenceJoint; }
  void SetShape(uint8_t shape) { _shape = shape; }
  uint8_t GetShape() const { return _shape; }
  void SetGroundShape(uint8_t shape) { _groundShape = shape; }
  uint8_t GetGroundShape() const { return _groundShape; }
  void SetStiffness(float value) { _stiffness = value; }
  float GetStiffness() const { return _stiffness; }
  void SetMass(float mass) { _mass = mass; }
  float GetMass() const { return _mass; }
  void SetWind(float value) { _wind = value; }
  float GetWind() const { return _wind; }
  void SetRadius(float radius) { _radius = radius; }
  float GetRadius() const { return _radius; }
  uint32_t GetHits() const { return _hits; }
  void AddHit(uint32_t hit) { _hits |= hit; }
  void ClearHits() { _hits = 0; }

 private:
  friend class ChainSolver;
  friend class Chain;
  friend class ChainBundle;

  static constexpr int FromRoot = -1;

  void Move(const Vector3& way) { _matrix.rows[3] += Vector4(way); }
  bool IsFree() const { return _attachment == FREE; }
  void Bind(const ChainResource::Node& settings, float scale);
  void CopyTo(ChainResource::Node& settings) const;
  // This node's share of the way when it and another are pushed apart.
  float ShareWith(const ChainNode& other) const;

  Matrix _matrix = Matrix::Identity;  // in the world, simulated
  Vector3 _oldPosition;               // one sub-step ago
  Vector3 _animatedPosition;
  Vector3 _restDirection;   // to the next node
  Vector3 _springPosition;  // where the spring pulls to, in the frame of node _springBase
  float _length = 0;
  float _stiffness = 1;
  float _mass = 1;
  float _wind = 1;
  float _coneCosine = 0;  // of half the cone's angle
  float _coneSine = 0;
  float _coneAngle = 0.7853982f;
  float _radius = 5;
  Matrix _coneFrame = Matrix::Identity;
  int _springBase = FromRoot;
  uint32_t _hits = 0;
  bool _needsPose = false;  // its animated position is needed
  uint8_t _flags = 0;
  uint8_t _attachment = FREE;
  uint8_t _rotationMode = TURNS_TO_NEXT;
  uint8_t _limitMode = CONE;
  uint8_t _referenceJoint = 0;
  uint8_t _shape = SHAPE_SPHERE;
  uint8_t _groundShape = SHAPE_SPHERE;
  Chain* _chain;
};

}  // namespace cloth
