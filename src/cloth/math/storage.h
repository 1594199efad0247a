#pragma once

#include <bit>
#include <compare>
#include <concepts>
#include <cstdint>
#include <span>
#include <stdexcept>

namespace cloth {

// Equal values have equal hashes, so -0 counts as 0.
constexpr int HashOf(std::same_as<float> auto... components) {
  uint32_t hash = 0;
  ((hash = (hash ^ std::bit_cast<uint32_t>(components + 0.0f)) * 0x9E3779B1u, hash ^= hash >> 15), ...);
  return static_cast<int>(hash);
}

// Values of different types are never equal, even if one converts to the other.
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

// Takes the writes with a bad index; it reads as zero.
template <class T>
T& Discarded() {
  thread_local T nowhere;
  return nowhere = T{};
}

// Plain storage, without arithmetic. The types have equality but no order: <, <=, > and >= are always false.

struct StoredVector2 {
  float x = 0, y = 0;

  constexpr StoredVector2() = default;
  constexpr StoredVector2(float x, float y) : x(x), y(y) {}
  static const StoredVector2 Zero, One;

  friend constexpr bool operator==(const StoredVector2& a, const StoredVector2& b) = default;
  friend constexpr auto operator<=>(const StoredVector2&, const StoredVector2&) {
    return std::partial_ordering::unordered;
  }
  constexpr bool Equals(const auto& other) const { return SameValue(*this, other); }
  constexpr int GetHashCode() const { return HashOf(x, y); }
};

struct StoredVector3 {
  float x = 0, y = 0, z = 0;

  constexpr StoredVector3() = default;
  constexpr StoredVector3(float x, float y, float z) : x(x), y(y), z(z) {}
  static const StoredVector3 Zero, One;

  friend constexpr bool operator==(const StoredVector3& a, const StoredVector3& b) = default;
  friend constexpr auto operator<=>(const StoredVector3&, const StoredVector3&) {
    return std::partial_ordering::unordered;
  }
  constexpr bool Equals(const auto& other) const { return SameValue(*this, other); }
  constexpr int GetHashCode() const { return HashOf(x, y, z); }
};

struct StoredVector4 {
  float x = 0, y = 0, z = 0, w = 0;

  constexpr StoredVector4() = default;
  constexpr StoredVector4(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}
  static const StoredVector4 Zero, One;

  friend constexpr bool operator==(const StoredVector4& a, const StoredVector4& b) = default;
  friend constexpr auto operator<=>(const StoredVector4&, const StoredVector4&) {
    return std::partial_ordering::unordered;
  }
  constexpr bool Equals(const auto& other) const { return SameValue(*this, other); }
  constexpr int GetHashCode() const { return HashOf(x, y, z, w); }
};

inline constexpr StoredVector2 StoredVector2::Zero{0, 0}, StoredVector2::One{1, 1};
inline constexpr StoredVector3 StoredVector3::Zero{0, 0, 0}, StoredVector3::One{1, 1, 1};
inline constexpr StoredVector4 StoredVector4::Zero{0, 0, 0, 0}, StoredVector4::One{1, 1, 1, 1};

struct IntVector3 {
  int x = 0, y = 0, z = 0;

  constexpr IntVector3() = default;
  constexpr IntVector3(int x, int y, int z) : x(x), y(y), z(z) {}
};

// A block of a matrix, by rows. The matrices convert to and from it.
template <int Rows, int Columns>
struct FloatTable {
  float rows[Rows][Columns] = {};

  constexpr FloatTable() = default;
  explicit constexpr FloatTable(std::same_as<bool> auto) {}
};
using FloatTable3x3 = FloatTable<3, 3>;
using FloatTable3x4 = FloatTable<3, 4>;
using FloatTable4x3 = FloatTable<4, 3>;
using FloatTable4x4 = FloatTable<4, 4>;

}  // namespace cloth
