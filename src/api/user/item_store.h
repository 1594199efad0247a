// The player's items, as an answer brings them, go into the game-wide state.
#pragma once

namespace velden {

struct CommonResourceItems;

void ReplaceItems(const CommonResourceItems& items);      // all there are
void ReplaceSomeItems(const CommonResourceItems& items);  // of the types that come with any

}  // namespace velden
