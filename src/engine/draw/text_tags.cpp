#include "engine/draw/text_tags.h"

#include <algorithm>
#include <charconv>
#include <optional>

#include "engine/draw/rgba_of.h"
#include "engine/ui/theme.h"
#include "engine/values/utf8.h"

namespace velden {
namespace {

constexpr char32_t WordJoiner = 0x2060;  // invisible; PlainText inserts it to disable tags

enum class TagKind : std::uint8_t { COLOR, SIZE, BOLD, ITALIC };

struct Tag {
  TagKind kind;
  bool isEnd = false;
  bool hasPartner = false;
  std::size_t from = 0, to = 0;       // in bytes, including < and >
  Rgba color = {}, colorOnDark = {};  // the second is for light texts
  float size = 0;
};

constexpr struct {
  std::string_view name;
  Rgba color;
} ColorNames[] = {
    {"aqua", {0, 255, 255, 255}},    {"black", {0, 0, 0, 255}},        {"blue", {0, 0, 255, 255}},
    {"brown", {165, 42, 42, 255}},   {"cyan", {0, 255, 255, 255}},     {"darkblue", {0, 0, 160, 255}},
    {"fuchsia", {255, 0, 255, 255}}, {"gray", {128, 128, 128, 255}},   {"green", {0, 128, 0, 255}},
    {"grey", {128, 128, 128, 255}},  {"lime", {0, 255, 0, 255}},       {"lightblue", {173, 216, 230, 255}},
    {"magenta", {255, 0, 255, 255}}, {"maroon", {128, 0, 0, 255}},     {"navy", {0, 0, 128, 255}},
    {"olive", {128, 128, 0, 255}},   {"orange", {255, 165, 0, 255}},   {"purple", {128, 0, 128, 255}},
    {"red", {255, 0, 0, 255}},       {"silver", {192, 192, 192, 255}}, {"teal", {0, 128, 128, 255}},
    {"white", {255, 255, 255, 255}}, {"yellow", {255, 255, 0, 255}},
};

struct Accent {
  std::string_view name;
  Color color, onDark;
};
constexpr Accent Accents[] = {{"raised", theme::Sky, theme::LightSky},
                              {"stressed", theme::Crimson, theme::LightCrimson}};

// Light text is used on a dark background.
bool IsLight(Rgba text) { return 2 * text.r + 5 * text.g + text.b > 8 * 140; }

std::optional<Rgba> ReadColor(std::string_view text) {
  for (const auto& [name, color] : ColorNames)
    if (name == text) return color;
  Color color;
  if (text.starts_with('#') && theme::ReadColor(text, color)) return RgbaOf(color);
  return std::nullopt;
}

std::optional<float> ReadSize(std::string_view text) {
  int size = 0;
  const char* end = text.data() + text.size();
  auto [stopped, error] = std::from_chars(text.data(), end, size);
  if (error != std::errc() || stopped != end || size <= 0 || size > 1000) return std::nullopt;
  return float(size);
}

// `inner` is what stands between < and >.
std::optional<Tag> ReadTag(std::string_view inner) {
  if (inner == "b" || inner == "/b") return Tag{TagKind::BOLD, inner.size() == 2};
  if (inner == "i" || inner == "/i") return Tag{TagKind::ITALIC, inner.size() == 2};
  if (inner == "/color") return Tag{TagKind::COLOR, true};
  if (inner == "/size") return Tag{TagKind::SIZE, true};
  auto equals = inner.find('=');
  if (equals == inner.npos) return std::nullopt;
  std::string_view name = inner.substr(0, equals), value = inner.substr(equals + 1);
  if (value.size() >= 2 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
  if (name == "color") {
    for (auto& accent : Accents)
      if (accent.name == value)
        return Tag{.kind = TagKind::COLOR, .color = RgbaOf(accent.color), .colorOnDark = RgbaOf(accent.onDark)};
    if (auto color = ReadColor(value)) return Tag{.kind = TagKind::COLOR, .color = *color, .colorOnDark = *color};
  } else if (name == "size") {
    if (auto size = ReadSize(value)) return Tag{.kind = TagKind::SIZE, .size = *size};
  }
  return std::nullopt;
}

// Finds only tags that have a partner.
std::vector<Tag> FindTags(std::string_view text) {
  std::vector<Tag> tags;
  std::vector<std::size_t> open;
  for (std::size_t from = text.find('<'); from != text.npos; from = text.find('<', from + 1)) {
    std::size_t to = text.find_first_of("<>", from + 1);
    if (to == text.npos) break;
    if (text[to] == '<') continue;
    auto tag = ReadTag(text.substr(from + 1, to - from - 1));
    if (!tag) continue;
    tag->from = from;
    tag->to = to + 1;
    if (tag->isEnd) {
      auto partner = std::find_if(open.rbegin(), open.rend(), [&](auto i) { return tags[i].kind == tag->kind; });
      if (partner == open.rend()) continue;
      tags[*partner].hasPartner = tag->hasPartner = true;
      // Tags opened later and still open can't be nested properly any more, so they stay text.
      open.erase(partner.base() - 1, open.end());
    } else {
      open.push_back(tags.size());
    }
    tags.push_back(*tag);
  }
  std::erase_if(tags, [](const Tag& tag) { return !tag.hasPartner; });
  return tags;
}

void AppendChars(StyledText& styled, std::string_view text, const CharStyle& style) {
  if (text.empty()) return;
  auto known = std::find(styled.styles.begin(), styled.styles.end(), style);
  auto index = std::uint16_t(known - styled.styles.begin());
  if (known == styled.styles.end()) {
    if (styled.styles.size() < UINT16_MAX) {
      styled.styles.push_back(style);
    } else {
      index = 0;
    }
  }
  while (!text.empty()) {
    char32_t c = TakeCharacter(text);
    if (IsDropped(c)) continue;
    styled.chars.push_back(c);
    styled.styleOf.push_back(index);
  }
}

}  // namespace

bool IsDropped(char32_t c) { return c == '\r' || c == WordJoiner; }

StyledText ReadTags(std::string_view text, const CharStyle& base) {
  StyledText styled;
  std::vector<CharStyle> around{base};
  std::size_t at = 0;
  for (const Tag& tag : FindTags(text)) {
    AppendChars(styled, text.substr(at, tag.from - at), around.back());
    at = tag.to;
    if (tag.isEnd) {
      around.pop_back();
      continue;
    }
    CharStyle style = around.back();
    if (tag.kind == TagKind::COLOR) style.color = IsLight(base.color) ? tag.colorOnDark : tag.color;
    if (tag.kind == TagKind::SIZE) style.size = tag.size;
    if (tag.kind == TagKind::BOLD) style.isBold = true;
    if (tag.kind == TagKind::ITALIC) style.isItalic = true;
    around.push_back(style);
  }
  AppendChars(styled, text.substr(at), around.back());
  return styled;
}

StyledText AsPlainText(std::string_view text, const CharStyle& base) {
  StyledText styled;
  AppendChars(styled, text, base);
  return styled;
}

void GroupDigits(StyledText& text) {
  std::u32string& chars = text.chars;
  auto isDigit = [&](std::size_t at) { return at < chars.size() && chars[at] >= '0' && chars[at] <= '9'; };
  for (std::size_t from = 0; from < chars.size(); ++from) {
    if (!isDigit(from)) continue;
    std::size_t end = from;
    while (isDigit(end)) ++end;
    bool isWhole = chars[from] != '0' && (from == 0 || chars[from - 1] != '.');
    std::size_t commas = isWhole ? (end - from - 1) / 3 : 0;
    for (std::size_t i = 1, at = end - 3; i <= commas; ++i, at -= 3) {
      chars.insert(at, 1, ',');
      text.styleOf.insert(text.styleOf.begin() + std::ptrdiff_t(at), text.styleOf[at]);
    }
    from = end + commas;
  }
}

}  // namespace velden
