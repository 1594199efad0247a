// For tests that must play the same in every run.
#pragma once

namespace velden {

// Before the world's first work: each result then arrives in the frame after its start, in the order of the starts.
// The frame waits for it.
void KeepWorkersInStep();

}  // namespace velden
