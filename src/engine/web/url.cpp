#include "engine/web/url.h"

#include <curl/curl.h>

#include <memory>

namespace velden {
namespace {

constexpr std::string_view Digits = "0123456789ABCDEF";

bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
bool IsPlain(char c) {
  return IsLetter(c) || (c >= '0' && c <= '9') || std::string_view("-_.~").find(c) != std::string_view::npos;
}

String Escape(const String& text, std::string_view kept) {
  std::string escaped;
  for (char c : text.view()) {
    auto byte = static_cast<unsigned char>(c);
    if (IsPlain(c) || kept.find(c) != kept.npos)
      escaped += c;
    else
      escaped += {'%', Digits[byte >> 4], Digits[byte & 15]};
  }
  return escaped;
}

std::size_t DigitOf(char c) { return Digits.find(static_cast<char>(c >= 'a' && c <= 'f' ? c - 'a' + 'A' : c)); }

// Cuts `text` off at `mark`, and returns what follows it.
std::string_view CutFrom(std::string_view& text, char mark) {
  std::size_t at = text.find(mark);
  if (at == text.npos) return {};
  std::string_view rest = text.substr(at + 1);
  text = text.substr(0, at);
  return rest;
}

}  // namespace

Url Url::Parse(const String& text) {
  std::string_view rest = text.view();
  std::size_t end = rest.find("://");
  if (end == rest.npos || end == 0 || !IsLetter(rest[0])) return {};
  Url url;
  url.scheme = String(rest.substr(0, end)).ToLower();
  rest.remove_prefix(end + 3);
  url.fragment = CutFrom(rest, '#');
  url.query = CutFrom(rest, '?');
  std::size_t path = std::min(rest.find('/'), rest.size());
  url.host = String(rest.substr(0, path)).ToLower();
  url.path = rest.substr(path);
  return url;
}

String ResolveUrl(const String& base, const String& link) {
  if (!Url::Parse(link).scheme.IsNullOrEmpty()) return link;
  std::unique_ptr<CURLU, void (*)(CURLU*)> url(curl_url(), curl_url_cleanup);
  char* text = nullptr;
  if (curl_url_set(url.get(), CURLUPART_URL, base.str().c_str(), 0) ||
      curl_url_set(url.get(), CURLUPART_URL, link.str().c_str(), 0) || curl_url_get(url.get(), CURLUPART_URL, &text, 0))
    return "";
  String resolved = text;
  curl_free(text);
  return resolved;
}

String EscapeUrl(const String& url) { return Escape(url, ";/?:@&=+$,#[]!'()*"); }
String EscapeUrlValue(const String& value) { return Escape(value, ""); }

String UnescapeUrl(const String& text) {
  std::string plain;
  std::string_view rest = text.view();
  while (!rest.empty()) {
    std::size_t high = rest.size() > 2 ? DigitOf(rest[1]) : rest.npos,
                low = rest.size() > 2 ? DigitOf(rest[2]) : rest.npos;
    bool isEscaped = rest[0] == '%' && high != rest.npos && low != rest.npos;
    plain += isEscaped ? static_cast<char>(high << 4 | low) : rest[0];
    rest.remove_prefix(isEscaped ? 3 : 1);
  }
  return plain;
}

}  // namespace velden
