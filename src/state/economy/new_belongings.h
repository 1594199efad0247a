// What the player has received since this was made, worked out from his belongings. So he still sees what came with an
// answer that was lost:
//
//   NewBelongings news;
//   if (!co_await SendChange({draw}, refresh)) co_await ShowReceived(news.SinceThen());  // nothing after a refusal
//
// It also tells whether part of a reward went to the present box for lack of room, where the answer doesn't say so.
#pragma once
#include <map>

#include "state/economy/rewards.h"

namespace velden {

class NewBelongings {
 public:
  NewBelongings();
  void NotePaid(EnumItemType type, const String& id, std::uint32_t amount);  // if it may come back as a reward
  Rewards SinceThen() const;
  bool HaveOverflowed(const Rewards& given) const;  // the rest is in the present box

 private:
  using Amounts = std::map<std::pair<EnumItemType, String>, std::uint32_t>;
  static Amounts HeldAmounts();

  Amounts _before;
  std::uint32_t _presentsBefore;
};

}  // namespace velden
