#include "net/missing_news.h"

#include "net/any_call.h"

namespace velden {

struct MissingNews::Counts {
  std::uint64_t marked = 0, told = 0;
};

MissingNews::MissingNews() : _counts(New<Counts>()) {}

void MissingNews::Mark() { ++_counts->marked; }
MissingNews::operator bool() const { return _counts->marked != _counts->told; }

Ref<AnyCall> MissingNews::ClearedBy(const Ref<AnyCall>& call) const {
  return CallThen(call,
                  [counts = _counts, marked = _counts->marked] { counts->told = std::max(counts->told, marked); });
}

}  // namespace velden
