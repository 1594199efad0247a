// Marks that the client shows outdated data: something was done, but the answer with its consequences hasn't come.
// Whoever checks the mark next asks for the data again, and only that answer clears the mark.
//
//   state.rewardsAreMissing.Mark();
//   if (state.rewardsAreMissing) calls.Add(state.rewardsAreMissing.ClearedBy(resources));
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct AnyCall;

class StaleMark {
 public:
  StaleMark();
  StaleMark(StaleMark&&) = default;
  StaleMark& operator=(StaleMark&&) = default;

  void Mark();
  explicit operator bool() const;  // it is marked
  // Returns the same call. Its answer doesn't clear marks made after this.
  Ref<AnyCall> ClearedBy(const Ref<AnyCall>& call) const;

 private:
  struct Counts;
  Ref<Counts> _counts;
};

}  // namespace velden
