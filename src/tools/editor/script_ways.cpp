#include "tools/editor/script_ways.h"

#include <algorithm>
#include <set>

#include "talk/script/script_figures.h"
#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

using Way = std::vector<int>;  // the rows that were played, in their order
using Visit = Action<int, const Way&>;

// Goes through a script with the game's own queue, and tells of each tag before it is played. Of ways that meet in a
// label one goes on.
class WayPlayer {
 public:
  WayPlayer(std::span<const ScriptRow> rows, const Visit& visit) : _rows(rows), _visit(visit) {
    std::string lines;
    for (const ScriptRow& row : rows) lines += InOneLine(row.text);
    _script = ReadTalkScript(lines);
  }
  void Play() { PlayFrom(_script.body, {}); }

 private:
  void PlayFrom(const Ref<const ScriptBlock>& block, Way way) {
    constexpr std::size_t Longest = 20'000;  // a label may lead to itself
    ScriptQueue queue;
    queue.Replace(block);
    while (way.size() < Longest) {
      Ref<const ScriptItem> item = queue.Take();
      if (!item) return;
      if (!item->isTag) continue;
      int row = item->line - 1;
      _visit(row, way);
      way.push_back(row);
      if (item->keyword == "goto") queue.PutInFront(BodyOf(ValueOf(_rows[row], 0)));
      if (item->keyword != "choice" && item->keyword != "randomGoto") continue;
      std::vector<String> labels = item->Arguments();  // each with its answer or weight
      for (std::size_t i = 0; i + 1 < labels.size(); i += 2)
        if (_entered.insert(labels[i]).second) PlayFrom(BodyOf(labels[i]), way);
      return;
    }
  }
  Ref<const ScriptBlock> BodyOf(const String& label) const {
    auto found = _script.labels.find(label);
    return found == _script.labels.end() ? nullptr : found->second;
  }

  std::span<const ScriptRow> _rows;
  const Visit& _visit;
  TalkScript _script;
  std::set<String> _entered;
};

}  // namespace

std::string InOneLine(const String& text) { return text.Replace("\r", "").Replace("\n", " ").str() + "\n"; }

std::vector<int> SpeechesBehindEntrance(std::span<const ScriptRow> rows, int entrance) {
  std::span<const ScriptRow> behind = rows.subspan(entrance);
  auto place = FigureMoveOf(behind.front().Item())->place;
  std::set<int> found;
  WayPlayer(behind, [&](int row, const Way& way) {
    auto isMoveThere = [&](int played) {
      auto move = FigureMoveOf(behind[played].Item());
      return move && move->place == place;
    };
    if (behind[row].Keyword() == "talkHeader" && !found.contains(entrance + row) &&
        std::none_of(way.begin() + 1, way.end(), isMoveThere))
      found.insert(entrance + row);
  }).Play();
  return {found.begin(), found.end()};
}

std::vector<ScriptRow> WayTo(std::span<const ScriptRow> rows, int place) {
  std::vector<ScriptRow> marked(rows.begin(), rows.end()), way(rows.begin(), rows.begin() + place);
  marked.insert(marked.begin() + place, {.text = "<here>"});
  marked.push_back({.text = "</label>"});  // whose end may be yet to come
  bool isFound = false;
  WayPlayer(marked, [&](int row, const Way& each) {
    if (row != place || std::exchange(isFound, true)) return;
    way.clear();
    for (int played : each) way.push_back(marked[played]);
  }).Play();
  return way;
}

}  // namespace velden
