// How a tag that was picked reaches a screen that keeps its own tags, as the observation teams' does.
#pragma once
#include "engine/objects/component.h"

namespace velden {

struct RiderInfo;
struct TavrinInfo;

// The set's number, the tag's order, its rider and tavrin (both null: it shall be emptied), the picker, and what the
// receiver calls when it is done.
using TagSelectedCallback =
    Action<std::uint32_t, std::uint32_t, const Ref<RiderInfo>&, const Ref<TavrinInfo>&, Ptr<Component>, Action<>>;

}  // namespace velden
