#include "cloth/chain/unit.h"

namespace Quarn {

void cUnit::move() {
  switch (mRunState) {
    case RUN_PRE_MOVE:
      mRunState = RUN_MOVE;
      setup();
      break;
    case RUN_PRE_DELETE:
      mRunState = RUN_DELETE;
      break;
    case RUN_DELETE:
      mRunState = RUN_DISABLE;
      break;
    default:
      break;
  }
}

}  // namespace Quarn
