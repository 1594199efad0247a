#pragma once
#include <array>
#include <bit>
#include <cmath>
#include <cstdint>
#include <limits>

namespace cloth {

// What <cmath> lacks, in single precision. Functions that read a table trade accuracy (one entry in 4096 per turn) for
// speed.
class Math {
 public:
  // Adding a bias to a float leaves the rounded number in its low bits. Only SignedBias is used.
  static constexpr int UnsignedBiasBits = 0x4B000000;
  static constexpr float UnsignedBias = 8388608.0f;
  static constexpr int SignedBiasBits = 0x4B400000;
  static constexpr float SignedBias = 12582912.0f;
  static constexpr int FixedPointBiasBits = 0x43400000;
  static constexpr float FixedPointBias = 12582912.0f;
  static constexpr int SineTableSize = 4096;
  static constexpr int RootTableSize = 4096;
  static constexpr int RandomTableSize = 4096;  // not used, nor is the next one
  static constexpr int RandomTableMask = 4095;
  static constexpr float Pi = 3.1415927f;
  static constexpr float TwoPi = 6.2831855f;
  // Collisions treat a smaller number as zero.
  static constexpr float CollisionTolerance = 0.001f;
  static constexpr float CollisionToleranceSquared = 1.0000001e-06f;
  static constexpr float SmallestFloat = std::numeric_limits<float>::denorm_min();  // only an exact zero lies below

  static constexpr int NextAxis[3] = {1, 2, 0};  // the axis that follows an axis

  static constexpr float Abs(float value) {  // the standard one is not constexpr
    return std::bit_cast<float>(std::bit_cast<uint32_t>(value) & 0x7FFFFFFF);
  }
  // Zero counts as positive, NaN as negative.
  static constexpr float ChooseBySign(float sign, float ifPositive, float ifNegative) {
    return sign >= 0 ? ifPositive : ifNegative;
  }

  // If the values are equal or one is NaN, these return the second, so the order of the arguments matters.
  template <class T>
  static constexpr T Min(T a, T b) {
    return a < b ? a : b;
  }
  template <class T>
  static constexpr T Max(T a, T b) {
    return a > b ? a : b;
  }

  // Accurate for angles within about 6400 radians of zero.
  static float SineFromTable(float angle) { return SineTableEntry(TableIndex(angle)); }
  static float CosineFromTable(float angle) { return CosineTableEntry(TableIndex(angle)); }
  // 4096 entries are a whole turn, after which the table repeats.
  static float SineTableEntry(uint32_t index) { return _instance.sineTable[index & 4095]; }
  static float CosineTableEntry(uint32_t index) { return SineTableEntry(index + 1024); }
  static float RootFromTable(float value) {
    const auto bits = std::bit_cast<uint32_t>(value);
    return std::bit_cast<float>((bits >> 1 & 0x3F800000) + _instance.rootTable[bits >> 16 & 4095]);
  }

  // Both factors are one unit off the nearest float, but data was made with them.
  static constexpr float ToRadians(float degrees) { return degrees * 0.017453294f; }
  static constexpr float ToDegrees(float radians) { return radians * 57.295776f; }

  using Float3x3 = float[3][3];

  // Eigenvalues and eigenvectors (the columns of `vectors`) of a symmetric matrix, unsorted. Only the upper triangle of
  // `matrix` is read, and it is destroyed. False if fifty sweeps of Jacobi's method were not enough.
  static bool FindEigenvectors(Float3x3& matrix, Float3x3& vectors, float (&values)[3]);
  // One step of it: rotates the elements [i][j] and [k][l] into each other.
  static void TurnElements(Float3x3& matrix, float sine, float tau, int i, int j, int k, int l);

  static const Math& GetInstance() { return _instance; }

  std::array<float, SineTableSize> sineTable{};
  std::array<int32_t, RootTableSize> rootTable{};

 private:
  constexpr Math();

  static uint32_t TableIndex(float angle) { return std::bit_cast<uint32_t>(angle * 651.8986f + SignedBias); }

  static const Math _instance;
};

}  // namespace cloth
