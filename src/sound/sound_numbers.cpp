#include "sound/sound_numbers.h"

#include <cstdio>

namespace velden::SoundNumbers {

std::int32_t SndPlvoGachaStr::Find(std::string_view name) {
  static constexpr std::int32_t Voiced[] = {
      101,  102,  104,  105,  201,  203,  204,  301,  401,  402,  501,  502,  503,  601,  701,  801,  802,  901,  902,
      1001, 1101, 1201, 1202, 1203, 1301, 1401, 1402, 1501, 1502, 1601, 1602, 1701, 1702, 1801, 1802, 1901, 1902, 2001,
      2002, 2003, 2101, 2201, 2202, 2203, 2301, 2302, 2401, 2501, 2502, 2601, 2602, 2603, 2604, 2701, 2801, 2901, 3001,
      3002, 3101, 3201, 3203, 3301, 3302, 3401, 3501, 3601, 3701, 3801, 3901, 3902, 4101, 4201, 5001, 5101};
  for (std::int32_t number : Voiced) {
    char spelled[48];
    std::snprintf(spelled, sizeof spelled, "SND_PLVO_GACHA_PL%03d_%03d", number / 100, number % 100);
    if (name == spelled) return number;
  }
  return name == "SND_PLVO_GACHA_STOP" ? SND_PLVO_GACHA_STOP : -1;
}

}  // namespace velden::SoundNumbers
