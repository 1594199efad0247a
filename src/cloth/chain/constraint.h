#pragma once

#include <memory>

#include "cloth/chain/model.h"
#include "cloth/chain/resource.h"

namespace Quarn {

// Something that moves a joint of a model. The constraints of one joint form a list, lower priority numbers first, and
// the joint holds the head of it.
class uConstraint : public cUnit {
 public:
  enum DIRECTION : uint32_t { X, Y, Z, NX, NY, NZ };
  enum ADIR : uint32_t {
    ADIR_X = 1,
    ADIR_Y = 2,
    ADIR_Z = 3,
    ADIR_AXIS_MASK = 3,
    ADIR_NEGATIVE = 4,
    ADIR_NX = ADIR_X | ADIR_NEGATIVE,
    ADIR_NY = ADIR_Y | ADIR_NEGATIVE,
    ADIR_NZ = ADIR_Z | ADIR_NEGATIVE,
  };
  enum PRI : uint32_t { DEFAULT_PRI = rConstraint::DEFAULT_PRI };

  // What the joint holds. Runs the whole list, from its owner on.
  class cConstraint : public uModel::Constraint {
   public:
    explicit cConstraint(uConstraint& owner) : mpParent(owner) {}
    void adjust(uModel::Joint& pjnt, uModel& pmod) override;
    uint32_t getDependentJointNum() const override { return mpParent.getDependentJointNum(); }
    uModel::Joint* getDependentJoint(uint32_t idx) const override { return mpParent.getDependentJoint(idx); }
    uConstraint* getUConstraint() const override { return &mpParent; }
    uModel::Constraint* getNextConstraint() const override;
    uModel::Constraint* getPrevConstraint() const override;

   private:
    uConstraint& mpParent;
  };

  ~uConstraint() override { removeConstraint(); }

  void move() override {}  // the run state of a constraint never changes by itself
  virtual void setConstraintEnable(bool flg) { mEnable = flg; }
  virtual uint32_t getDependentJointNum() const { return 0; }
  virtual uModel::Joint* getDependentJoint(uint32_t /*idx*/) const { return nullptr; }
  virtual void setPri(uint32_t Pri);
  // The work of one frame on one joint.
  virtual void adjust(uModel::Joint& /*pjnt*/, uModel& /*pmod*/) {}
  // Attaches to the joints of the model, or detaches from them.
  virtual void update() {}
  virtual void remove() {}
  virtual bool setResource(std::shared_ptr<const cResource> pRes);
  virtual std::shared_ptr<const cResource> getResource() const { return nullptr; }
  virtual uModel* getModel() const { return mpModel; }
  virtual void setModel(uModel* pModel);
  virtual void attachTo(uModel* pModel);
  virtual void evSetJoints(uModel::Joint* /*pJnts*/, uint32_t /*Num*/) {}

  // Attaches to one joint, from wherever it was. False leaves the constraint detached.
  bool setConstraint(uModel* pModel, uint32_t JntNo);
  bool setConstraint(uModel::Joint* pJnt);
  bool removeConstraint();
  void sortByPri();
  // Frames from two directions. Nobody works them out: each only clears the matrix.
  static void setRotateVectorXY(QnMatrixEx& mat, const auto&...) { mat = {}; }
  static void setRotateVectorXZ(QnMatrixEx& mat, const auto&...) { mat = {}; }
  static void setRotateVectorYX(QnMatrixEx& mat, const auto&...) { mat = {}; }
  static void setRotateVectorYZ(QnMatrixEx& mat, const auto&...) { mat = {}; }
  static void setRotateVectorZX(QnMatrixEx& mat, const auto&...) { mat = {}; }
  static void setRotateVectorZY(QnMatrixEx& mat, const auto&...) { mat = {}; }
  static void setRotateVector(QnMatrixEx& mat, const auto&...) { mat = {}; }
  static bool checkJointNo(const uModel* pModel, uint32_t JntNo);

  uint32_t getID() const { return mID; }
  uint32_t getPri() const { return mPri; }
  int getOrder() const { return mOrder; }
  uModel::Joint* getParentJoint() const { return mpParentJnt; }
  void setEnable(bool flg) { setConstraintEnable(flg); }
  bool getEnable() const { return mEnable; }
  bool isConstraintEnable() const { return mEnable; }
  void setBlend(float Blend, float Speed) {
    mBlend = Blend;
    mBlendSpeed = Speed;
  }
  float getBlend() const { return mBlend; }
  float getBlendSpeed() const { return mBlendSpeed; }
  void setBlendWeight(float blend) { mBlend = mBlendWeight = blend; }
  float getBlendWeight() const { return mBlendWeight; }
  void setIgnoreRate(bool Ignore) { mIgnoreRate = Ignore; }

 protected:
  uint32_t mPri = DEFAULT_PRI;
  uint32_t mID = 0;

 private:
  void link(uConstraint* pPrev, int order);

  cConstraint mConstraint{*this};
  uConstraint* mpPrevCns = nullptr;
  uConstraint* mpNextCns = nullptr;
  uModel::Joint* mpParentJnt = nullptr;
  int mOrder = -1;  // place in the joint's list
  uModel* mpModel = nullptr;
  float mBlendWeight = 1;
  float mBlendSpeed = 0.02f;
  float mBlend = 1;
  bool mIgnoreRate = false;
  bool mEnable = true;
};

}  // namespace Quarn
