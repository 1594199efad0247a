#include "cloth/chain/unit.h"

namespace Quarn {

void cUnit::move() {
  switch (mBeFlag) {
    case BEFLAG_PRE_MOVE:
      mBeFlag = BEFLAG_MOVE;
      setup();
      break;
    case BEFLAG_PRE_DELETE:
      mBeFlag = BEFLAG_DELETE;
      break;
    case BEFLAG_DELETE:
      mBeFlag = BEFLAG_DISABLE;
      break;
    default:
      break;
  }
}

}  // namespace Quarn
