#include "basics/window.h"

#include "basics/utility.h"

namespace velden {

bool Window::IsOpen() const { return Contains(Utility::GetServerTimeNow()); }

}  // namespace velden
