#include "tools/editor/next_figure.h"

#include <algorithm>
#include <array>

#include "talk/script/script_figures.h"
#include "talk/script/talk_script_utility.h"
#include "tools/editor/editor_lists.h"
#include "tools/editor/script_ways.h"
#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

constexpr int Places = std::size(PlaceNames);

struct StageBefore {
  std::array<String, Places> units;  // as their entrances name them; null: nobody stands there
  // How lately somebody spoke there: twice the number of his last speech. Who enters ranks next to the last speaker.
  std::array<int, Places> spoke{};
  int speeches = 0;
  int camera;

  StageBefore(std::span<const ScriptRow> rows, int firstCamera) : camera(firstCamera) {
    for (const ScriptRow& row : rows) {
      if (auto move = FigureMoveOf(row.Item())) {
        units[move->place] = move->enters ? ValueOf(row, 0) : String();
        spoke[move->place] = std::max(2 * speeches - 1, 0);
      } else if (row.Keyword() == "talkHeader") {
        if (auto place = SpeakersPlaceIn(row.Item())) spoke[*place] = 2 * ++speeches;
      } else if (row.Keyword() == "cameraType") {
        camera = TalkScriptUtility::FirstInt(ValueOf(row, 0).view());
      }
    }
  }

  bool IsTaken(int place) const { return !units[place].IsNull(); }
  bool HasJustSpoken(int place) const { return speeches > 0 && spoke[place] == 2 * speeches; }
  std::optional<int> LastSpeakersPlace() const {
    std::optional<int> last;
    for (int place = 0; place < Places; ++place)
      if (IsTaken(place) && (!last || spoke[place] > spoke[*last])) last = place;
    return last;
  }
  bool Has(const String& name) const {
    return std::ranges::any_of(units, [&](const String& unit) {
      return !unit.IsNull() && TalkScriptEditorLists::DisplayNameOf(unit) == name;
    });
  }

  // As this camera shows them, and then wherever there is room.
  int FreePlace() const {
    constexpr int Left = 0, Right = 1, Center = 2;
    auto places = camera == 0 ? std::array{Center, Left, Right} : std::array{Left, Right, Center};
    auto isFree = [this](int place) { return !IsTaken(place); };
    auto free = std::ranges::find_if(places, isFree);
    return free == places.end() ? places.front() : *free;
  }
};

// Of those who aren't on the stage: who speaks next from here on, else who spoke before, else the first of the list.
String UnitToEnter(const std::vector<ParamChoice>& units, const StageBefore& stage, std::span<const ScriptRow> rows,
                   int at) {
  std::vector<String> names;
  for (const ParamChoice& unit : units) names.push_back(TalkScriptEditorLists::DisplayNameOf(unit.written));
  for (std::span<const ScriptRow> part : {rows.subspan(at), rows.first(at)})
    for (const ScriptRow& row : part) {
      String name = row.Keyword() == "talkHeader" ? ValueOf(row, 0).Trim() : String("");
      auto found = std::ranges::find(names, name);
      if (found != names.end() && !stage.Has(name)) return units[found - names.begin()].written;
    }
  auto free = std::ranges::find_if(names, [&](const String& name) { return !stage.Has(name); });
  return free == names.end() ? String("") : units[free - names.begin()].written;
}

}  // namespace

std::optional<int> NextSpeakersPlace(std::span<const ScriptRow> before) {
  StageBefore stage(before, 0);
  std::optional<int> next;
  for (int place = 0; place < Places; ++place)
    if (stage.IsTaken(place) && !stage.HasJustSpoken(place) && (!next || stage.spoke[place] > stage.spoke[*next]))
      next = place;
  return next ? next : stage.LastSpeakersPlace();
}

String OtherSpeaker(std::span<const ScriptRow> before) {
  String last = "", other = "";
  for (const ScriptRow& row : before) {
    String name = row.Keyword() == "talkHeader" ? ValueOf(row, 0).Trim() : String("");
    if (!name.IsNullOrEmpty() && name != last) other = std::exchange(last, name);
  }
  return other;
}

String WithLikelyFigure(const ScriptRow& added, const EditedScript& script, int at) {
  constexpr std::string_view Entrances[] = {"charaIn", "monsterIn", "silhouetteIn"};
  std::span<const ScriptRow> rows = script.rows();
  StageBefore stage(WayTo(rows, at), script.settings.camera);
  ScriptRow likely = added;
  if (std::ranges::count(Entrances, added.Keyword())) {
    if (added.Keyword() != "silhouetteIn")
      if (String unit = UnitToEnter(ChoicesOf(PanelOf(added).params[0], added), stage, rows, at); !unit.IsNullOrEmpty())
        likely.text = TextWith(likely, 0, unit);
    return likely.With(1, ToText(stage.FreePlace()));
  }
  if (auto place = stage.LastSpeakersPlace(); place && NeedsFigure(added.Item())) return likely.With(0, ToText(*place));
  return added.text;
}

bool IsOnlyRenamed(const EditedScript& script, std::span<const int> speeches, const String& name) {
  using Lists = TalkScriptEditorLists;
  String old = ValueOf(script.rows()[speeches.front()], 0);
  bool isKnown = Lists::IsRider(name) || Lists::MessageSoundOf(name) != 0 || !Lists::LabelColorOf(name).IsNullOrEmpty();
  if (old.IsNullOrEmpty() || name.IsNullOrEmpty() || isKnown) return false;
  for (int i = 0; i < script.Count(); ++i) {
    if (script.rows()[i].Keyword() != "talkHeader") continue;
    String speaker = ValueOf(script.rows()[i], 0);
    if (std::ranges::count(speeches, i) ? speaker != old : speaker == old || speaker == name) return false;
  }
  return true;
}

void GiveLipsTo(EditedScript& script, int entrance) {
  constexpr std::size_t Lips = 2;
  auto place = FigureMoveOf(script.rows()[entrance].Item())->place;
  String name = TalkScriptEditorLists::DisplayNameOf(ValueOf(script.rows()[entrance], 0));
  for (int speech : SpeechesBehindEntrance(script.rows(), entrance)) {
    const ScriptRow& row = script.rows()[speech];
    if (ValueOf(row, 0) != name || SpeakersPlaceIn(row.Item())) continue;
    script.SetText(speech, row.With(Lips, ToText(place + 1)));
  }
}

}  // namespace velden
