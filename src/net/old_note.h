// A note that what the client shows is old: something was done whose news haven't come. Whoever passes next asks for
// them, and only the answer to that clears the note.
//
//   state.rewardsAreMissing.Write();
//   if (state.rewardsAreMissing) calls.Add(state.rewardsAreMissing.ClearedBy(resources));
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct AnyCall;

class OldNote {
 public:
  OldNote();
  OldNote(OldNote&&) = default;
  OldNote& operator=(OldNote&&) = default;

  void Write();
  explicit operator bool() const;  // it is written, and nobody has told the news since
  // The same call. Its answer knows nothing of what is written from here on.
  Ref<AnyCall> ClearedBy(const Ref<AnyCall>& call) const;

 private:
  struct Counts;
  Ref<Counts> _counts;
};

}  // namespace velden
