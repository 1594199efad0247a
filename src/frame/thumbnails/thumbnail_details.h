// The window that a thumbnail opens.
#pragma once

namespace velden {

void CloseThumbnailDetails();  // if it is open

}  // namespace velden
