// Something was done whose news haven't come: what the client shows is old. Whoever passes next asks for them, and only
// the answer to that clears the mark.
//
//   state.rewardsAreMissing.Mark();
//   if (state.rewardsAreMissing) calls.Add(state.rewardsAreMissing.ClearedBy(resources));
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct AnyCall;

class MissingNews {
 public:
  MissingNews();
  MissingNews(MissingNews&&) = default;
  MissingNews& operator=(MissingNews&&) = default;

  void Mark();
  explicit operator bool() const;  // they are missing
  // The same call. Its answer knows nothing of what is marked from here on.
  Ref<AnyCall> ClearedBy(const Ref<AnyCall>& call) const;

 private:
  struct Counts;
  Ref<Counts> _counts;
};

}  // namespace velden
