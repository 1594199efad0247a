// What rules give of their own, beside the rows of the tables. A rule takes it from here, so that goods_test.cpp knows
// everything that can be had.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

Items StartingItems();
Items GiftForTrustLesson();
// For the tavrin's lesson, which comes next. Its guide points at the highest level that the player can pay: with this
// it is the one that teaches the tavrin its first trait.
Items GiftForLevelLesson();
Items GiftForQuickWin();  // over a group's guardian dragon

struct GachaBonus {  // comes with a gacha's riders: of each frame one is drawn
  const char* paramId;
  std::uint32_t frame;
  Item item;
  std::uint32_t percent;
};
std::vector<GachaBonus> GachaBonuses();

Items AllGiftsOfRules();  // these, and what the disasters' certificates earn

}  // namespace velden::sandbox
