#include <algorithm>

#include "cloth/chain/chain_bundle.h"
#include "cloth/chain/chain_group.h"
#include "cloth/chain/tiny_chain.h"

namespace Quarn {

void uCnsTinyChain::move() {
  if (attr(ATTR_CHAIN_DISABLE)) return;
  uCnsGroup::move();
  if (mpModelCol && !mpModelCol->isEnable()) mpModelCol = nullptr;
  if (mpTransParent && !mpTransParent->isEnable()) mpTransParent = nullptr;
  if (mRestart == RestartDisabled) {
    setConstraintEnable(true);
    mRestart = RestartIdle;
  } else if (mRestart == RestartRequested) {
    setConstraintEnable(false);
    mRestart = RestartDisabled;
  }
}

void uCnsTinyChain::moveAfter() {
  if (!getModel() || !attr(ATTR_ADJUST_AFTER)) return;
  mAfterEnable = true;
  getModel()->updateWorldMatrix();
  mAfterEnable = false;
}

void uCnsTinyChain::adjustChain(uModel& pmod) {
  mIsStepDone = true;
  if (attr(ATTR_ENABLE_TIMESCALE) && mTimeScale <= 0.001f) return;
  const float timeScaleSq = mFrameTimeScale * mFrameTimeScale;
  mActTime += QnMath::min(timeScaleSq != 0 ? mFrameDeltaTime / timeScaleSq : mFrameDeltaTime, DeltaTimeMax);
  float threshold = attr(ATTR_SOLVE_ALLFRAME) ? DeltaTimeMin : mStepTime;
  if (mStabilizeNum != 0) {
    mActTime = mStepTime;
    threshold = 0;
  }
  const bool isDue = mActTime > threshold;
  if (!isDue && attr(ATTR_TRANS_INTER_DISABLE)) return;
  if (!isDue) return forEachGroup(&cChainGroup::calcOffset);

  if (mWarpFlag) warp(mPrevModelNullMat, pmod.getWorldNullMatrix());
  mWarpFlag = false;
  forEachGroup(&cChainGroup::updateNode);
  if (mpTransParent) mTransParentMat = mpTransParent->getWorldNullMatrix();
  gatherBundles();
  placeColliders();
  for (mCalcCounter = 0; mActTime > threshold;) {
    ++mCalcCounter;
    mCalcStepTime = std::min(mActTime, mStepTime);
    if (attr(ATTR_ENABLE_TIMESCALE)) mCalcStepTime *= mTimeScale;
    if (!(mCalcStepTime > 0)) {  // a resource without a step time would never get to the end
      mActTime = 0;
      break;
    }
    solve();
    mCalcStepTimeOld = mCalcStepTime;
    if (mStabilizeNum != 0) {
      if (--mStabilizeNum == 0) mActTime = 0;
    } else {
      threshold = mStepTime;
      mActTime = std::max(mActTime - mCalcStepTime, 0.0f);
    }
  }
  for (cChainBundle& bundle : mBundles) bundle.updateRotate();
  mTransParentMatOld = mTransParentMat;
  mPrevModelNullMat = pmod.getWorldNullMatrix();
}

// Chains of a kind go side by side. They don't touch each other except in solveChainCollision, so their order is free.
void uCnsTinyChain::gatherBundles() {
  mBundles.clear();
  for (uint32_t g = 0; g < getGroupNum(); ++g) {
    cChainGroup& group = *getChainGroup(g);
    if (!group.isReady()) continue;
    const auto joins = [&](cChainBundle& bundle) { return bundle.add(group); };
    if (std::none_of(mBundles.begin(), mBundles.end(), joins)) mBundles.emplace_back(group);
  }
}

// One sub-step.
void uCnsTinyChain::solve() {
  if (attr(ATTR_SCROLL_TRANS) && mCalcCounter == 1) forEachGroup(&cChainGroup::followTransParent);
  for (cChainBundle& bundle : mBundles) bundle.accumulateForce();
  if (attr(ATTR_SOLVER_MVAR)) return solveInTurns();

  for (cChainBundle& bundle : mBundles) {
    for (int n = attr(ATTR_STRETCH_DISABLE) ? 0 : mSolveStrNum; n > 0; --n) bundle.solveStretch();
    for (int n = bundle.isAngleLimited() ? mSolveAngNum : 0; n > 0; --n) bundle.solveAngleLimit();
  }
  if (attr(ATTR_COLLISION_DISABLE)) return;
  solveCollision(mSolveSelColNum, cChainGroup::ATTR_COLLISION_SELF, &cChainGroup::solveSelfCollision);
  for (cChainBundle& bundle : mBundles) {
    for (int n = 0; n < mSolveMdlColNum; ++n) bundle.solveModelCollision();
  }
  solveCollision(mSolveScrColNum, cChainGroup::ATTR_COLLISION_SCROLL, &cChainGroup::solveScrollCollision);
  solveChainCollision();
}

// Every pass as often as its number says, spread over the runs of the most frequent one.
void uCnsTinyChain::solveInTurns() {
  planTurns();
  float str = 0, ang = 0, sel = 0, obj = 0, scr = 0, chn = 0;
  for (uint32_t n = 0; n < mSolveMaxNum; ++n) {
    if (takeTurn(str, mCostStr)) {
      for (cChainBundle& bundle : mBundles) bundle.solveStretch();
    }
    if (takeTurn(ang, mCostAng)) {
      for (cChainBundle& bundle : mBundles) {
        if (bundle.isAngleLimited()) bundle.solveAngleLimit();
      }
    }
    if (attr(ATTR_COLLISION_DISABLE)) continue;
    if (takeTurn(sel, mCostSel)) {
      solveCollision(1, cChainGroup::ATTR_COLLISION_SELF, &cChainGroup::solveSelfCollision);
    }
    if (mpModelColRes && takeTurn(obj, mCostObj)) {
      for (cChainBundle& bundle : mBundles) bundle.solveModelCollision();
    }
    if (takeTurn(scr, mCostScr)) {
      solveCollision(1, cChainGroup::ATTR_COLLISION_SCROLL, &cChainGroup::solveScrollCollision);
    }
    if (takeTurn(chn, mCostChn)) solveChainCollision();
  }
}

void uCnsTinyChain::solveCollision(int num, uint32_t kind, void (cChainGroup::*pass)()) {
  for (uint32_t g = 0; g < getGroupNum(); ++g) {
    cChainGroup& group = *getChainGroup(g);
    for (int n = group.isReady() && group.attr(kind) ? num : 0; n > 0; --n) (group.*pass)();
  }
}

void uCnsTinyChain::forEachGroup(void (cChainGroup::*pass)()) {
  for (uint32_t g = 0; g < getGroupNum(); ++g) (getChainGroup(g)->*pass)();
}

void uCnsTinyChain::solveChainCollision() {
  const auto collides = [](const cChainGroup& group) {
    return group.isReady() && group.attr(cChainGroup::ATTR_COLLISION_CHAIN);
  };
  for (int n = 0; n < mSolveChnColNum; ++n) {
    for (uint32_t a = 0; a < getGroupNum(); ++a) {
      if (!collides(*getChainGroup(a))) continue;
      for (uint32_t b = a + 1; b < getGroupNum(); ++b) {
        if (collides(*getChainGroup(b))) getChainGroup(a)->solveChainCollision(*getChainGroup(b));
      }
    }
  }
}

void uCnsTinyChain::planTurns() {
  mSolveMaxNum =
      std::max({mSolveStrNum, mSolveAngNum, mSolveMdlColNum, mSolveSelColNum, mSolveScrColNum, mSolveChnColNum});
  mCostStr = turnInterval(mSolveStrNum);
  mCostAng = turnInterval(mSolveAngNum);
  mCostObj = turnInterval(mSolveMdlColNum);
  mCostSel = turnInterval(mSolveSelColNum);
  mCostScr = turnInterval(mSolveScrColNum);
  mCostChn = turnInterval(mSolveChnColNum);
}

float uCnsTinyChain::turnInterval(uint8_t solveNum) const {
  return solveNum == 0 ? 0 : 1.0f / (static_cast<float>(solveNum) / static_cast<float>(mSolveMaxNum));
}

bool uCnsTinyChain::takeTurn(float& store, float cost) {
  if (cost == 0) return false;
  store += 1;
  if (cost > store) return false;
  store -= cost;
  return true;
}

void uCnsTinyChain::warp(const QnMatrixEx& before, const QnMatrixEx& after) {
  const QnMatrixEx way = before.inverseFast() * after;
  for (uint32_t g = 0; g < getGroupNum(); ++g) getChainGroup(g)->warp(before, way, after);
}

}  // namespace Quarn
