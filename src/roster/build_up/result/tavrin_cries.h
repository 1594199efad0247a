// The cries of tavrins that have grown.
#pragma once
#include "engine/values/string.h"

namespace velden {

class AudioRequest;

struct TavrinCries {
  static constexpr auto Bank = "Sound/se/home/em_lvup_vo/em_lvup_vo_srqr";
  // On a player that has loaded the bank. A kind whose resource id is no number is silent.
  static void Play(AudioRequest& player, const String& tavrinCategoryId);
};

}  // namespace velden
