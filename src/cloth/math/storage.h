#pragma once

#include <bit>
#include <compare>
#include <concepts>
#include <cstdint>
#include <span>
#include <stdexcept>

namespace Quarn {

// Equal values have equal hashes, so -0 counts as 0.
constexpr int HashOf(std::same_as<float> auto... components) {
  uint32_t hash = 0;
  ((hash = (hash ^ std::bit_cast<uint32_t>(components + 0.0f)) * 0x9E3779B1u, hash ^= hash >> 15), ...);
  return static_cast<int>(hash);
}

// Values of different types are never equal, whatever they convert to.
template <class A, class B>
constexpr bool SameValue(const A& a, const B& b) {
  if constexpr (std::same_as<A, B>) {
    return a == b;
  } else {
    return false;
  }
}

inline float ElementOf(std::span<const float> values, std::size_t index) {
  return index < values.size() ? values[index] : throw std::out_of_range("too few elements");
}

// Where a write with a bad index goes; it reads as zero.
template <class T>
T& Nowhere() {
  thread_local T nowhere;
  return nowhere = T{};
}

// Plain storage, without arithmetic. The types have equality but no order: <, <=, > and >= are always false.

struct QnFloat2 {
  float x = 0, y = 0;

  constexpr QnFloat2() = default;
  constexpr QnFloat2(float _x, float _y) : x(_x), y(_y) {}
  static const QnFloat2 Zero, One;

  friend constexpr bool operator==(const QnFloat2& a, const QnFloat2& b) = default;
  friend constexpr auto operator<=>(const QnFloat2&, const QnFloat2&) { return std::partial_ordering::unordered; }
  constexpr bool Equals(const auto& other) const { return SameValue(*this, other); }
  constexpr int GetHashCode() const { return HashOf(x, y); }
};

struct QnFloat3 {
  float x = 0, y = 0, z = 0;

  constexpr QnFloat3() = default;
  constexpr QnFloat3(float _x, float _y, float _z) : x(_x), y(_y), z(_z) {}
  static const QnFloat3 Zero, One;

  friend constexpr bool operator==(const QnFloat3& a, const QnFloat3& b) = default;
  friend constexpr auto operator<=>(const QnFloat3&, const QnFloat3&) { return std::partial_ordering::unordered; }
  constexpr bool Equals(const auto& other) const { return SameValue(*this, other); }
  constexpr int GetHashCode() const { return HashOf(x, y, z); }
};

struct QnFloat4 {
  float x = 0, y = 0, z = 0, w = 0;

  constexpr QnFloat4() = default;
  constexpr QnFloat4(float _x, float _y, float _z, float _w) : x(_x), y(_y), z(_z), w(_w) {}
  static const QnFloat4 Zero, One;

  friend constexpr bool operator==(const QnFloat4& a, const QnFloat4& b) = default;
  friend constexpr auto operator<=>(const QnFloat4&, const QnFloat4&) { return std::partial_ordering::unordered; }
  constexpr bool Equals(const auto& other) const { return SameValue(*this, other); }
  constexpr int GetHashCode() const { return HashOf(x, y, z, w); }
};

inline constexpr QnFloat2 QnFloat2::Zero{0, 0}, QnFloat2::One{1, 1};
inline constexpr QnFloat3 QnFloat3::Zero{0, 0, 0}, QnFloat3::One{1, 1, 1};
inline constexpr QnFloat4 QnFloat4::Zero{0, 0, 0, 0}, QnFloat4::One{1, 1, 1, 1};

struct QnInt3 {
  int x = 0, y = 0, z = 0;

  constexpr QnInt3() = default;
  constexpr QnInt3(int _x, int _y, int _z) : x(_x), y(_y), z(_z) {}
};

// A block of a matrix, by rows. The matrices convert to and from it.
template <int Rows, int Columns>
struct QnFloatTable {
  float m[Rows][Columns] = {};

  constexpr QnFloatTable() = default;
  explicit constexpr QnFloatTable(std::same_as<bool> auto) {}
};
using QnFloat3x3 = QnFloatTable<3, 3>;
using QnFloat3x4 = QnFloatTable<3, 4>;
using QnFloat4x3 = QnFloatTable<4, 3>;
using QnFloat4x4 = QnFloatTable<4, 4>;

}  // namespace Quarn
