#include "cloth/chain/runnable.h"

namespace cloth {

void Runnable::Update() {
  switch (_runState) {
    case STARTING:
      _runState = RUNNING;
      Setup();
      break;
    case ENDING:
      _runState = ENDED;
      break;
    case ENDED:
      _runState = DISABLED;
      break;
    default:
      break;
  }
}

}  // namespace cloth
