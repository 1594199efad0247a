#pragma once

#include <array>
#include <bit>
#include <cmath>
#include <cstdint>

namespace Quarn {

// Scalar functions in single precision. The table functions trade accuracy (one entry in 4096 per turn) for speed.
class QnMath {
 public:
  static constexpr int QN_MATH_BIAS_F2U_I = 0x4B000000;
  static constexpr float QN_MATH_BIAS_F2U_F = 8388608.0f;
  static constexpr int QN_MATH_BIAS_F2S_I = 0x4B400000;
  static constexpr float QN_MATH_BIAS_F2S_F = 12582912.0f;
  static constexpr int QN_MATH_BIAS_F2X_I = 0x43400000;
  static constexpr float QN_MATH_BIAS_F2X_F = 12582912.0f;
  static constexpr int QN_MATH_TABLE_FSIN = 4096;
  static constexpr int QN_MATH_TABLE_FSQRT = 4096;
  static constexpr int QN_MATH_TABLE_RANDOM = 4096;
  static constexpr int QN_MATH_MASK_RANDOM = 4095;
  static constexpr float PI = 3.1415927f;
  static constexpr float TwoPi = 6.2831855f;
  static constexpr float QN_COL_EPSILON = 0.001f;
  static constexpr float QN_COL_EPSILON_SQ = 1.0000001e-06f;
  static constexpr float QN_FLT_MAX = 3.4028235e38f;  // plain FLT_MAX is a macro of <cfloat>
  static constexpr float QN_FLT_LOWEST = -3.4028235e38f;
  static constexpr float QN_EPSILON = 1.401298e-45f;  // the smallest positive float: only an exact zero lies below

  static constexpr int NextAxis[3] = {1, 2, 0};  // the axis that follows an axis

  static float QN_SQRTES(float value) { return std::sqrt(value); }
  static float sqrtf(float value) { return std::sqrt(value); }
  static float QN_RSQRTE(float value) { return 1.0f / std::sqrt(value); }
  static constexpr float fabsf(float value) {
    return std::bit_cast<float>(std::bit_cast<uint32_t>(value) & 0x7FFFFFFF);
  }
  static constexpr float QN_FABSF(float value) { return fabsf(value); }
  static constexpr float selectBySign(float a, float b, float c) { return a >= 0 ? b : c; }

  // Of equal or unordered values, the second: the order of the arguments matters for NaN.
  template <class T>
  static constexpr T min(T a, T b) {
    return a < b ? a : b;
  }
  template <class T>
  static constexpr T max(T a, T b) {
    return a > b ? a : b;
  }
  static constexpr float QN_MIN(float a, float b) { return min(a, b); }
  static constexpr float QN_MAX(float a, float b) { return max(a, b); }

  static float sin(float v) { return std::sin(v); }
  static float sinf(float v) { return std::sin(v); }
  static float cos(float v) { return std::cos(v); }
  static float cosf(float v) { return std::cos(v); }
  static float tan(float v) { return std::tan(v); }
  static float tanf(float v) { return std::tan(v); }
  static float asinf(float v) { return std::asin(v); }
  static float atanf(float v) { return std::atan(v); }
  static float atan2f(float y, float x) { return std::atan2(y, x); }

  // Table sine and cosine; good for angles within about 6400 radians of zero.
  static float sinT(float t) { return sinI(tableAngle(t)); }
  static float cosT(float t) { return cosI(tableAngle(t)); }
  static float sinI(uint32_t i) { return _Instance.mTfsin[i & 4095]; }
  static float cosI(uint32_t i) { return sinI(i + 1024); }
  static float sqrtT(float f) {
    const auto bits = std::bit_cast<uint32_t>(f);
    return std::bit_cast<float>((bits >> 1 & 0x3F800000) + _Instance.mTfsqrt[bits >> 16 & 4095]);
  }

  // Both factors are one unit off the nearest float; data was made with them.
  static constexpr float DEG2RAD(float deg) { return deg * 0.017453294f; }
  static constexpr float RAD2DEG(float rad) { return rad * 57.295776f; }

  using Float3x3 = float[3][3];

  // Eigenvalues d and eigenvectors (the columns of v) of a symmetric matrix, unsorted. Only the upper triangle of a is
  // read, and it is destroyed. False when fifty sweeps were not enough.
  static bool calcJacobi(Float3x3& a, Float3x3& v, float (&d)[3]);
  static void rotate(Float3x3& a, float s, float tau, int i, int j, int k, int l);

  static const QnMath& GetInstance() { return _Instance; }

  std::array<float, QN_MATH_TABLE_FSIN> mTfsin{};
  std::array<int32_t, QN_MATH_TABLE_FSQRT> mTfsqrt{};

 private:
  constexpr QnMath();

  // Adding 1.5 * 2^23 leaves the rounded integer in the low bits of the float.
  static uint32_t tableAngle(float t) { return std::bit_cast<uint32_t>(t * 651.8986f + QN_MATH_BIAS_F2S_F); }

  static const QnMath _Instance;
};

}  // namespace Quarn
