// The one text type: UTF-8, shared, possibly null.
#pragma once
#include <compare>
#include <cstring>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>

#include "engine/values/ref.h"

namespace velden {

template <class T>
class Array;

// Lengths and positions are in UTF-16 units, as the texts' authors count. Null differs from the empty text, but reads
// as one. It takes 16 bytes: pointer, length, offset in the shared block, and whether the block is borrowed.
class String {
 public:
  String() noexcept = default;
  String(std::nullptr_t) noexcept {}
  String(const char* text) : String(text ? String(std::string_view(text)) : String()) {}
  String(const std::string& text) : String(std::string_view(text)) {}
  String(std::string_view text);
  String(const String& other) noexcept
      : _data(other._data), _size(other._size), _blockOffset(other._blockOffset), _isBorrowed(0) {
    if (_blockOffset) block()->Retain();
  }
  String(String&& other) noexcept {
    if (other._isBorrowed)
      new (this) String(static_cast<const String&>(other));
    else
      Take(other);
  }
  String& operator=(String other) noexcept {
    Drop();
    Take(other);
    return *this;
  }
  ~String() { Drop(); }

  // Points into a block that somebody else keeps alive for as long as this String exists. Copies hold the block
  // themselves.
  void Borrow(Block* block, const char* data, std::uint32_t size) noexcept {
    _data = data;
    _size = size;
    _blockOffset = static_cast<std::uint32_t>(data - reinterpret_cast<const char*>(block));
    _isBorrowed = 1;
  }

  bool IsNull() const noexcept { return !_data; }
  bool IsNullOrEmpty() const noexcept { return !_size; }
  std::string_view view() const noexcept { return {_data ? _data : "", _size}; }
  std::string str() const { return std::string(view()); }

  friend bool operator==(const String& a, const String& b) noexcept {
    return a.IsNull() == b.IsNull() && a.view() == b.view();
  }
  friend std::strong_ordering operator<=>(const String& a, const String& b) noexcept { return a.view() <=> b.view(); }
  friend String operator+(const String& a, const String& b);
  String& operator+=(const String& more) { return *this = *this + more; }
  friend std::uint64_t HashOf(const String& text) noexcept { return HashOfText(text.view()); }
  static std::uint64_t HashOfText(std::string_view text) noexcept {
    std::uint64_t hash = text.size() * 0x9E3779B97F4A7C15ull;
    const char* at = text.data();
    std::size_t left = text.size();
    for (; left >= 8; left -= 8, at += 8) hash = Mixed(hash, at, 8);
    return left ? Mixed(hash, at, left) : hash;
  }

  int Length() const;
  String Substring(int start) const;
  String Substring(int start, int length) const;
  int IndexOf(std::string_view part) const;  // -1: not there
  int LastIndexOf(std::string_view part) const;
  bool Contains(std::string_view part) const { return view().find(part) != std::string_view::npos; }
  bool StartsWith(std::string_view part) const { return view().starts_with(part); }
  bool EndsWith(std::string_view part) const { return view().ends_with(part); }
  String Replace(std::string_view part, std::string_view by) const;
  Array<String> Split(std::string_view separator) const;
  String Trim() const;
  String ToLower() const;  // changes only Latin letters
  String ToUpper() const;
  static String Join(std::string_view separator, const Array<String>& parts);

 private:
  static std::uint64_t Mixed(std::uint64_t hash, const char* at, std::size_t size) noexcept {
    std::uint64_t part = 0;
    std::memcpy(&part, at, size);
    hash = (hash ^ part) * 0xff51afd7ed558ccdull;
    return hash ^ hash >> 32;
  }
  Block* block() const noexcept { return reinterpret_cast<Block*>(const_cast<char*>(_data) - _blockOffset); }
  void Drop() noexcept {
    if (_blockOffset && !_isBorrowed) block()->Release();
  }
  void Take(String& other) noexcept {
    _data = std::exchange(other._data, nullptr);
    _size = other._size;
    _blockOffset = other._blockOffset;
    _isBorrowed = other._isBorrowed;
    other._size = 0;
    other._blockOffset = 0;
    other._isBorrowed = 0;
  }
  std::size_t ByteAt(int position) const;

  const char* _data = nullptr;
  std::uint32_t _size = 0;
  std::uint32_t _blockOffset : 31 = 0;
  std::uint32_t _isBorrowed : 1 = 0;
};
static_assert(sizeof(String) == 16);

// One argument of Format: a text, a number or a truth value.
struct FormatArgument {
  enum class Kind : std::uint8_t { TEXT, INTEGER, REAL } kind;
  String text;
  std::int64_t integer = 0;
  double real = 0;

  FormatArgument(const String& value) : kind(Kind::TEXT), text(value) {}
  FormatArgument(const char* value) : kind(Kind::TEXT), text(value) {}
  FormatArgument(const std::string& value) : kind(Kind::TEXT), text(value) {}
  FormatArgument(std::string_view value) : kind(Kind::TEXT), text(value) {}
  FormatArgument(bool value) : kind(Kind::TEXT), text(value ? "True" : "False") {}
  template <class T>
    requires(std::is_integral_v<T> || std::is_enum_v<T>)
  FormatArgument(T value) : kind(Kind::INTEGER), integer(static_cast<std::int64_t>(value)) {}
  template <class T>
    requires std::is_floating_point_v<T>
  FormatArgument(T value) : kind(Kind::REAL), real(value) {}
};

// Understands "{0}", "{1:D2}", "{0:N0}", "{0:F1}", "{0:00}", "{0:#,0}" and "{0:X8}"; "{{" gives a brace. A placeholder
// without an argument stays in the text.
String Format(std::string_view pattern, std::span<const FormatArgument> arguments);
inline String Format(std::string_view pattern, std::initializer_list<FormatArgument> arguments) {
  return Format(pattern, std::span(arguments.begin(), arguments.size()));
}
template <class... A>
String Format(std::string_view pattern, const A&... arguments) {
  return Format(pattern, {FormatArgument(arguments)...});
}
String ToText(FormatArgument value);

// False, with `value` unchanged, if the whole text isn't a number that fits.
bool TryParse(std::string_view text, std::int32_t& value);
bool TryParse(std::string_view text, std::int64_t& value);
bool TryParse(std::string_view text, std::uint32_t& value);
bool TryParse(std::string_view text, std::uint64_t& value);
bool TryParse(std::string_view text, float& value);
bool TryParse(std::string_view text, double& value);

}  // namespace velden
