#pragma once

#include "cloth/chain/tiny_chain.h"

namespace Quarn {

// One joint of a chain as a point with a mass. What the passes read most lies first and in groups of four floats.
class uCnsTinyChain::cChainNode : public uCnsGroup::cNode {
 public:
  enum ATTR : uint8_t { ATTR_SPRING_DISABLE = 1, ATTR_ANGLELIMIT_DISABLE = 2 };
  enum ATTACH : uint8_t {
    ATTACH_NONE,  // free
    ATTACH_JOINT,
    ATTACH_TARGET,    // placed by setTargetPos
    ATTACH_REFJOINT,  // follows its reference joint
  };
  enum ROT_MODE : uint8_t { ROT_CHILD, ROT_ORIGIN };
  enum LIMIT_MODE : uint8_t { LIMIT_MODE_NONE, LIMIT_MODE_3D, LIMIT_MODE_2D };
  enum CALC : uint32_t { CALC_MATRIX = 1, CALC_MPOS = 2 };

  cChainNode(cChainGroup& pChainGroup, uint32_t idx);

  // Rest length to the next node. It and the limit also renew what the angle pass reads.
  void setLen(float len);
  float getLen() const { return mLen; }
  // The full opening of the cone that the next node stays in.
  void setAngleLimitRad(float lim);
  float getAngleLimitRad() const { return mAngleLimit; }
  void setAngleLimit(float deg) { setAngleLimitRad(QnMath::DEG2RAD(deg)); }
  float getAngleLimit() const { return QnMath::RAD2DEG(mAngleLimit); }
  bool isEnableAngleLimit() const;
  // The frame of the cone: its x axis is the middle. getAxis has it at the node's position.
  void setAxis(const QnMatrixEx& mat) { mAngleAxis = mat; }
  QnMatrixEx getAxis() const;
  void setAxisZXY(const QnVector3& axis);  // in degrees
  QnVector3 getAxisZXY() const;

  void setMatrix(const QnMatrixEx& mat) { mMat = mat; }
  // Formerly getMatirx.
  const QnMatrixEx& getMatrix() const { return mMat; }
  void setTargetPos(const QnVector3& pos) { mMat.m[3] = {pos, mMat.m[3].w}; }
  const QnVector4& getTargetPos() const { return mMat.m[3]; }
  void setOldPos(const QnVector3& pos) { mOld = pos; }
  const QnVector3& getOldPos() const { return mOld; }
  // A push for the length of one sub-step.
  void addForce(const QnVector3& force);
  void applyWorldOffset(const QnVector3& offset);
  void applyWorldOffset(const QnVector3& offset, const QnVector3& /*absolute_offset*/) { applyWorldOffset(offset); }

  void setAttr(uint8_t attr) { mAttr = attr; }
  uint8_t getAttr() const { return mAttr; }
  void setAttach(uint8_t attach);
  uint8_t getAttach() const { return mAttach; }
  void setRotMode(uint8_t mode) { mRotMode = mode; }
  uint8_t getRotMode() const { return mRotMode; }
  void setAngleMode(uint8_t mode) { mAngleMode = mode; }
  uint8_t getAngleMode() const { return mAngleMode; }
  void setRefJointNo(uint8_t no) { mRefJntNo = no; }
  uint8_t getRefJointNo() const { return mRefJntNo; }
  void setShapeObject(uint8_t shape) { mShapeObject = shape; }
  uint8_t getShapeObject() const { return mShapeObject; }
  void setShapeScroll(uint8_t shape) { mShapeGround = shape; }
  uint8_t getShapeScroll() const { return mShapeGround; }
  void setElasticCoef(float coef) { mElasticCoef = coef; }
  float getElasticCoef() const { return mElasticCoef; }
  void setMass(float mass) { mMass = mass; }
  float getMass() const { return mMass; }
  void setWindCoef(float coef) { mWindCoef = coef; }
  float getWindCoef() const { return mWindCoef; }
  void setR(float r) { mRadius = r; }
  float getR() const { return mRadius; }
  uint32_t getHit() const { return mHit; }
  void addHitFlg(uint32_t flg) { mHit |= flg; }
  void resetHitFlg() { mHit = 0; }

 private:
  friend class uCnsTinyChain;
  friend class cChainGroup;
  friend class cChainBundle;

  static constexpr int FromRoot = -1;

  QnVector3 getPos() const { return mMat.pos(); }
  void movePos(const QnVector3& way) { mMat.m[3] += QnVector4(way); }
  bool isFree() const { return mAttach == ATTACH_NONE; }
  void bind(const rCnsTinyChain::ChainNode& data, float scale);
  void copyTo(rCnsTinyChain::ChainNode& data) const;
  float shareWith(const cChainNode& other) const;

  QnMatrixEx mMat = QnMatrixEx::Identity;  // in the world, simulated
  QnVector3 mOld;                          // position one sub-step ago
  QnVector3 mMotPos;                       // position in the animated pose
  QnVector3 mDir;                          // rest direction to the next node
  QnVector3 mSpringPos;                    // where the spring pulls to, in the frame of node mSpringFrom
  float mLen = 0;
  float mElasticCoef = 1;
  float mMass = 1;
  float mWindCoef = 1;
  float mLimitCosine = 0;  // cosine and sine of half the angle limit
  float mLimitSine = 0;
  float mAngleLimit = 0.7853982f;
  float mRadius = 5;
  QnMatrixEx mAngleAxis = QnMatrixEx::Identity;
  int mSpringFrom = FromRoot;
  uint32_t mCalc = 0;
  uint32_t mHit = 0;
  uint8_t mAttr = 0;
  uint8_t mAttach = ATTACH_NONE;
  uint8_t mRotMode = ROT_CHILD;
  uint8_t mAngleMode = LIMIT_MODE_3D;
  uint8_t mRefJntNo = 0;
  uint8_t mShapeObject = SHAPE_SPHERE;
  uint8_t mShapeGround = SHAPE_SPHERE;
  cChainGroup* mpChainGroup;
};

}  // namespace Quarn
