// What rules give of their own, beside the rows of the tables. A rule takes it from here, so that goods_test.cpp knows
// everything that can be had.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

Items StartingItems();
Items GiftForTrustLesson();
// The guide points at the highest level that can be paid. The tavrin's lesson comes next: this pays it up to the level
// that teaches its first trait, while the levels below hardly change it.
Items GiftForLevelLesson();
Items GiftForQuickWin();  // over a group's guardian dragon

struct DrawGift {  // beside a gacha's riders: one of each frame's
  const char* paramId;
  std::uint32_t frame;
  Item item;
  std::uint32_t percent;
};
std::vector<DrawGift> DrawGifts();

Items AllGiftsOfRules();  // these, and what the disasters' certificates earn

}  // namespace velden::sandbox
