// Moves the hair and the cloth of all characters, once a frame.
#pragma once
#include "frame/singleton.h"

namespace velden {

class TinyChainBeginUpdater : public Component {};
class TinyChainEndUpdater : public Component {};
class TinyChainManager : public SingletonSceneComponent<TinyChainManager> {};

}  // namespace velden
