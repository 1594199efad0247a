// The rest between two frames.
#pragma once

namespace velden {

// For whoever runs the frames, in place of sleeping: requests go on meanwhile. True, and at once, when something has
// come for the next frame; else false, up to a millisecond early.
bool WaitForArrivals(double seconds);

void RestBetweenFrames(double seconds);  // all of them, whatever comes; else the same

void AnnounceArrival();  // from any thread: something was posted to the world

}  // namespace velden
