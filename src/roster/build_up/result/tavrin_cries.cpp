#include "roster/build_up/result/tavrin_cries.h"

#include "master/tavrins/tavrins.h"
#include "sound/players/sound_player.h"

namespace velden {

void TavrinCries::Play(SoundPlayer& player, const String& speciesId) {
  std::int32_t cry = 0;
  if (TryParse(MasterTavrinCategory::Instance().Get(speciesId)->ResourceId.view(), cry)) player.Request(cry);
}

}  // namespace velden
