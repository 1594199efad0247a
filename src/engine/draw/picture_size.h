#pragma once
#include <optional>
#include <string_view>
#include <utility>

namespace velden {

// Width and height of a PNG or JPEG, from its first bytes. Nothing for what Picture::Decode refuses because of them.
std::optional<std::pair<int, int>> SizeOfPicture(std::string_view bytes);

// Called where the pixels are read: warns if that holds up a frame, since workers should do it. Roads fail then. Other
// tests and tools read the content as it lies, and wait for it.
inline constexpr std::string_view DecodingInFrameWarning = "a frame had to decode a picture of";
inline bool warnsOfDecodingInFrames = false;
void WarnIfDecodingInFrame(int width, int height);

}  // namespace velden
