#include "roster/build_up/result/tavrin_cries.h"

#include "master/tavrins/tavrins.h"
#include "sound/players/audio_request.h"

namespace velden {

void TavrinCries::Play(AudioRequest& player, const String& speciesId) {
  std::int32_t cry = 0;
  if (TryParse(MasterTavrinCategory::Instance().Get(speciesId)->ResourceId.view(), cry)) player.Request(cry);
}

}  // namespace velden
