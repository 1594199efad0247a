#include "engine/values/string.h"

#include <charconv>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <new>

#include "engine/values/containers.h"

namespace velden {

void ThrowNull() { throw NullReference("a missing object was used"); }
void ThrowIndex() { throw OutOfRange("no such index"); }
void ThrowKey() { throw KeyNotFound("no such key"); }

String::String(std::string_view text) {
  if (text.empty()) {
    _data = "";
    return;
  }
  if (text.size() > 0x7fffffff) throw std::length_error("a text of over 2 GB");
  auto* memory = static_cast<char*>(std::malloc(sizeof(Block) + text.size()));
  if (!memory) throw std::bad_alloc();
  auto* block = new (memory) Block;
  block->free = [](Block* b) noexcept { std::free(b); };
  std::memcpy(memory + sizeof(Block), text.data(), text.size());
  _data = memory + sizeof(Block);
  _size = static_cast<std::uint32_t>(text.size());
  _blockOffset = sizeof(Block);
}

String operator+(const String& a, const String& b) {
  if (b.IsNullOrEmpty()) return a.IsNull() ? String("") : a;
  if (a.IsNullOrEmpty()) return b;
  std::string joined;
  joined.reserve(a._size + b._size);
  return String(std::string_view(joined.append(a.view()).append(b.view())));
}

namespace {
int UnitsOf(unsigned char byte) { return (byte & 0xC0) == 0x80 ? 0 : byte >= 0xF0 ? 2 : 1; }
int UnitsIn(std::string_view text) {
  int units = 0;
  for (unsigned char byte : text) units += UnitsOf(byte);
  return units;
}
template <class Change>
String Changed(const String& text, Change change) {
  std::string copy = text.str();
  for (char& c : copy) c = change(c);
  return text.IsNull() ? text : String(copy);
}
}  // namespace

int String::Length() const { return UnitsIn(view()); }

std::size_t String::ByteAt(int position) const {
  if (position < 0) ThrowIndex();
  std::size_t at = 0;
  for (int units = 0; units < position; ++at) {
    if (at >= _size) ThrowIndex();
    units += UnitsOf(static_cast<unsigned char>(_data[at]));
  }
  while (at < _size && (_data[at] & 0xC0) == 0x80) ++at;  // never inside a character
  return at;
}
String String::Substring(int start) const { return String(view().substr(ByteAt(start))); }
String String::Substring(int start, int length) const {
  std::size_t from = ByteAt(start), to = ByteAt(start + length);
  return String(view().substr(from, to - from));
}
int String::IndexOf(std::string_view part) const {
  std::size_t at = view().find(part);
  return at == std::string_view::npos ? -1 : UnitsIn(view().substr(0, at));
}
int String::LastIndexOf(std::string_view part) const {
  std::size_t at = view().rfind(part);
  return at == std::string_view::npos ? -1 : UnitsIn(view().substr(0, at));
}
String String::Replace(std::string_view part, std::string_view by) const {
  if (part.empty()) return *this;
  std::string result;
  std::size_t from = 0;
  for (std::size_t at; (at = view().find(part, from)) != std::string_view::npos; from = at + part.size())
    result.append(view().substr(from, at - from)).append(by);
  return from ? String(result.append(view().substr(from))) : *this;
}
Array<String> String::Split(std::string_view separator) const {
  std::vector<String> parts;
  std::size_t from = 0;
  if (!separator.empty())
    for (std::size_t at; (at = view().find(separator, from)) != std::string_view::npos; from = at + separator.size())
      parts.emplace_back(view().substr(from, at - from));
  parts.emplace_back(view().substr(from));
  return Array<String>(std::move(parts));
}
String String::Trim() const {
  constexpr std::string_view Spaces = " \t\r\n";
  std::size_t from = view().find_first_not_of(Spaces);
  if (from == std::string_view::npos) return IsNull() ? *this : String("");
  return String(view().substr(from, view().find_last_not_of(Spaces) + 1 - from));
}
String String::ToLower() const {
  return Changed(*this, [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
}
String String::ToUpper() const {
  return Changed(*this, [](char c) { return c >= 'a' && c <= 'z' ? static_cast<char>(c - 32) : c; });
}
String String::Join(std::string_view separator, const Array<String>& parts) {
  std::string joined;
  for (int i = 0; i < parts.Count(); ++i) {
    if (i) joined.append(separator);
    joined.append(parts[i].view());
  }
  return String(joined);
}

namespace {
std::string Grouped(std::string digits) {  // 1234567.5: 1,234,567.5
  std::size_t end = std::min(digits.find('.'), digits.size()), begin = digits.starts_with('-') ? 1 : 0;
  for (std::size_t at = end; at > begin + 3;) digits.insert(at -= 3, ",");
  return digits;
}
std::string Fixed(double value, int decimals) {
  char buffer[400];
  std::snprintf(buffer, sizeof buffer, "%.*f", decimals, value);
  return buffer;
}
std::string Padded(std::string digits, std::size_t width) {
  bool negative = digits.starts_with('-');
  if (negative) digits.erase(0, 1);
  if (digits.size() < width) digits.insert(0, width - digits.size(), '0');
  return negative ? "-" + digits : digits;
}
// Whole numbers in full; fractions with seven significant digits, without zeros at the end.
std::string Plain(const FormatArgument& argument) {
  if (argument.kind == FormatArgument::Kind::TEXT) return argument.text.str();
  if (argument.kind == FormatArgument::Kind::INTEGER) return std::to_string(argument.integer);
  double real = argument.real + 0.0;  // never "-0"
  if (!std::isfinite(real) || real == std::trunc(real)) return Fixed(real, 0);
  int digitsBeforePoint = static_cast<int>(std::floor(std::log10(std::abs(real)))) + 1;
  std::string digits = Fixed(real, std::max(7 - digitsBeforePoint, 0));
  if (digits.find('.') != digits.npos) digits.erase(digits.find_last_not_of('0') + 1);
  if (digits.ends_with('.')) digits.pop_back();
  return digits;
}
std::string Formatted(const FormatArgument& argument, std::string_view how) {
  if (how.empty() || argument.kind == FormatArgument::Kind::TEXT) return Plain(argument);
  bool whole = argument.kind == FormatArgument::Kind::INTEGER;
  double real = whole ? static_cast<double>(argument.integer) : argument.real;
  auto fixed = [&](int decimals) {
    return whole ? std::to_string(argument.integer) + (decimals ? "." + std::string(decimals, '0') : "")
                 : Fixed(real, decimals);
  };
  int number = -1;
  if (how.size() > 1) {
    std::int32_t parsed;
    if (TryParse(how.substr(1), parsed) && parsed >= 0 && parsed < 100) number = parsed;
  }
  if (how.size() == 1 || number >= 0) switch (how[0]) {
      case 'D':
      case 'd':
        return Padded(fixed(0), number < 0 ? 0 : number);
      case 'N':
      case 'n':
        return Grouped(fixed(number < 0 ? 2 : number));
      case 'F':
      case 'f':
        return fixed(number < 0 ? 2 : number);
      case 'P':
      case 'p':
        return Grouped(Fixed(real * 100, number < 0 ? 2 : number)) + "%";
      case 'X':
      case 'x': {
        char buffer[32];
        std::snprintf(buffer, sizeof buffer, how[0] == 'X' ? "%0*llX" : "%0*llx", number < 0 ? 1 : number,
                      static_cast<unsigned long long>(argument.integer));
        return buffer;
      }
      default:
        break;
    }
  // a pattern of digits: 00, #,0, 0.0, 0.##
  std::size_t point = how.find('.');
  std::string_view left = how.substr(0, point), right = point == how.npos ? "" : how.substr(point + 1);
  if (how.find_first_not_of("0#,.%") != how.npos) return Plain(argument);
  bool percent = how.ends_with('%');
  if (percent) {
    real *= 100;
    whole = false;
    right = right.substr(0, right.find('%'));
  }
  std::string digits = fixed(static_cast<int>(right.size()));
  for (std::size_t i = right.size(); i-- && right[i] == '#' && digits.back() == '0';) digits.pop_back();
  if (digits.ends_with('.')) digits.pop_back();
  std::size_t least = std::count(left.begin(), left.end(), '0'), dot = std::min(digits.find('.'), digits.size());
  digits = Padded(digits.substr(0, dot), least) + digits.substr(dot);
  return (left.find(',') != left.npos ? Grouped(digits) : digits) + (percent ? "%" : "");
}
}  // namespace

String ToText(FormatArgument value) {
  return value.kind == FormatArgument::Kind::TEXT ? value.text : String(Plain(value));
}

String Format(std::string_view pattern, std::span<const FormatArgument> arguments) {
  std::string out;
  for (std::size_t at = 0; at < pattern.size();) {
    char c = pattern[at];
    if ((c == '{' || c == '}') && at + 1 < pattern.size() && pattern[at + 1] == c) {
      out += c;
      at += 2;
      continue;
    }
    std::size_t end = c == '{' ? pattern.find('}', at) : pattern.npos;
    if (end != pattern.npos) {
      std::string_view inside = pattern.substr(at + 1, end - at - 1);
      std::size_t colon = inside.find(':');
      std::uint32_t index;
      if (TryParse(inside.substr(0, colon), index) && index < arguments.size()) {
        out += Formatted(arguments[index], colon == inside.npos ? "" : inside.substr(colon + 1));
        at = end + 1;
        continue;
      }
    }
    out += c;
    ++at;
  }
  return String(out);
}

namespace {
template <class T>
bool ParseWhole(std::string_view text, T& value) {
  if (text.size() > 1 && text[0] == '+') text.remove_prefix(1);
  T parsed;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), parsed);
  if (error != std::errc() || end != text.data() + text.size()) return false;
  value = parsed;
  return true;
}
}  // namespace
bool TryParse(std::string_view text, std::int32_t& value) { return ParseWhole(text, value); }
bool TryParse(std::string_view text, std::int64_t& value) { return ParseWhole(text, value); }
bool TryParse(std::string_view text, std::uint32_t& value) { return ParseWhole(text, value); }
bool TryParse(std::string_view text, std::uint64_t& value) { return ParseWhole(text, value); }
bool TryParse(std::string_view text, float& value) { return ParseWhole(text, value); }
bool TryParse(std::string_view text, double& value) { return ParseWhole(text, value); }

}  // namespace velden
