// The battle that can be resumed after the app has ended.
#pragma once
#include "frame/scenes/singleton.h"

namespace velden {

class BattleInterruptionManager : public SingletonSceneComponent<BattleInterruptionManager> {};

}  // namespace velden
