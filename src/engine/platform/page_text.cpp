#include "engine/platform/page_text.h"

#include <algorithm>
#include <charconv>

#include "engine/values/utf8.h"

namespace velden {
namespace {

constexpr std::size_t LongestPage = 1 << 20, MostParts = 2000;

char LowerLetter(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; }
bool IsBlank(char c) { return c == ' ' || c == '\n' || c == '\t' || c == '\r' || c == '\f'; }
bool IsAscii(char c) { return static_cast<unsigned char>(c) < 0x80; }

template <std::size_t N>
bool IsOneOf(std::string_view name, const std::string_view (&names)[N]) {
  return std::find(std::begin(names), std::end(names), name) != std::end(names);
}

// Replaces "&lt;", "&#12354;", "&#x3042;". Anything else after an ampersand stays as it is.
std::string WithoutEntities(std::string_view text) {
  constexpr std::pair<std::string_view, std::uint32_t> Names[] = {
      {"amp", '&'}, {"lt", '<'}, {"gt", '>'}, {"quot", '"'}, {"apos", '\''}, {"nbsp", 0xA0}, {"copy", 0xA9}};
  std::string plain;
  while (!text.empty()) {
    std::size_t mark = std::min(text.find('&'), text.size());
    plain += text.substr(0, mark);
    text.remove_prefix(mark);
    if (text.empty()) break;
    std::size_t end = text.substr(0, 12).find(';');
    std::string_view name = end == text.npos ? "" : text.substr(1, end - 1);
    std::uint32_t code = 0;
    for (auto& [known, value] : Names)
      if (name == known) code = value;
    if (name.starts_with('#')) {
      bool isHex = name.size() > 1 && LowerLetter(name[1]) == 'x';
      name.remove_prefix(isHex ? 2 : 1);
      auto [stop, error] = std::from_chars(name.data(), name.data() + name.size(), code, isHex ? 16 : 10);
      if (error != std::errc() || stop != name.data() + name.size()) code = 0;
    }
    if (code)
      AppendCharacter(plain, code);
    else
      plain += '&';
    text.remove_prefix(code ? end + 1 : 1);
  }
  return plain;
}

struct HtmlTag {
  std::string name;
  bool isEnd = false;
  std::vector<std::pair<std::string, std::string>> attributes;
  String operator[](std::string_view attribute) const {  // null: not there
    for (auto& [key, value] : attributes)
      if (key == attribute) return value;
    return nullptr;
  }
};

class PageReader {
 public:
  explicit PageReader(std::string_view html) : _html(html.substr(0, LongestPage)) {}

  std::vector<PagePart> Read() {
    while (!_html.empty() && _parts.size() < MostParts) {
      std::size_t tag = std::min(FindTag(), _html.size());
      AddText(_html.substr(0, tag));
      _html.remove_prefix(tag);
      if (_html.starts_with("<!--"))
        SkipTo("-->");
      else if (_html.starts_with("<!") || _html.starts_with("<?"))
        SkipTo(">");
      else if (!_html.empty())
        ApplyTag(ReadTag());
    }
    EndPart();
    return std::move(_parts);
  }

 private:
  std::size_t FindTag() const {  // a "<" that stands before a blank or a number is text
    std::size_t at = _html.find('<');
    while (at != _html.npos && at + 1 < _html.size()) {
      char next = LowerLetter(_html[at + 1]);
      if ((next >= 'a' && next <= 'z') || next == '/' || next == '!' || next == '?') return at;
      at = _html.find('<', at + 1);
    }
    return at;
  }
  void SkipTo(std::string_view end) {
    std::size_t at = _html.find(end);
    _html.remove_prefix(at == _html.npos ? _html.size() : at + end.size());
  }

  std::string_view TakeUntil(std::string_view ends) {
    std::size_t length = std::min(_html.find_first_of(ends), _html.size());
    std::string_view taken = _html.substr(0, length);
    _html.remove_prefix(length);
    return taken;
  }
  static std::string Lower(std::string_view text) {
    std::string lower(text);
    std::transform(lower.begin(), lower.end(), lower.begin(), LowerLetter);
    return lower;
  }

