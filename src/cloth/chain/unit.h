#pragma once

#include <cstdint>

namespace Quarn {

// Names throughout src/cloth/chain: `c` begins a class, `u` a unit (below), `r` a resource read from a file, `n` a
// namespace; `m` begins a member, `mp` a pointer, `mpp` a list of them. Cns is a constraint, Jnt a joint, Col a
// collider, Num a count, No a number, Flg a flag.

// Something that runs once per frame: a model, or a constraint that moves a model's joints.
class cUnit {
 public:
  enum UNIT_ATTR : uint32_t { UATTR_MOVE = 1, UATTR_DRAW = 2, UATTR_SELECT = 4, UATTR_FIX = 8, UATTR_VISIBLE = 16 };
  enum RUN_STATE : uint32_t { RUN_DISABLE, RUN_PRE_MOVE, RUN_MOVE, RUN_PRE_DELETE, RUN_DELETE };
  enum DRAW_VIEW : uint32_t {
    VIEW_0 = 1 << 0,
    VIEW_1 = 1 << 1,
    VIEW_2 = 1 << 2,
    VIEW_3 = 1 << 3,
    VIEW_4 = 1 << 4,
    VIEW_5 = 1 << 5,
    VIEW_6 = 1 << 6,
    VIEW_7 = 1 << 7,
    VIEW_OVERLAY = 1 << 8,
    VIEW_COMMON = 1 << 9,
  };
  enum GROUP_FLAG : uint32_t { GROUP_FLAG_COUNT = 4 };

  cUnit() = default;
  cUnit(const cUnit&) = delete;
  cUnit& operator=(const cUnit&) = delete;
  virtual ~cUnit() = default;

  virtual void setup() {}
  // Takes the run state one step further; a new unit is set up on its first step.
  virtual void move();
  virtual void moveAfter() {}
  virtual void sync() {}
  virtual bool isEnabledInstance() const { return isEnabled(); }

  bool isEnabled() const { return mRunState == RUN_PRE_MOVE || mRunState == RUN_MOVE; }
  bool isMove() const { return mRunState == RUN_MOVE && isMoveEnable(); }
  bool isDraw() const { return mRunState == RUN_MOVE && getTrans() && isVisible(); }

  bool isMoveEnable() const { return mUnitAttr & UATTR_MOVE; }
  bool getTrans() const { return mUnitAttr & UATTR_DRAW; }
  bool isSelect() const { return mUnitAttr & UATTR_SELECT; }
  bool isFix() const { return mUnitAttr & UATTR_FIX; }
  bool isVisible() const { return mUnitAttr & UATTR_VISIBLE; }
  void setMove(bool on) { setUnitAttrBit(UATTR_MOVE, on); }
  void setDraw(bool on) { setUnitAttrBit(UATTR_DRAW, on); }
  void setSelect(bool on) { setUnitAttrBit(UATTR_SELECT, on); }
  void setFix(bool on) { setUnitAttrBit(UATTR_FIX, on); }
  void setVisible(bool on) { setUnitAttrBit(UATTR_VISIBLE, on); }

  uint32_t getUnitAttr() const { return mUnitAttr; }
  void setUnitAttr(uint32_t attr) { mUnitAttr = attr; }
  uint32_t getRunState() const { return mRunState; }
  void setRunState(uint32_t state) { mRunState = state; }
  uint32_t getUnitParam() const { return mUnitParam; }
  void setUnitParam(uint32_t param) { mUnitParam = param; }
  uint32_t getDrawMode() const { return mDrawMode; }
  void setDrawMode(uint32_t mode) { mDrawMode = mode; }
  uint32_t getDrawView() const { return mDrawView; }
  void setDrawView(uint32_t view) { mDrawView = view; }
  float getDeltaTime() const { return mDeltaTime; }
  void setDeltaTime(float time) { mDeltaTime = time; }
  void setName(const char* /*name*/) {}

  // Step numbers for a unit's own state machine: one word, or its four bytes from the low one up.
  union {
    uint32_t mRno = 0;
    struct {
      uint8_t mRno0, mRno1, mRno2, mRno3;
    };
  };

 private:
  void setUnitAttrBit(uint32_t bit, bool on) { mUnitAttr = on ? mUnitAttr | bit : mUnitAttr & ~bit; }

  uint32_t mUnitParam = 0;
  uint32_t mRunState = RUN_PRE_MOVE;
  uint32_t mUnitAttr = UATTR_MOVE | UATTR_DRAW;
  uint32_t mDrawView = 0;
  uint32_t mDrawMode = 0;
  float mDeltaTime = 0;
};

}  // namespace Quarn
