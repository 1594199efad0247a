#include "frame/helpers/window.h"

#include "frame/helpers/utility.h"

namespace velden {

bool Window::IsOpen() const { return Contains(Utility::GetServerTimeNow()); }

}  // namespace velden
