// The tab of one term of limited missions, with its badge.
#pragma once
#include "frame/kit/count_badge.h"

namespace velden {

class TermTab : public Component {
 public:
  void SetBadge(bool isNew, std::uint32_t count) const { _countBadge->Set(isNew, count); }

 private:
  Part<CountBadge> _countBadge{this, "_countBadge"};
};

}  // namespace velden
