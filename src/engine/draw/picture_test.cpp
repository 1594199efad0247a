#include "engine/draw/picture.h"

#include <gtest/gtest.h>

#include <array>
#include <cmath>
#include <random>

#include "engine/draw/picture_size.h"

namespace velden {
namespace {

Picture Gradient(int width, int height) {
  Picture picture(width, height);
  for (std::size_t i = 0; i < picture.pixels.size(); ++i) picture.pixels[i] = std::uint8_t(i * 7 + i / 31);
  return picture;
}

TEST(Picture, ReadsWhatItWrote) {
  Picture picture = Gradient(23, 17);
  auto again = Picture::Decode(picture.EncodePng());
  ASSERT_TRUE(again);
  EXPECT_EQ(again->width, 23);
  EXPECT_EQ(again->height, 17);
  EXPECT_EQ(again->pixels, picture.pixels);
}

TEST(Picture, MultipliesColorsByTheirAlpha) {
  Picture picture(256, 256);  // every color value with every alpha
  std::vector<std::uint8_t> row(256 * 4), expected(256 * 4);
  for (int alpha = 0; alpha < 256; ++alpha) {
    for (int x = 0; x < 256; ++x) {
      std::array channels{x, 255 - x, x / 2, 255};
      for (int i = 0; i < 4; ++i) {
        picture.At(x, alpha)[i] = std::uint8_t(i < 3 ? channels[i] : alpha);
        expected[4 * x + i] = std::uint8_t(std::lround(channels[i] * alpha / 255.0));
      }
    }
    picture.CopyRowPremultiplied(alpha, row.data());
    ASSERT_EQ(row, expected) << alpha;
  }
}

TEST(Picture, RefusesBrokenBytesAndSaysWhy) {
  auto png = Gradient(40, 40).EncodePng();
  auto tooWide = png;
  tooWide[16] = 0x7F;    // the width's highest byte
  auto emptyData = png;  // an empty chunk before the one with the pixels
  constexpr std::uint8_t Chunk[] = {0, 0, 0, 0, 'I', 'D', 'A', 'T', 0x35, 0xAF, 0x06, 0x1E};
  auto pixels = std::search(emptyData.begin(), emptyData.end(), Chunk + 4, Chunk + 8) - 4;
  auto endless = png;  // a chunk of nearly 2 GB, which the decoder would ask for
  endless[static_cast<std::size_t>(pixels - emptyData.begin())] = 0x7F;
  emptyData.insert(pixels, std::begin(Chunk), std::end(Chunk));
  for (auto bytes :
       {std::vector<std::uint8_t>{}, {1, 2, 3}, std::vector(png.begin(), png.begin() + 60), tooWide, emptyData}) {
    std::string reason;
    EXPECT_FALSE(Picture::Decode(bytes, &reason));
    EXPECT_NE(reason, "");
  }
  std::string reason;
  EXPECT_FALSE(Picture::Decode(endless, &reason));
  EXPECT_EQ(reason, "a data chunk longer than the file");

  std::vector<std::uint8_t> jpeg{0xFF, 0xD8, 0xFF, 0xC4, 0x01, 0x14, 0, 0xFF, 2};  // 257 codes
  jpeg.resize(300);
  EXPECT_FALSE(SizeOfPicture({reinterpret_cast<const char*>(jpeg.data()), jpeg.size()}));
  EXPECT_FALSE(Picture::Decode(jpeg, &reason));
  EXPECT_EQ(reason, "too many codes in a table");
}

TEST(Picture, SurvivesAnyChangedByte) {
  auto png = Gradient(40, 40).EncodePng();
  std::mt19937 random(1);
  for (int i = 0; i < 3000; ++i) {
    auto broken = png;
    for (int changes = 1 + i % 4; changes > 0; --changes) broken[random() % broken.size()] = std::uint8_t(random());
    if (i % 3 == 0) broken.resize(random() % broken.size());
    if (auto picture = Picture::Decode(broken)) {
      EXPECT_EQ(picture->pixels.size(), std::size_t(picture->width) * picture->height * 4);
    }
  }
}

}  // namespace
}  // namespace velden
