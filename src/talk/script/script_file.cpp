#include "talk/script/script_file.h"

#include <algorithm>
#include <map>
#include <set>

#include "engine/assets/asset.h"
#include "net/codec/packed.h"
#include "talk/script/script_content.h"
#include "talk/script/script_figures.h"
#include "talk/script/tag_kinds.h"

namespace velden {
namespace {

constexpr std::string_view PlainKind = "talk", PackedKind = "bytes";

// How the header's entry for a resource begins, by TalkResource.
constexpr std::string_view EntryHeads[] = {"",
                                           "",
                                           "<chara,",
                                           "<monster,",
                                           "<sprite,bg,",
                                           "<sprite,item,",
                                           "<sprite,2d,",
                                           "<sprite,crystal,",
                                           "<sprite,silhouette,",
                                           "<itemEffect,",
                                           "<bgEffect,",
                                           "<sound,character_voice,",
                                           "<sound,monster_sound,",
                                           "<sound,trust_voice,"};
static_assert(std::size(EntryHeads) == static_cast<std::size_t>(TalkResource::TRUST_VOICE) + 1);

constexpr std::string_view EntryKeywords[] = {"chara",  "monster",    "sprite",  "sound",
                                              "effect", "itemEffect", "bgEffect"};
constexpr std::string_view SettingKeywords[] = {"fullscreen-blackout", "fullscreen-transparence", "title", "camera"};
constexpr std::string_view EditorKeywords[] = {"size", "/size"};  // the editor writes them, and the player skips them

constexpr std::string_view Markers[] = {"[Player]", "[BreedUnit]", "[BreedBG]"};  // beside [Param,0]

class ScriptCheck {
 public:
  explicit ScriptCheck(std::string_view text) : _script(ReadTalkScript(text)) {}

  std::vector<ScriptFault> Run() {
    for (const ScriptItem& entry : _script.resources) {
      if (!std::ranges::count(EntryKeywords, entry.keyword)) AddUnknown(entry);
      _entries.insert(entry.text);
      if (auto arguments = entry.Arguments(); entry.keyword == "sound" && arguments.size() > 1)
        _sounds.insert(arguments[0]);
    }
    for (const ScriptItem& setting : _script.settings) CheckSetting(setting);
    CheckBlock(*_script.body);
    for (auto& [name, body] : _script.labels) CheckBlock(*body);
    for (const ScriptItem& entry : _script.resources) CheckCast(entry);
    FindFigureFaults(_script, _script.faults);
    std::ranges::stable_sort(_script.faults, {}, &ScriptFault::line);
    return std::move(_script.faults);
  }

 private:
  void Add(const ScriptItem& item, ScriptProblem problem, const String& name = "") {
    _script.faults.push_back({item.line, problem, name});
  }
  void AddUnknown(const ScriptItem& item) { Add(item, ScriptProblem::UNKNOWN_TAG, item.keyword); }

  void CheckSetting(const ScriptItem& setting) {
    if (!std::ranges::count(SettingKeywords, setting.keyword)) AddUnknown(setting);
    if (setting.keyword != "camera") return;
    std::vector<String> arguments = setting.Arguments();
    CheckCamera(setting, arguments.empty() ? String("") : arguments[0]);
  }

  void CheckCamera(const ScriptItem& item, const String& camera) {
    constexpr std::string_view Cameras[] = {"0", "1", "2"};
    if (!std::ranges::count(Cameras, camera.view())) Add(item, ScriptProblem::NO_CAMERA, camera);
  }

  // Every figure that the header loads has to enter.
  void CheckCast(const ScriptItem& entry) {
    if (entry.keyword != "chara" && entry.keyword != "monster") return;
    std::vector<String> arguments = entry.Arguments();
    if (!arguments.empty() && !_entered.contains(arguments[0])) Add(entry, ScriptProblem::NEVER_ENTERS, arguments[0]);
  }

  void CheckBlock(const ScriptBlock& block) {
    for (const ScriptItem& item : block.items) {
      CheckMarkers(item);
      if (!item.isTag || std::ranges::count(EditorKeywords, item.keyword)) continue;
      if (const TagKind* kind = FindTagKind(item.keyword))
        CheckTag(item, *kind);
      else
        AddUnknown(item);
    }
    auto item = std::ranges::find_if(block.items, [this](const ScriptItem& each) { return EndsBlock(each); });
    if (item == block.items.end()) return;
    std::string_view leaving = item->keyword;
    while (++item != block.items.end()) {
      std::size_t begin = item->text.find_first_not_of(" \t\r\n");
      if (begin == item->text.npos) continue;
      auto breaks = static_cast<std::int32_t>(std::ranges::count(item->text.substr(0, begin), '\n'));
      return _script.faults.push_back({item->line + breaks, ScriptProblem::NEVER_READ, leaving});
    }
  }

  // In texts to be read, letters in brackets must be a known marker.
  void CheckMarkers(const ScriptItem& item) {
    constexpr std::string_view Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz",
                               Read[] = {"talkHeader", "prologue", "epilogue"};
    if (item.isTag && !std::ranges::count(Read, item.keyword)) return;
    for (std::size_t at = item.text.find('['); at != item.text.npos; at = item.text.find('[', at + 1)) {
      std::size_t end = item.text.find_first_not_of(Letters, at + 1);
      if (end == item.text.npos || end == at + 1 || item.text[end] != ']') continue;
      std::string_view marker = item.text.substr(at, end + 1 - at);
      if (!std::ranges::count(Markers, marker)) Add(item, ScriptProblem::UNKNOWN_MARKER, marker);
    }
  }

