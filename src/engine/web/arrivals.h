// Waits between two frames while HTTP requests go on.
#pragma once

namespace velden {

// For the loop that runs the frames, instead of sleeping. Returns true as soon as something has arrived for the next
// frame. Otherwise returns false after this time, up to a millisecond early.
bool WaitForArrivals(double seconds);

void RestBetweenFrames(double seconds);  // the same, but always for the whole time

void DoubtConnections();  // call it after the machine has slept: servers may have hung up unnoticed
void AnnounceArrival();   // from any thread: something was posted to the world

}  // namespace velden
