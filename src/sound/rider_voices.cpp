#include "sound/rider_voices.h"

#include "storage/assets/model_names.h"

namespace velden {

String RiderVoiceId(const String& resourceId) {
  String person = ModelNames::PersonIn(resourceId);
  return resourceId == person + "_001" ? person : resourceId;
}

String RiderCallPath(const String& resourceId) {
  return Format("Sound/voice/pl/vo{0}/snd_plvo{0}_srqr", RiderVoiceId(resourceId));
}

String RiderSpeechPath(const String& resourceId, bool isFolder) {
  String id = RiderVoiceId(resourceId), folder = Format("Sound/voice/pl_str/vo{0}", id);
  return isFolder ? folder : Format("{0}/snd_plvo{1}_str_stqr", folder, id);
}

}  // namespace velden