  HtmlTag ReadTag() {
    HtmlTag tag;
    _html.remove_prefix(1);
    if (_html.starts_with('/')) {
      tag.isEnd = true;
      _html.remove_prefix(1);
    }
    tag.name = Lower(TakeUntil(" \n\t\r\f/>"));
    while (!_html.empty() && _html[0] != '>') {
      if (IsBlank(_html[0]) || _html[0] == '/' || _html[0] == '=') {
        _html.remove_prefix(1);
        continue;
      }
      std::string name = Lower(TakeUntil(" \n\t\r\f/>="));
      tag.attributes.emplace_back(name, _html.starts_with('=') ? ReadValue() : "");
    }
    if (!_html.empty()) _html.remove_prefix(1);
    return tag;
  }
  std::string ReadValue() {
    _html.remove_prefix(1);
    if (!_html.starts_with('"') && !_html.starts_with('\'')) return WithoutEntities(TakeUntil(" \n\t\r\f>"));
    char quote = _html[0];
    _html.remove_prefix(1);
    std::string value = WithoutEntities(TakeUntil({&quote, 1}));
    if (!_html.empty()) _html.remove_prefix(1);
    return value;
  }

  void ApplyTag(const HtmlTag& tag) {
    static constexpr std::string_view Unread[] = {"script",   "style", "title",  "iframe", "noscript",
                                                  "template", "svg",   "object", "select", "textarea"};
    static constexpr std::string_view Blocks[] = {
        "p",  "div", "section", "article",    "header",  "footer", "main", "nav",  "ul",   "ol",
        "li", "dl",  "dt",      "dd",         "table",   "tr",     "h1",   "h2",   "h3",   "h4",
        "h5", "h6",  "pre",     "blockquote", "address", "figure", "body", "html", "form", "figcaption"};
    if (IsOneOf(tag.name, Unread)) {
      if (!tag.isEnd) SkipElement(tag.name);
    } else if (IsOneOf(tag.name, Blocks)) {
      EndPart();
      _part.kind = tag.isEnd ? PagePart::PARAGRAPH : KindOf(tag.name);
    } else if (tag.name == "br") {
      _part.text += '\n';
    } else if (tag.name == "hr") {
      EndPart();
      _parts.push_back({PagePart::SEPARATOR, ""});
    } else if (tag.name == "img") {
      EndPart();
      if (String source = tag["src"]; !source.IsNullOrEmpty()) _parts.push_back({PagePart::PICTURE, source.str()});
    } else if (tag.name == "a" || tag.name == "b" || tag.name == "strong" || tag.name == "em") {
      EndSpan();
      if (!tag.isEnd && (tag.name != "a" || !tag["href"].IsNull()))
        _part.spans.push_back({_part.text.size(), Unended, tag["href"], tag["data-message"]});
    }
  }

  static PagePart::Kind KindOf(std::string_view name) {
    if (name == "h1") return PagePart::TITLE;
    if (name == "h2") return PagePart::HEADING;
    if (name.size() == 2 && name[0] == 'h' && name != "hr") return PagePart::SUBHEADING;
    return name == "li" ? PagePart::ITEM : PagePart::PARAGRAPH;
  }

  void SkipElement(const std::string& name) {
    while (!_html.empty()) {
      SkipTo("</");
      if (Lower(_html.substr(0, name.size())) == name) return SkipTo(">");
    }
  }

  // Several blanks become one. A line break between two Japanese letters disappears.
  void AddText(std::string_view raw) {
    std::string words = WithoutEntities(raw);
    for (std::size_t i = 0; i < words.size(); ++i) {
      if (!IsBlank(words[i])) {
        words[i] == '<' ? _part.text += "＜" : _part.text += words[i];  // because "<" would begin a tag in our texts
        continue;
      }
      bool isLineEnd = false;
      std::size_t next = i;
      for (; next < words.size() && IsBlank(words[next]); ++next) isLineEnd |= words[next] == '\n';
      bool isAtStart = _part.text.empty() || IsBlank(_part.text.back());
      bool isJapanese = !isAtStart && !IsAscii(_part.text.back()) && next < words.size() && !IsAscii(words[next]);
      if (!isAtStart && !(isLineEnd && isJapanese)) _part.text += ' ';
      i = next - 1;
    }
  }

  void EndSpan() {
    if (_part.spans.empty() || _part.spans.back().to != Unended) return;
    _part.spans.back().to = _part.text.size();
    if (_part.spans.back().from == _part.text.size()) _part.spans.pop_back();
  }
  void EndPart() {
    EndSpan();
    while (!_part.text.empty() && IsBlank(_part.text.back())) _part.text.pop_back();
    std::erase_if(_part.spans, [&](PageSpan& span) {
      span.to = std::min(span.to, _part.text.size());
      return span.from >= span.to;
    });
    if (!_part.text.empty()) _parts.push_back(std::move(_part));
    _part = {};
  }

  static constexpr std::size_t Unended = static_cast<std::size_t>(-1);
  std::string_view _html;
  std::vector<PagePart> _parts;
  PagePart _part;
};

}  // namespace

std::vector<PagePart> ReadPage(std::string_view html) { return PageReader(html).Read(); }

}  // namespace velden
