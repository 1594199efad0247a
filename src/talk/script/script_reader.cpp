#include "talk/script/script_reader.h"

#include <algorithm>

namespace velden {
namespace {

constexpr std::size_t Nowhere = std::string_view::npos;
constexpr std::size_t DeepestJumps = 1000;
constexpr std::string_view HeaderOpen = "<header>", HeaderClose = "</header>", LabelOpen = "<label",
                           LabelClose = "</label>", ChoiceClose = "</choice>", AnswerOpen = "<answer",
                           AnswerClose = "</answer>";

std::int32_t BreaksIn(std::string_view text) { return static_cast<std::int32_t>(std::ranges::count(text, '\n')); }

String WithoutSpaces(std::string_view text) {
  if (text.find(' ') == Nowhere) return text.empty() ? String("") : String(text);
  std::string kept(text);
  std::erase(kept, ' ');
  return kept;
}

// "<label, NAME>BODY" without its closing tag.
struct NamedBlock {
  explicit NamedBlock(std::string_view block) {
    std::size_t end = std::min(block.find('>'), block.size());
    std::string_view head = block.substr(0, end);
    std::size_t comma = head.find(',');
    name = WithoutSpaces(comma == Nowhere ? "" : head.substr(comma + 1));
    body = block.substr(std::min(end + 1, block.size()));
    breaksBeforeBody = BreaksIn(head);
  }
  String name;
  std::string_view body;
  std::int32_t breaksBeforeBody;
};

// How many line breaks were cut out before this offset, together with the header or a label.
struct CutLines {
  std::size_t offset;
  std::int32_t count;
};

// Tells the file's line for an offset of the text. Ask for offsets in ascending order.
class LineCounter {
 public:
  LineCounter(std::string_view text, std::int32_t firstLine, std::span<const CutLines> cuts = {})
      : _text(text), _cuts(cuts), _line(firstLine) {}
  std::int32_t At(std::size_t offset) {
    _line += BreaksIn(_text.substr(_offset, offset - _offset));
    _offset = offset;
    for (; !_cuts.empty() && _cuts.front().offset <= offset; _cuts = _cuts.subspan(1)) _line += _cuts.front().count;
    return _line;
  }

