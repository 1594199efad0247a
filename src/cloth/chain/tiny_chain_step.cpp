#include <algorithm>

#include "cloth/chain/chain_bundle.h"
#include "cloth/chain/chain_group.h"
#include "cloth/chain/tiny_chain.h"

namespace Quarn {

void uCnsTinyChain::move() {
  if (attr(ATTR_CHAIN_DISABLE)) return;
  uCnsGroup::move();
  if (mpModelCol && !mpModelCol->isEnabled()) mpModelCol = nullptr;
  if (mpCarrier && !mpCarrier->isEnabled()) mpCarrier = nullptr;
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
  mTimeToStep += QnMath::min(timeScaleSq != 0 ? mFrameDeltaTime / timeScaleSq : mFrameDeltaTime, DeltaTimeMax);
  float threshold = attr(ATTR_SOLVE_ALLFRAME) ? DeltaTimeMin : mStepTime;
  if (mSubStepsAtOnce != 0) {
    mTimeToStep = mStepTime;
    threshold = 0;
  }
  const bool isDue = mTimeToStep > threshold;
  if (!isDue && attr(ATTR_TRANS_INTER_DISABLE)) return;
  if (!isDue) return forEachGroup(&cChainGroup::calcOffset);

  if (mHasJumped) warp(mPrevModelNullMat, pmod.getWorldNullMatrix());
  mHasJumped = false;
  forEachGroup(&cChainGroup::prepareNodes);
  if (mpCarrier) mCarrierMat = mpCarrier->getWorldNullMatrix();
  gatherBundles();
  placeColliders();
  for (mCalcCounter = 0; mTimeToStep > threshold;) {
    ++mCalcCounter;
    mSubStepTime = std::min(mTimeToStep, mStepTime);
    if (attr(ATTR_ENABLE_TIMESCALE)) mSubStepTime *= mTimeScale;
    if (!(mSubStepTime > 0)) {  // a resource without a step time would never get to the end
      mTimeToStep = 0;
      break;
    }
    solve();
    mSubStepTimeOld = mSubStepTime;
    if (mSubStepsAtOnce != 0) {
      if (--mSubStepsAtOnce == 0) mTimeToStep = 0;
    } else {
      threshold = mStepTime;
      mTimeToStep = std::max(mTimeToStep - mSubStepTime, 0.0f);
    }
  }
  for (cChainBundle& bundle : mBundles) bundle.turnNodes();
  mCarrierMatOld = mCarrierMat;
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
  if (attr(ATTR_RIDE_MOVEMENT) && mCalcCounter == 1) forEachGroup(&cChainGroup::followCarrier);
  for (cChainBundle& bundle : mBundles) bundle.accumulateForce();
  if (attr(ATTR_PASSES_IN_TURNS)) return solveInTurns();

  for (cChainBundle& bundle : mBundles) {
    for (int n = attr(ATTR_STRETCH_DISABLE) ? 0 : mStretchRuns; n > 0; --n) bundle.solveStretch();
    for (int n = bundle.isAngleLimited() ? mAngleRuns : 0; n > 0; --n) bundle.solveAngleLimit();
  }
  if (attr(ATTR_COLLISION_DISABLE)) return;
  solveCollision(mSelfRuns, cChainGroup::ATTR_COLLISION_SELF, &cChainGroup::solveSelfCollision);
  for (cChainBundle& bundle : mBundles) {
    for (int n = 0; n < mModelRuns; ++n) bundle.solveModelCollision();
  }
  solveCollision(mGroundRuns, cChainGroup::ATTR_COLLISION_GROUND, &cChainGroup::solveGroundCollision);
  for (int n = 0; n < mChainRuns; ++n) solveChainCollision();
}

// Every pass as often as its number says, spread over the runs of the most frequent one.
void uCnsTinyChain::solveInTurns() {
  planTurns();
  float stretchTurn = 0, angleTurn = 0, selfTurn = 0, modelTurn = 0, groundTurn = 0, chainTurn = 0;
  for (uint32_t n = 0; n < mSolveMaxNum; ++n) {
    if (takeTurn(stretchTurn, mStretchInterval)) {
      for (cChainBundle& bundle : mBundles) bundle.solveStretch();
    }
    if (takeTurn(angleTurn, mAngleInterval)) {
      for (cChainBundle& bundle : mBundles) {
        if (bundle.isAngleLimited()) bundle.solveAngleLimit();
      }
    }
    if (attr(ATTR_COLLISION_DISABLE)) continue;
    if (takeTurn(selfTurn, mSelfInterval)) {
      solveCollision(1, cChainGroup::ATTR_COLLISION_SELF, &cChainGroup::solveSelfCollision);
    }
    if (mpModelColRes && takeTurn(modelTurn, mModelInterval)) {
      for (cChainBundle& bundle : mBundles) bundle.solveModelCollision();
    }
    if (takeTurn(groundTurn, mGroundInterval)) {
      solveCollision(1, cChainGroup::ATTR_COLLISION_GROUND, &cChainGroup::solveGroundCollision);
    }
    if (takeTurn(chainTurn, mChainInterval)) solveChainCollision();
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
  for (uint32_t a = 0; a < getGroupNum(); ++a) {
    if (!collides(*getChainGroup(a))) continue;
    for (uint32_t b = a + 1; b < getGroupNum(); ++b) {
      if (collides(*getChainGroup(b))) getChainGroup(a)->solveChainCollision(*getChainGroup(b));
    }
  }
}

void uCnsTinyChain::planTurns() {
  mSolveMaxNum = std::max({mStretchRuns, mAngleRuns, mModelRuns, mSelfRuns, mGroundRuns, mChainRuns});
  mStretchInterval = turnInterval(mStretchRuns);
  mAngleInterval = turnInterval(mAngleRuns);
  mModelInterval = turnInterval(mModelRuns);
  mSelfInterval = turnInterval(mSelfRuns);
  mGroundInterval = turnInterval(mGroundRuns);
  mChainInterval = turnInterval(mChainRuns);
}

float uCnsTinyChain::turnInterval(uint8_t solveNum) const {
  return solveNum == 0 ? 0 : 1.0f / (static_cast<float>(solveNum) / static_cast<float>(mSolveMaxNum));
}

bool uCnsTinyChain::takeTurn(float& waited, float interval) {
  if (interval == 0) return false;
  waited += 1;
  if (interval > waited) return false;
  waited -= interval;
  return true;
}

void uCnsTinyChain::warp(const QnMatrixEx& before, const QnMatrixEx& after) {
  const QnMatrixEx way = before.inverseFast() * after;
  for (uint32_t g = 0; g < getGroupNum(); ++g) getChainGroup(g)->warp(before, way, after);
}

}  // namespace Quarn
