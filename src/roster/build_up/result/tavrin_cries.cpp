#include "roster/build_up/result/tavrin_cries.h"

#include <charconv>

#include "master/tavrins/tavrins.h"
#include "sound/players/audio_request.h"

namespace velden {

void TavrinCries::Play(AudioRequest& player, const String& tavrinCategoryId) {
  String resourceId = MasterTavrinCategory::Instance().Get(tavrinCategoryId)->ResourceId;
  std::string_view digits = resourceId.view();
  std::int32_t cry = 0;
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), cry);
  if (error == std::errc() && end == digits.data() + digits.size()) player.Request(cry);
}

}  // namespace velden
