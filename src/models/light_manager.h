// The lights of stages and timelines.
#pragma once
#include "frame/scenes/singleton.h"

namespace velden {

class LightManager : public SingletonSceneComponent<LightManager> {};

}  // namespace velden
