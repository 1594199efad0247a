#include <regex>

#include "engine/draw/line_break.h"
#include "engine/ui/text_element.h"
#include "engine/values/utf8.h"
#include "frame/screens/ui_utility.h"

namespace velden {
namespace {

// Uses with a zero in their number ("10回") break as any text does.
struct EffectMark {
  EffectTextMark type;
  std::regex whole, broken;
};
const auto& EffectMarks() {
  static const EffectMark marks[] = {
      {EffectTextMark::TURN, std::regex("\\([1-9]*[0-9]ターン\\)"),
       std::regex("\\(\n*[1-9]*[0-9]\n*タ\n*ー\n*ン\n*\\)")},
      {EffectTextMark::CAN_NOT_REMOVE, std::regex("\\(解除不可\\)"), std::regex("\\(\n*解\n*除\n*不\n*可\n*\\)")},
      {EffectTextMark::USES, std::regex("\\([1-9]*[1-9]回\\)"), std::regex("\\(\n*[1-9]*[1-9]\n*回\n*\\)")}};
  return marks;
}

std::vector<std::string> LinesOf(const std::string& text) {
  std::vector<std::string> lines;
  for (const String& line : String(text).Split("\n"))
    if (!line.IsNullOrEmpty()) lines.push_back(line.str());
  return lines;
}

std::string JoinLines(const std::vector<std::string>& lines) {
  std::string text;
  for (const std::string& line : lines) text += (&line == &lines.front() ? "" : "\n") + line;
  return text;
}

// No word, no number with its unit and no pair of kanji is torn.
bool MayBreakBetween(char32_t last, char32_t next) {
  auto isKanji = [](char32_t code) { return code >= 0x4E00 && code <= 0x9FFF; };
  return CanBreakBetween(last, next) && !(isKanji(last) && isKanji(next));
}

class EffectText {
 public:
  explicit EffectText(TextElement& element)
      : _element(element), _boxWidth(element.transform().Size().x), _text(element.text->str()) {}

  // The last letter of a line never stands alone.
  void BreakLines() {
    std::vector<std::string> lines;
    for (const std::string& line : LinesOf(_text)) {
      std::string part;
      std::size_t end = 0;  // where the part may be cut; 0: nowhere
      char32_t last = 0;
      for (std::string_view rest = line; !rest.empty();) {
        std::string_view from = rest;
        char32_t next = TakeCharacter(rest);
        std::string longer = part + std::string(from.substr(0, from.size() - rest.size()));
        if (!part.empty() && MayBreakBetween(last, next)) end = part.size();
        if (!part.empty() && !rest.empty() && WidthOf(longer) > _boxWidth) {
          std::size_t cut = end ? end : part.size();
          lines.push_back(longer.substr(0, cut));
          longer.erase(0, cut);
          end = 0;
        }
        part = longer;
        last = next;
      }
      lines.push_back(part);
    }
    if (!lines.empty()) _text = JoinLines(lines);
  }

  // A mark that was broken is whole again, and moves to the next line where it no longer fits.
  void KeepMarksWhole(const EffectMark& mark) {
    JoinMarks(mark.broken);
    std::smatch found;
    auto lines = LinesOf(_text);
    for (std::string& line : lines)
      if (std::regex_search(line, found, mark.whole) && found.position() > 0 && WidthOf(line) > _boxWidth)
        line.insert(static_cast<std::size_t>(found.position()), "\n");
    if (!lines.empty()) _text = JoinLines(lines);
  }

  String Show() { return _element.text = String(_text); }

 private:
  float WidthOf(const std::string& text) {
    _element.text = String(text);
    return _element.PreferredWidth();
  }

  void JoinMarks(const std::regex& broken) {
    std::string joined;
    auto from = _text.cbegin();
    for (std::smatch mark; std::regex_search(from, _text.cend(), mark, broken); from = mark[0].second) {
      joined.append(from, mark[0].first);
      std::remove_copy(mark[0].first, mark[0].second, std::back_inserter(joined), '\n');
    }
    _text = joined.append(from, _text.cend());
  }

  TextElement& _element;
  float _boxWidth;
  std::string _text;
};

}  // namespace

String UiUtility::FitEffectText(Ptr<TextElement> element, EffectTextMark type) {
  EffectText text(*element);
  text.BreakLines();
  for (const EffectMark& mark : EffectMarks())
    if (static_cast<std::int32_t>(type) & static_cast<std::int32_t>(mark.type)) text.KeepMarksWhole(mark);
  return text.Show();
}
String UiUtility::FitEffectText(const String& text, Ptr<TextElement> element, EffectTextMark type) {
  element->text = text;
  return FitEffectText(element, type);
}

List<String> UiUtility::SplitNumberedText(const String& text) {
  static const std::regex Number("\u2460|\u2461|\u2462|\u2463|\u2464|\u2465|\u2466|\u2467|\u2468");
  auto items = List<String>::Empty();
  for (const std::string& line : LinesOf(text.str())) {
    if (std::regex_search(line, Number))
      items.Add(line);
    else if (items.IsNullOrEmpty())
      return items;
    else
      items[items.Count() - 1] += line;
  }
  return items;
}

}  // namespace velden
