// The cries of tavrins that have grown.
#pragma once
#include "engine/values/string.h"

namespace velden {

class SoundPlayer;

struct TavrinCries {
  static constexpr auto Bank = "Sound/se/home/em_lvup_vo/em_lvup_vo_srqr";
  // `player` must have loaded the bank. A species whose resource id is no number has no cry.
  static void Play(SoundPlayer& player, const String& speciesId);
};

}  // namespace velden
