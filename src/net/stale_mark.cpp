#include "net/stale_mark.h"

#include "net/any_call.h"

namespace velden {

struct StaleMark::Counts {
  std::uint64_t marked = 0, told = 0;
};

StaleMark::StaleMark() : _counts(New<Counts>()) {}

void StaleMark::Mark() { ++_counts->marked; }
StaleMark::operator bool() const { return _counts->marked != _counts->told; }

Ref<AnyCall> StaleMark::ClearedBy(const Ref<AnyCall>& call) const {
  return FollowedBy(call,
                    [counts = _counts, marked = _counts->marked] { counts->told = std::max(counts->told, marked); });
}

}  // namespace velden
