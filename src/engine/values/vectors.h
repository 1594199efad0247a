// Places, sizes and colors of the engine's objects.
#pragma once
#include <cmath>
#include <cstdint>

namespace velden {

struct Vector2 {
  float x = 0, y = 0;
  friend Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vector2 operator*(Vector2 a, float s) { return {a.x * s, a.y * s}; }
  friend Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
  Vector2& operator+=(Vector2 b) { return *this = *this + b; }
  Vector2& operator-=(Vector2 b) { return *this = *this - b; }
  bool operator==(const Vector2&) const = default;
  float Length() const { return std::sqrt(x * x + y * y); }
};

struct Vector3 {
  float x = 0, y = 0, z = 0;
  friend Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Vector3 operator*(Vector3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
  friend Vector3 operator*(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
  Vector3& operator+=(Vector3 b) { return *this = *this + b; }
  Vector3& operator-=(Vector3 b) { return *this = *this - b; }
  bool operator==(const Vector3&) const = default;
  float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

struct Quaternion {
  float x = 0, y = 0, z = 0, w = 1;
  static Quaternion FromEuler(Vector3 degrees);  // turned about z, then x, then y
  Vector3 ToEuler() const;                       // each from 0 to 360
  friend Quaternion operator*(Quaternion a, Quaternion b);
  Vector3 Rotate(Vector3 v) const;
  Quaternion Inverse() const { return {-x, -y, -z, w}; }  // of a unit quaternion
  bool operator==(const Quaternion&) const = default;
};

struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  friend Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
  bool operator==(const Color&) const = default;
};

struct Rect {  // y goes up
  float x = 0, y = 0, width = 0, height = 0;
  bool Contains(Vector2 p) const { return p.x >= x && p.x < x + width && p.y >= y && p.y < y + height; }
  Vector2 Center() const { return {x + width / 2, y + height / 2}; }
  bool operator==(const Rect&) const = default;
};

}  // namespace velden
