// Turns a writer's plain text into the body of a script.
#include <optional>

#include "engine/ui/player_text.h"
#include "engine/values/containers.h"
#include "engine/values/utf8.h"
#include "talk/script/talk_script_utility.h"

namespace velden {
namespace {

constexpr std::string_view TouchPiece = "<touch>", PausePiece = "<wait,0.2>";

bool IsCuttingMark(char32_t character) {
  return std::u32string_view(U"、。！？").find(character) != std::u32string_view::npos;
}

// The name in "【名前】"; none if it has characters that don't belong to words.
std::optional<std::string_view> SpeakerOf(std::string_view line) {
  constexpr std::string_view Open = "【";
  std::size_t close = line.find("】");
  if (!line.starts_with(Open) || close == line.npos) return {};
  std::string_view name = line.substr(Open.size(), close - Open.size());
  for (std::string_view rest = name; !rest.empty();)
    if (!IsWordCharacter(TakeCharacter(rest))) return {};
  return name;
}

class ScenarioPieces {
 public:
  explicit ScenarioPieces(bool pausesAtMarks) : _pausesAtMarks(pausesAtMarks) {}

  void AddLine(std::string_view line) {
    if (line.empty())
      EndParagraph();
    else if (auto speaker = SpeakerOf(line))
      AddSpeaker(*speaker);
    else if (!line.starts_with("//"))
      AddText(line);
  }

  String Joined() const {
    std::string all;
    for (const std::string& piece : _pieces) all += piece;
    return all;
  }

 private:
  std::string_view Last() const { return _pieces.empty() ? std::string_view() : _pieces.back(); }
  bool LastHas(std::string_view part) const { return Last().find(part) != std::string_view::npos; }

  void EndParagraph() {
    while (LastHas(PausePiece)) _pieces.pop_back();
    if (Last().ends_with('\n')) _pieces.back().pop_back();
    if (!Last().empty() && !LastHas(TouchPiece)) _pieces.emplace_back(TouchPiece);
  }

  void AddSpeaker(std::string_view name) {
    bool isNarration = name == "ナレーション";
    if (isNarration) name = "";
    if (name == "名札ナシ") name = "　";
    _header = Format("<talkHeader,{0},1,0,{1},44,0,#FFFFFF,#88735d,000,1,0>", name, isNarration ? 3 : 0).str();
    _pieces.push_back(_header);
  }

  void AddText(std::string_view line) {
    if (LastHas(TouchPiece) && !_header.empty()) _pieces.push_back(_header);
    if (!_pausesAtMarks) return void(_pieces.push_back(std::string(line) + "\n"));
    while (!line.empty()) {
      std::string_view rest = line;
      bool hasMark = false;
      for (std::string_view next = rest; !next.empty(); rest = next) {
        bool isMark = IsCuttingMark(TakeCharacter(next));
        if (hasMark && !isMark) break;
        hasMark = isMark;
      }
      _pieces.push_back(std::string(line.substr(0, line.size() - rest.size())) + (rest.empty() ? "\n" : ""));
      if (hasMark) _pieces.emplace_back(PausePiece);
      line = rest;
    }
  }

  bool _pausesAtMarks;
  std::vector<std::string> _pieces;
  std::string _header;  // the header of the last speaker
};

}  // namespace

String TalkScriptUtility::ScriptOfPlainText(std::string_view scenarioText, bool pausesAtMarks) {
  ScenarioPieces pieces(pausesAtMarks);
  for (const String& line : String(scenarioText).Replace("\r\n", "\n").Replace("\r", "\n").Split("\n"))
    pieces.AddLine(line.view());
  return pieces.Joined();
}

}  // namespace velden
