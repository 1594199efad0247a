// Waiting between two frames, while HTTP requests go on.
#pragma once

namespace velden {

// For whoever runs the frames, in place of sleeping: requests go on meanwhile. True, and at once, when something has
// come for the next frame; else false, up to a millisecond early.
bool WaitForArrivals(double seconds);

void RestBetweenFrames(double seconds);  // the same, but always for the whole time

void DoubtConnections();  // the machine has slept: servers may have hung up unheard
void AnnounceArrival();   // from any thread: something was posted to the world

}  // namespace velden
