// Gifts that come from the rules, not from the tables. They are all here, so that goods_test.cpp knows everything that
// a player can get.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

Items StartingItems();
Items GiftForTrustLesson();
// For the tavrin's lesson, which comes next. Its guide points at the highest level that the player can afford. With
// this gift, that is the level at which the tavrin learns its first trait.
Items GiftForLevelLesson();
Items GiftForQuickWin();  // over a group's guardian dragon

struct GachaBonus {  // comes with a gacha's riders: one is drawn for each frame
  const char* paramId;
  std::uint32_t frame;
  Item item;
  std::uint32_t percent;
};
std::vector<GachaBonus> GachaBonuses();

Items AllGiftsOfRules();  // all of the above, and what the disasters' certificates earn

}  // namespace velden::sandbox
