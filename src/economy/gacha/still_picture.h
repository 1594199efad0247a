// A still picture of the screen on which a draw was made. It covers the scene "GachaPerformance" while that loads.
#pragma once

namespace velden {

class Canvas;

void KeepStillPicture(Canvas& screen);  // with the stage behind it
void DropStillPicture();                // and its texture; this also happens when the presentation's scene ends

}  // namespace velden
