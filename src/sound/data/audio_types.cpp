#include "sound/data/audio_types.h"

#include "sound/audio_access.h"

namespace velden {

bool MatchesId(const AudioID& pattern, const AudioID& other) {
  auto agrees = [&](std::int32_t AudioID::* id) { return pattern.*id == -1 || pattern.*id == other.*id; };
  bool idsAgree = agrees(&AudioID::id01) && agrees(&AudioID::id02) && agrees(&AudioID::id03);
  switch (pattern.globalId) {
    case 0:
      return idsAgree && pattern.resourceId == other.resourceId && agrees(&AudioID::callerId);
    case 1:
      return idsAgree && other.globalId != 0;
    case 2:
      return idsAgree && other.globalId != 0 && agrees(&AudioID::callerId);
    case 3:
      return idsAgree && other.globalId == 3 && agrees(&AudioID::callerId);
    default:
      SoundLog::Info("globalIdが 0～3 以外の値です");
      return false;
  }
}

}  // namespace velden
