#include "net/old_note.h"

#include "net/any_call.h"

namespace velden {

struct OldNote::Counts {
  std::uint64_t written = 0, told = 0;
};

OldNote::OldNote() : _counts(New<Counts>()) {}

void OldNote::Write() { ++_counts->written; }
OldNote::operator bool() const { return _counts->written != _counts->told; }

Ref<AnyCall> OldNote::ClearedBy(const Ref<AnyCall>& call) const {
  return WithNews(call,
                  [counts = _counts, written = _counts->written] { counts->told = std::max(counts->told, written); });
}

}  // namespace velden
