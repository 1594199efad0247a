#include "launch/identifier_manager.h"

#include "engine/platform/platform.h"

namespace velden {

VELDEN_COMPONENT(IdentifierManager)

void IdentifierManager::Init() { AndroidID = Platform::Current().device.id; }

}  // namespace velden
