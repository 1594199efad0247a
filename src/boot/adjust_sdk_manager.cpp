#include "boot/adjust_sdk_manager.h"

#include "engine/platform/platform.h"

namespace velden {

void AdjustSDKManager::SendAdjustEvent_ConsumePaidOrb(std::uint32_t amount) {
  const String& token = _consumePaidOrbToken;
  if (!amount || token.IsNullOrEmpty()) return;
  Platform::Current().attribution.Track({.token = token, .parameters = {{"use_orb_paid", ToText(amount)}}});
}

}  // namespace velden
