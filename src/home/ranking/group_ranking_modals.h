// The start of a period of the group ranking, and the result of the last one.
// TODO: both modals, and their templates PowerGroupRankStartModal and PowerGroupRankEndModal in UI/CommonMenu/Prefab.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class PowerGroupRankingStartModalController : public VeldenModalBaseController {
 public:
  void Open(Action<> /*modalCloseCallback*/, bool /*isGradeUp*/) { gameObject().Destroy(); }
};

class PowerGroupRankingEndModalController : public VeldenModalBaseController {
 public:
  void Open(Action<> /*modalCloseCallback*/) { gameObject().Destroy(); }
};

}  // namespace velden
