// For tests that must play the same in every run.
#pragma once

namespace velden {

// Call it before the world's first work. Each result then arrives in the frame after its start, in the order of the
// starts: the frame waits for it.
void KeepWorkersInStep();

}  // namespace velden
