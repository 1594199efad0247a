#include "engine/draw/picture.h"

#include <algorithm>
#include <cstring>
#include <memory>

#include "engine/draw/picture_size.h"
#include "engine/objects/log.h"
#include "engine/objects/world.h"

#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wunused-function"
#define STB_IMAGE_STATIC
#define STB_IMAGE_IMPLEMENTATION
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
#include <stb/stb_image.h>
#define STB_IMAGE_WRITE_STATIC
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STBI_WRITE_NO_STDIO
#include <stb/stb_image_write.h>
#pragma clang diagnostic pop

namespace velden {
namespace {

constexpr int LongestSide = 8192;
constexpr std::int64_t MostPixelsAllowed = 4096 * 4096;  // a file of a few hundred bytes can claim to have far more

void AppendPng(void* context, void* data, int size) {
  auto* bytes = static_cast<const std::uint8_t*>(data);
  auto& png = *static_cast<std::vector<std::uint8_t>*>(context);
  png.insert(png.end(), bytes, bytes + size);
}

// The decoder's tables have room for 256 codes, but it writes as many as the file claims: such files are refused.
const char* FaultOfJpeg(std::span<const std::uint8_t> jpeg) {  // null: there is none, or it isn't a JPEG
  constexpr std::uint8_t Tables = 0xC4, FirstRestart = 0xD0, End = 0xD9;
  constexpr std::size_t Signature = 2, Lengths = 16, MostCodes = 256;
  if (jpeg.empty() || jpeg[0] != 0xFF) return nullptr;
  for (std::size_t at = Signature; at + 4 <= jpeg.size();) {
    std::uint8_t marker = jpeg[at + 1];
    if (jpeg[at] != 0xFF || marker == 0xFF) {
      ++at;
      continue;
    }
    at += 2;
    if (marker == End) break;
    if (marker == 0 || (marker >= FirstRestart && marker < End)) continue;  // part of the picture's data
    std::size_t end = at + (jpeg[at] << 8 | jpeg[at + 1]);
    if (marker != Tables) at = end;
    for (at += marker == Tables ? 2 : 0; at < end;) {
      std::size_t codes = 0;
      for (std::size_t i = at + 1; i <= at + Lengths && i < jpeg.size(); ++i) codes += jpeg[i];
      if (codes > MostCodes) return "too many codes in a table";
      at += 1 + Lengths + codes;
    }
  }
  return nullptr;
}

// If the first data chunk is empty, the decoder would write to a missing buffer. It would also allocate whatever size a
// chunk claims. So such files are refused.
const char* FaultOfPng(std::span<const std::uint8_t> png) {  // null: none
  constexpr std::size_t Signature = 8, LengthAndType = 8, Checksum = 4;
  constexpr std::string_view Data = "IDAT";
  bool isFirst = true;
  for (std::size_t at = Signature; at + LengthAndType <= png.size();) {
    std::size_t length = 0;
    for (int i = 0; i < 4; ++i) length = length << 8 | png[at + i];
    if (std::equal(Data.begin(), Data.end(), png.begin() + at + 4)) {
      if (isFirst && length == 0) return "an empty first data chunk";
      if (length > png.size() - at - LengthAndType) return "a data chunk longer than the file";
      isFirst = false;
    }
    at += LengthAndType + length + Checksum;
  }
  return nullptr;
}

bool IsAllowed(int width, int height) {
  return width > 0 && height > 0 && width <= LongestSide && height <= LongestSide &&
         std::int64_t(width) * height <= MostPixelsAllowed;
}

}  // namespace

std::optional<std::pair<int, int>> SizeOfPicture(std::string_view bytes) {
  int width = 0, height = 0, channels = 0;
  auto* first = reinterpret_cast<const stbi_uc*>(bytes.data());
  if (bytes.size() > std::size_t(INT32_MAX) || FaultOfJpeg({first, bytes.size()}) ||
      !stbi_info_from_memory(first, int(bytes.size()), &width, &height, &channels) || !IsAllowed(width, height))
    return std::nullopt;
  return std::pair(width, height);
}

void WarnIfDecodingInFrame(int width, int height) {
  constexpr int MostPixels = 128 * 128;  // they take a third of a millisecond
  if (!warnsOfDecodingInFrames || width * height <= MostPixels || !World::Exists()) return;
  World& world = World::Current();
  if (world.IsMainThread() && world.frame > 1)
    Log::Warning(Format("{0} {1} x {2} pixels", String(DecodingInFrameWarning), width, height));
}

std::optional<Picture> Picture::Decode(std::span<const std::uint8_t> bytes, std::string* reason) {
  auto fail = [&](std::string why) {
    if (reason) *reason = std::move(why);
    return std::nullopt;
  };
  if (bytes.size() > std::size_t(INT32_MAX)) return fail("larger than 2 GB");
  if (const char* fault = FaultOfJpeg(bytes)) return fail(fault);
  int size = int(bytes.size()), width = 0, height = 0, channels = 0;
  if (!stbi_info_from_memory(bytes.data(), size, &width, &height, &channels)) {
    return fail(std::string("neither PNG nor JPEG: ") + stbi_failure_reason());
  }
  bool isPng = bytes[0] == 0x89;  // a JPEG begins with 0xFF
  if (const char* fault = isPng ? FaultOfPng(bytes) : nullptr) return fail(fault);
  if (!IsAllowed(width, height)) {
    return fail("a size of " + std::to_string(width) + " x " + std::to_string(height) + " pixels");
  }
  WarnIfDecodingInFrame(width, height);
  Picture picture;
  picture.width = width;
  picture.height = height;
  if (!keepsPixels) return picture;
  std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> pixels(
      stbi_load_from_memory(bytes.data(), size, &width, &height, &channels, 4), stbi_image_free);
  if (!pixels) return fail(stbi_failure_reason());
  picture.pixels.assign(pixels.get(), pixels.get() + std::size_t(width) * height * 4);
  return picture;
}

std::optional<Picture> Picture::Decode(std::string_view bytes, std::string* reason) {
  return Decode(std::span(reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()), reason);
}

Picture Picture::Placeholder() {
  Picture picture(16, 16);
  for (int y = 0; y < picture.height; ++y) {
    for (int x = 0; x < picture.width; ++x) {
      bool isDark = (x / 4 + y / 4) % 2;
      std::uint8_t color[] = {255, std::uint8_t(isDark ? 0 : 255), 255, 255};
      std::copy_n(color, 4, picture.At(x, y));
    }
  }
  return picture;
}

void Picture::CopyRowPremultiplied(int y, std::uint8_t* to) const {
  // Handles two channels at once, each in one half of the number, so that the compiler can process many pixels in
  // parallel.
  constexpr std::uint32_t Halves = 0x00ff00ff, Rounding = 0x00800080, AlphaItself = 0x00ff0000;
  auto timesAlpha = [](std::uint32_t channels, std::uint32_t alpha) {
    std::uint32_t product = (channels & Halves) * alpha + Rounding;
    return (product + (product >> 8 & Halves)) >> 8 & Halves;  // divided by 255
  };
  const std::uint8_t* from = At(0, y);
  for (int x = 0, count = width; x < count; ++x) {
    std::uint32_t pixel;
    std::memcpy(&pixel, from + 4 * x, 4);
    std::uint32_t alpha = pixel >> 24;
    pixel = timesAlpha(pixel, alpha) | timesAlpha(pixel >> 8 | AlphaItself, alpha) << 8;
    std::memcpy(to + 4 * x, &pixel, 4);
  }
}

std::vector<std::uint8_t> Picture::EncodePng() const {
  std::vector<std::uint8_t> png;
  if (width > 0 && height > 0) stbi_write_png_to_func(AppendPng, &png, width, height, 4, pixels.data(), width * 4);
  return png;
}

}  // namespace velden
