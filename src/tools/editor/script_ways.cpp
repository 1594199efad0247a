#include "tools/editor/script_ways.h"

#include <algorithm>
#include <set>

#include "talk/script/script_figures.h"
#include "talk/script/talk_script_utility.h"
#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

// Goes through a script with the game's own queue.
class WayPlayer {
 public:
  WayPlayer(std::span<const ScriptRow> rows, const Action<int, const ScriptWay&>& visit) : _rows(rows), _visit(visit) {
    std::string lines;
    for (const ScriptRow& row : rows) lines += InOneLine(row.text);
    _script = ReadTalkScript(lines);
  }
  void Play() { PlayFrom(_script.body, {}); }

 private:
  void PlayFrom(const Ref<const ScriptBlock>& block, ScriptWay way) {
    constexpr std::size_t Longest = 20'000;  // a label may lead to itself
    ScriptQueue queue;
    queue.Replace(block);
    while (way.rows.size() < Longest) {
      Ref<const ScriptItem> item = queue.Take();
      if (!item) return;
      if (!item->isTag) continue;
      int row = item->line - 1;
      _visit(row, way);
      way.rows.push_back(row);
      way.Play(_rows[row]);
      if (item->keyword == "goto") queue.PutInFront(BodyOf(ValueOf(_rows[row], 0)));
      if (item->keyword != "choice" && item->keyword != "randomGoto") continue;
      std::vector<String> labels = item->Arguments();  // each with its answer or weight
      for (std::size_t i = 0; i + 1 < labels.size(); i += 2)
        if (_entered.emplace(labels[i], way.lights).second) PlayFrom(BodyOf(labels[i]), way);
      return;
    }
  }
  Ref<const ScriptBlock> BodyOf(const String& label) const {
    auto found = _script.labels.find(label);
    return found == _script.labels.end() ? nullptr : found->second;
  }

  std::span<const ScriptRow> _rows;
  const Action<int, const ScriptWay&>& _visit;
  TalkScript _script;
  std::set<std::pair<String, ScriptWay::Lights>> _entered;
};

}  // namespace

void ScriptWay::Play(const ScriptRow& row) {
  if (auto move = FigureMoveOf(row.Item())) lights[move->place] = move->enters ? std::optional(Unlit) : std::nullopt;
  if (row.Keyword() != "charaPriority") return;
  auto number = [&](std::size_t argument) { return TalkScriptUtility::FirstInt(ValueOf(row, argument).view()); };
  int place = number(0);
  if (place >= 0 && place < std::ssize(lights) && lights[place]) lights[place] = number(1);
}

std::string InOneLine(const String& text) { return text.Replace("\r", "").Replace("\n", " ").str() + "\n"; }

void PlayAllWays(std::span<const ScriptRow> rows, const Action<int, const ScriptWay&>& visit) {
  WayPlayer(rows, visit).Play();
}

std::vector<int> SpeechesBehindEntrance(std::span<const ScriptRow> rows, int entrance) {
  std::span<const ScriptRow> behind = rows.subspan(entrance);
  auto place = FigureMoveOf(behind.front().Item())->place;
  std::set<int> found;
  PlayAllWays(behind, [&](int row, const ScriptWay& way) {
    auto isMoveThere = [&](int played) {
      auto move = FigureMoveOf(behind[played].Item());
      return move && move->place == place;
    };
    if (behind[row].Keyword() == "talkHeader" && !found.contains(entrance + row) &&
        std::none_of(way.rows.begin() + 1, way.rows.end(), isMoveThere))
      found.insert(entrance + row);
  });
  return {found.begin(), found.end()};
}

std::vector<ScriptRow> WayTo(std::span<const ScriptRow> rows, int place) {
  std::vector<ScriptRow> marked(rows.begin(), rows.end()), way(rows.begin(), rows.begin() + place);
  marked.insert(marked.begin() + place, {.text = "<here>"});
  marked.push_back({.text = "</label>"});  // whose end may be yet to come
  bool isFound = false;
  PlayAllWays(marked, [&](int row, const ScriptWay& each) {
    if (row != place || std::exchange(isFound, true)) return;
    way.clear();
    for (int played : each.rows) way.push_back(marked[played]);
  });
  return way;
}

}  // namespace velden
