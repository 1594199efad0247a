#pragma once
#include <optional>
#include <string_view>
#include <utility>

namespace velden {

// Width and height of a PNG or JPEG, from its first bytes. Nothing if these already make Picture::Decode refuse it.
std::optional<std::pair<int, int>> SizeOfPicture(std::string_view bytes);

// Called before pixels are decoded: warns if that happens on the main thread during a frame, since workers should do
// it. The game and the roads switch this warning on, and a road that meets it fails. Tools and other tests may decode
// anywhere.
inline constexpr std::string_view DecodingInFrameWarning = "a frame had to decode a picture of";
inline bool warnsOfDecodingInFrames = false;
void WarnIfDecodingInFrame(int width, int height);

}  // namespace velden
