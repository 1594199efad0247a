#include "sound/rider_voices.h"

namespace velden {

String RiderVoiceId(const String& resId) {
  bool isFirstEdition = resId.view().size() >= 7 && resId.view().substr(4, 3) == "001";
  return isFirstEdition ? resId.Substring(0, 3) : resId;
}

String RiderCallPath(const String& resId) {
  return Format("Sound/voice/pl/vo{0}/snd_plvo{0}_srqr", RiderVoiceId(resId));
}

String RiderSpeechPath(const String& resId, bool isFolder) {
  String id = RiderVoiceId(resId), folder = Format("Sound/voice/pl_str/vo{0}", id);
  return isFolder ? folder : Format("{0}/snd_plvo{1}_str_stqr", folder, id);
}

}  // namespace velden
