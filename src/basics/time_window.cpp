#include "basics/time_window.h"

#include "basics/utility.h"

namespace velden {

bool TimeWindow::IsOpen() const { return Contains(Utility::GetServerTimeNow()); }

}  // namespace velden