  // <choice> and <randomGoto> play their label instead of the rest. So what follows a <goto> to such a label is lost,
  // too.
  bool EndsBlock(const ScriptItem& item) {
    bool isChoice = item.keyword == "choice", isGoto = item.keyword == "goto";
    if (!isChoice && !isGoto && item.keyword != "randomGoto") return false;
    std::vector<String> arguments = item.Arguments();
    if (isGoto) return !arguments.empty() && NeverReturns(arguments[0]);
    bool leaves = false;
    for (std::size_t i = 0; i + 1 < arguments.size(); i += 2) {
      if (!_script.labels.contains(arguments[i])) return false;  // a missing label is reported separately
      leaves |= isChoice || TalkScriptUtility::FirstInt(arguments[i + 1].view()) > 0;
    }
    return leaves;
  }

  bool NeverReturns(const String& label) {
    auto [known, isNew] = _neverReturning.try_emplace(label, false);  // labels may lead to each other
    auto block = _script.labels.find(label);
    if (isNew && block != _script.labels.end())
      known->second =
          std::ranges::any_of(block->second->items, [this](const ScriptItem& item) { return EndsBlock(item); });
    return known->second;
  }

  void CheckTag(const ScriptItem& item, const TagKind& kind) {
    std::vector<String> arguments = item.Arguments(kind.keepsInnerSpaces);
    if (item.keyword == "choice") {
      CheckAnswers(item, arguments.size() / 2);
    } else if (item.text.find('<', 1) != item.text.npos) {
      return Add(item, ScriptProblem::OPEN_BRACKET);
    }
    if (kind.sound && !_sounds.contains(kind.sound))
      Add(item, ScriptProblem::NOT_IN_HEADER, Format("<sound,{0},...>", kind.sound));
    for (std::size_t i = 0; i < arguments.size(); ++i)
      if (const ArgumentKind* argument = kind.ArgumentAt(i)) {
        CheckResource(item, argument->resource, arguments[i]);
        item.keyword == "cameraType" ? CheckCamera(item, arguments[i]) : CheckValue(item, argument->type, arguments[i]);
      }
    const ArgumentKind* first = kind.ArgumentAt(0);
    bool needsResource = first && first->type == ArgumentType::RESOURCE && first->resource != TalkResource::LABEL;
    if (needsResource && (arguments.empty() || arguments[0].IsNullOrEmpty()))
      Add(item, ScriptProblem::NOTHING_CHOSEN, item.keyword);
    if (item.keyword == "charaIn" || item.keyword == "monsterIn")
      _entered.insert(arguments.empty() ? String("") : arguments[0]);
    if (item.keyword == "title" && !std::ranges::count(_script.settings, "title", &ScriptItem::keyword))
      Add(item, ScriptProblem::NO_TITLE);
  }

  // The player would take the first number in the text, or 0, and black for an unknown color.
  void CheckValue(const ScriptItem& item, ArgumentType type, const String& text) {
    bool isNumber = type == ArgumentType::INTEGER || type == ArgumentType::REAL || type == ArgumentType::MEMBER;
    float number = 0;
    if (text.IsNullOrEmpty()) return;
    if (isNumber && (!TryParse(text.view(), number) || text.StartsWith("."))) Add(item, ScriptProblem::NO_NUMBER, text);
    if (type == ArgumentType::COLOR &&
        TalkScriptUtility::FindColorCode(TalkScriptUtility::CodeOfColorName(text.view())).empty())
      Add(item, ScriptProblem::NO_COLOR, text);
  }

  void CheckAnswers(const ScriptItem& choice, std::size_t readCount) {
    std::size_t writtenCount = String(choice.text).Split("<answer").Length() - 1;
    if (writtenCount > readCount)
      Add(choice, ScriptProblem::OPEN_ANSWER);
    else if (readCount == 0)
      Add(choice, ScriptProblem::NO_ANSWERS);
    if (readCount > MaxAnswers) Add(choice, ScriptProblem::SURPLUS_ANSWERS, ToText(MaxAnswers));
  }

  void CheckResource(const ScriptItem& item, TalkResource resource, const String& id) {
    if (resource == TalkResource::LABEL) {
      if (!_script.labels.contains(id)) Add(item, ScriptProblem::UNKNOWN_LABEL, id);
    } else if (resource != TalkResource::NONE && !id.IsNullOrEmpty()) {
      std::string_view head = id == "[BreedBG]" ? "<sprite," : EntryHeads[static_cast<std::size_t>(resource)];
      if (String entry = Format("{0}{1}>", head, id); !_entries.contains(entry.view()))
        Add(item, ScriptProblem::NOT_IN_HEADER, entry);
    }
  }

  TalkScript _script;
  std::set<std::string_view> _entries;
  std::set<String> _sounds, _entered;
  std::map<String, bool> _neverReturning;  // by label: what follows a <goto> to it is never read
};

}  // namespace

void ReadAsset(const AssetSource& from, Ref<MasterTalkScriptRecord>& to) {
  if (from.kind == PlainKind) to = New<MasterTalkScriptRecord>(String(from.bytes));
  if (from.kind == PackedKind) to = DecodePacked<MasterTalkScriptRecord>(from.bytes);
}

std::vector<ScriptFault> CheckTalkScript(std::string_view text) { return ScriptCheck(text).Run(); }

void PackTalkScript(AssetSource& asset, std::vector<std::string>& problems) {
  if (asset.kind != PlainKind) return;
  for (const auto& faults : {CheckTalkScript(asset.bytes), CheckTalkContent(asset.bytes, asset.name)})
    for (const ScriptFault& fault : faults)
      problems.push_back(Format("{0}:{1}: {2}", asset.origin, fault.line, fault.What()).str());
  asset.kind = PackedKind;
  asset.bytes = EncodePacked(New<MasterTalkScriptRecord>(String(asset.bytes)));
}

}  // namespace velden
