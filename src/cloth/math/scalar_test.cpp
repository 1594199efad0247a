#include "cloth/math/scalar.h"

#include <gtest/gtest.h>

#include <limits>

#include "cloth/math/half.h"

namespace cloth {
namespace {

constexpr float NotANumber = std::numeric_limits<float>::quiet_NaN();
constexpr float Infinity = std::numeric_limits<float>::infinity();

TEST(Math, ChoiceTakesTheSecondOfEqualOrUnorderedValues) {
  EXPECT_EQ(Math::Min(NotANumber, 1.0f), 1);
  EXPECT_TRUE(std::isnan(Math::Min(1.0f, NotANumber)));
  EXPECT_EQ(Math::Max(NotANumber, 1.0f), 1);
  EXPECT_TRUE(std::signbit(Math::Min(0.0f, -0.0f)));
  EXPECT_FALSE(std::signbit(Math::Max(-0.0f, 0.0f)));
  EXPECT_EQ(Math::ChooseBySign(-0.0f, 1, 2), 1);
  EXPECT_EQ(Math::ChooseBySign(NotANumber, 1, 2), 2);
}

TEST(Math, AngleFactorsAreThoseThatDataWasMadeWith) {
  EXPECT_EQ(Math::ToRadians(180), std::nextafter(Math::Pi, 4.0f));
  EXPECT_EQ(Math::ToDegrees(Math::Pi), 180);
}

TEST(Math, TableSineFollowsSineAroundTheCircle) {
  EXPECT_EQ(Math::SineFromTable(0), 0);
  EXPECT_EQ(Math::SineFromTable(Math::Pi / 2), 1);
  EXPECT_EQ(Math::SineFromTable(-Math::Pi / 2), -1);
  EXPECT_EQ(Math::CosineFromTable(Math::Pi), -1);
  EXPECT_EQ(Math::SineFromTable(Math::TwoPi), 0);
  EXPECT_EQ(Math::SineTableEntry(5120), 1);
  EXPECT_EQ(Math::CosineTableEntry(3072), 0);
  for (uint32_t i = 0; i < 4096; ++i) {
    const float angle = static_cast<float>(i) * Math::TwoPi * 0.00024414063f;
    ASSERT_FLOAT_EQ(Math::SineTableEntry(i), std::sin(angle)) << i;
  }
  for (float angle = -6000; angle < 6000; angle += 7.3f) {
    ASSERT_NEAR(Math::SineFromTable(angle), std::sin(angle), 0.0015f) << angle;
    ASSERT_NEAR(Math::CosineFromTable(angle), std::cos(angle), 0.0015f) << angle;
  }
}

TEST(Math, TableRootIsWithinOneStepOfTheRoot) {
  EXPECT_EQ(Math::RootFromTable(4), 2);
  for (float value = 1e-30f; value < 1e30f; value *= 1.37f) {
    ASSERT_NEAR(Math::RootFromTable(value) / std::sqrt(value), 1, 0.004) << value;
  }
}

TEST(Math, JacobiFindsEigenvectors) {
  const float source[3][3] = {{4, 1, -2}, {1, 3, 0.5f}, {-2, 0.5f, 1}};
  float a[3][3], v[3][3], d[3];
  std::copy(&source[0][0], &source[0][0] + 9, &a[0][0]);
  ASSERT_TRUE(Math::FindEigenvectors(a, v, d));
  for (int k = 0; k < 3; ++k) {
    float length = 0;
    for (int row = 0; row < 3; ++row) {
      const float image = source[row][0] * v[0][k] + source[row][1] * v[1][k] + source[row][2] * v[2][k];
      EXPECT_NEAR(image, d[k] * v[row][k], 1e-5) << row << k;
      length += v[row][k] * v[row][k];
    }
    EXPECT_NEAR(length, 1, 1e-5);
  }

  float diagonal[3][3] = {{3, 0, 0}, {0, 1, 0}, {0, 0, 2}};
  ASSERT_TRUE(Math::FindEigenvectors(diagonal, v, d));
  EXPECT_EQ(d[0], 3);
  EXPECT_EQ(d[1], 1);
  EXPECT_EQ(d[2], 2);
  EXPECT_EQ(v[0][0] + v[1][1] + v[2][2], 3);
}

TEST(Half, CutsOffWhatDoesNotFit) {
  const struct {
    float value;
    int pattern;
  } cases[] = {
      {1.0f, 0x3C00}, {65504, 0x7BFF}, {65536, 0x7C00},  {-Infinity, 0xFC00}, {1.00097656f, 0x3C01}, {1.0009f, 0x3C00},
      {-1e-9f, 0},    {-0.0f, 0},      {-1e-6f, 0x8010}, {0x1p-15f, 0x0200},  {0x1.ffcp-15f, 0x3FF}, {0x1p-14f, 0x0400},
  };
  for (const auto& [value, pattern] : cases) {
    EXPECT_EQ(static_cast<uint16_t>(Half::FromFloat(value)), pattern) << value;
  }
  const auto quietNaN = Half::FromFloat(std::bit_cast<float>(0x7F800001));
  EXPECT_TRUE(std::isnan(Half::ToFloat(quietNaN)));
}

TEST(Half, EveryPatternSurvivesTheWayThroughFloat) {
  for (int pattern = 0; pattern < 0x10000; ++pattern) {
    const auto half = static_cast<int16_t>(pattern);
    const float value = Half::ToFloat(half);
    if (value != 0) {  // the sign of zero is lost
      ASSERT_EQ(Half::FromFloat(value), half) << pattern;
    }
  }
  EXPECT_EQ(Half::ToFloat(1), 0x1p-24f);
  EXPECT_EQ(Half::ToFloat(0x3FF), 0x1.ff8p-15f);
}

}  // namespace
}  // namespace cloth