 private:
  std::string_view _text;
  std::span<const CutLines> _cuts;
  std::size_t _offset = 0;
  std::int32_t _line;
};

Ref<const ScriptBlock> SplitItems(const String& source, std::int32_t firstLine, std::span<const CutLines> cuts,
                                  std::vector<ScriptFault>& faults) {
  auto block = New<ScriptBlock>();
  block->text = source;
  std::string_view text = block->text.view();
  block->items.reserve(std::ranges::count(text, '<') * 2 + 1);
  LineCounter lines(text, firstLine, cuts);
  bool mayFindChoiceClose = true;
  for (std::size_t at = 0, end = 0; at < text.size(); at = end) {
    ScriptItem item{.line = lines.At(at), .isTag = text[at] == '<'};
    end = text.find(item.isTag ? '>' : '<', at);
    if (item.isTag && end == Nowhere) {
      faults.push_back({item.line, ScriptProblem::OPEN_BRACKET});
      item.isTag = false;
    }
    end = item.isTag ? end + 1 : std::min(end, text.size());
    if (item.isTag) item.keyword = text.substr(at + 1, text.find_first_of(",>", at) - at - 1);

    if (item.keyword == "choice") {
      std::size_t close = mayFindChoiceClose ? text.find(ChoiceClose, end) : Nowhere;
      mayFindChoiceClose = close != Nowhere;
      if (mayFindChoiceClose) end = close + ChoiceClose.size();
    }
    if (item.keyword == "header" || item.keyword == "label" || (item.keyword == "choice" && !mayFindChoiceClose)) {
      faults.push_back({item.line, ScriptProblem::OPEN_BLOCK, item.keyword});
      continue;
    }
    item.text = text.substr(at, end - at);
    block->items.push_back(item);
  }
  return block;
}

void ReadHeader(std::string_view inside, std::int32_t line, TalkScript& script) {
  script.header = SplitItems(WithoutSpaces(inside), line, {}, script.faults);
  std::int32_t listLine = 0;
  for (const ScriptItem& item : script.header->items) {
    if (item.keyword == "resources")
      listLine = item.line;
    else if (item.keyword == "/resources")
      listLine = 0;
    else if (item.isTag)
      (listLine ? script.resources : script.settings).push_back(item);
  }
  if (listLine) script.faults.push_back({listLine, ScriptProblem::OPEN_BLOCK, "resources"});
}

// Cuts every block from `open` to `close` out of a text, and passes it, without `close`, to `take` with its line.
template <class Take>
std::string CutBlocks(std::string_view text, std::string_view open, std::string_view close, std::vector<CutLines>& cuts,
                      Take take) {
  std::string rest;
  rest.reserve(text.size());
  std::vector<CutLines> before = std::exchange(cuts, {});
  LineCounter lines(text, 1, before);
  std::size_t at = 0, passedCuts = 0;
  auto keepUpTo = [&](std::size_t end) {
    for (; passedCuts < before.size() && before[passedCuts].offset <= end; ++passedCuts)
      if (before[passedCuts].offset > at || (at == 0 && rest.empty()))
        cuts.push_back({rest.size() + before[passedCuts].offset - at, before[passedCuts].count});
    rest += text.substr(at, end - at);
  };
  while (true) {
    std::size_t begin = text.find(open, at);
    std::size_t end = begin == Nowhere ? Nowhere : text.find(close, begin);
    if (end == Nowhere) break;
    keepUpTo(begin);
    std::int32_t line = lines.At(begin);
    take(text.substr(begin, end - begin), line);
    at = end + close.size();
    cuts.push_back({rest.size(), lines.At(at) - line});
  }
  keepUpTo(text.size());
  return rest;
}

std::vector<String> AnswersOf(std::string_view block) {
  std::vector<String> answers;
  for (std::size_t at = block.find(AnswerOpen); at != Nowhere;) {
    std::size_t end = block.find(AnswerClose, at);
    if (end == Nowhere) break;
    NamedBlock answer(block.substr(at, end - at));
    if (!answer.name.IsNullOrEmpty()) answers.insert(answers.end(), {answer.name, String(answer.body)});
    at = block.find(AnswerOpen, end);
  }
  return answers;
}

}  // namespace

std::vector<String> ScriptItem::Arguments(bool keepsInnerSpaces) const {
  if (keyword == "choice") return AnswersOf(text);
  std::vector<String> arguments;
  if (!isTag) return arguments;
  for (std::size_t at = keyword.size() + 1; text[at] == ',';) {
    std::size_t end = text.find_first_of(",>", at + 1);
    std::string_view argument = text.substr(at + 1, end - at - 1);
    arguments.push_back(keepsInnerSpaces ? String(argument).Trim() : WithoutSpaces(argument));
    at = end;
  }
  return arguments;
}

TalkScript ReadTalkScript(std::string_view text) {
  TalkScript script;
  std::vector<CutLines> cuts;
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  std::string rest = CutBlocks(text, HeaderOpen, HeaderClose, cuts, [&](std::string_view block, std::int32_t line) {
    if (script.header)
      script.faults.push_back({line, ScriptProblem::SECOND_HEADER});
    else
      ReadHeader(block.substr(HeaderOpen.size()), line, script);
  });
  rest = CutBlocks(rest, LabelOpen, LabelClose, cuts, [&](std::string_view block, std::int32_t line) {
    NamedBlock label(block);
    if (script.labels.contains(label.name)) script.faults.push_back({line, ScriptProblem::SECOND_LABEL, label.name});
    std::size_t known = script.faults.size();
    script.labels[label.name] = SplitItems(WithoutSpaces(label.body), line + label.breaksBeforeBody, {}, script.faults);
    for (ScriptFault& fault : std::span(script.faults).subspan(known))
      if (fault.problem == ScriptProblem::OPEN_BLOCK && fault.name == "label") fault.line = line;  // not the inner one
  });
  script.body = SplitItems(rest, 1, cuts, script.faults);
  return script;
}

Ref<const ScriptBlock> ReadScriptBlock(const String& text) {
  std::vector<ScriptFault> faults;
  return SplitItems(text, 1, {}, faults);
}

bool ScriptQueue::PutInFront(const Ref<const ScriptBlock>& block) {
  if (_partlyRead.size() >= DeepestJumps) return false;
  if (block && !block->items.empty()) _partlyRead.push_back({block});
  return true;
}

void ScriptQueue::Replace(const Ref<const ScriptBlock>& block) {
  _partlyRead.clear();
  PutInFront(block);
}

Ref<const ScriptItem> ScriptQueue::Take() {
  if (_partlyRead.empty()) return nullptr;
  PartlyRead& current = _partlyRead.back();
  Ref<const ScriptItem> item(&current.block->items[current.next++], current.block.block());
  if (current.next == current.block->items.size()) _partlyRead.pop_back();
  return item;
}

std::span<const ScriptItem> ScriptQueue::Ahead() const {
  if (_partlyRead.empty()) return {};
  return std::span(_partlyRead.back().block->items).subspan(_partlyRead.back().next);
}

}  // namespace velden
