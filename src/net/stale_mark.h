// Marks that what the client shows is old: something was done, but the answer with its consequences hasn't come.
// Whoever passes next asks for them, and only the answer to that clears the mark.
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
  // The same call. Its answer knows nothing of what is marked from here on.
  Ref<AnyCall> ClearedBy(const Ref<AnyCall>& call) const;

 private:
  struct Counts;
  Ref<Counts> _counts;
};

}  // namespace velden
