// A still picture of the screen on which a draw was made. It covers the scene "GachaPerformance" while that loads.
#pragma once

namespace velden {

class Canvas;

void KeepStillPicture(Canvas& screen);  // with the stage behind it
void DropStillPicture();                // with its texture; the end of the presentation's scene does that too

}  // namespace velden
