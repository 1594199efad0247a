#include "tools/editor/script_header.h"

#include <algorithm>
#include <map>

#include "talk/script/script_reader.h"
#include "talk/script/tag_kinds.h"
#include "tools/editor/talk_effect_utility.h"

namespace velden {
namespace {

// How the entries of a kind of resource begin, in the order of their lines. Pictures share a line in the order of the
// script, whatever their kinds.
struct EntryLine {
  std::string_view begin, end = ">\r\n";
};
constexpr EntryLine LineOf(TalkResource resource) {
  switch (resource) {
    case TalkResource::RIDER:
      return {"<chara,"};
    case TalkResource::MONSTER:
      return {"<monster,"};
    case TalkResource::BG:
      return {"<sprite, bg,", ">"};
    case TalkResource::ITEM:
      return {"<sprite, item,", ">"};
    case TalkResource::IMAGE_2D:
      return {"<sprite, 2d,", ">"};
    case TalkResource::CRYSTAL:
      return {"<sprite, crystal,", ">"};
    case TalkResource::SILHOUETTE:
      return {"<sprite, silhouette,", ">"};
    case TalkResource::CHARACTER_VOICE:
      return {"<sound, character_voice,", ">"};
    case TalkResource::MONSTER_SOUND:
      return {"<sound, monster_sound,", ">"};
    case TalkResource::TRUST_VOICE:
      return {"<sound, trust_voice,", ">"};
    case TalkResource::ITEM_EFFECT:
      return {"<itemEffect,"};
    case TalkResource::BG_EFFECT:
      return {"<bgEffect,"};
    default:
      return {};
  }
}
constexpr bool IsSprite(TalkResource resource) { return LineOf(resource).begin.starts_with("<sprite"); }

constexpr std::string_view BreedBackground = "[BreedBG]";

class NeededResources {
 public:
  explicit NeededResources(std::span<const ScriptRow> rows) {
    for (const ScriptRow& row : rows)
      if (const TagKind* kind = FindTagKind(row.Keyword())) Add(row, *kind);
  }

  std::string Of(TalkResource resource) const {
    auto found = _entries.find(resource);
    return found == _entries.end() ? std::string() : found->second;
  }
  bool Sounds(std::string_view sound) const { return std::ranges::count(_sounds, sound); }
  bool usesFigureEffects = false;

 private:
  void Add(const ScriptRow& row, const TagKind& kind) {
    if (kind.sound) _sounds.push_back(kind.sound);
    std::vector<String> arguments = row.Arguments();
    for (std::size_t i = 0; i < arguments.size(); ++i) {
      const ArgumentKind* argument = kind.ArgumentAt(i);
      if (argument && LineOf(argument->resource).begin.size()) AddEntry(argument->resource, arguments[i]);
      if (argument && IsEffectSwitch(kind, i)) usesFigureEffects |= arguments[i] != "0";
    }
    std::string_view keyword = row.Keyword();
    usesFigureEffects |= keyword == "characterEffectStart" || keyword == "monsterEffectStart";
  }
  static bool IsEffectSwitch(const TagKind& kind, std::size_t argument) {
    TagFields fields = kind.fields();
    return argument < fields.size() && fields[argument].name == "IsUseEffect";
  }
  void AddEntry(TalkResource resource, const String& id) {
    if (id.IsNullOrEmpty() || id == BreedBackground) return;
    EntryLine line = LineOf(resource);
    std::string entry = Format("{0}{1}{2}", line.begin, id, line.end).str();
    std::string& entries = _entries[IsSprite(resource) ? TalkResource::BG : resource];
    if (entries.find(entry) == entries.npos) entries += entry;
  }

  std::map<TalkResource, std::string> _entries;
  std::vector<std::string_view> _sounds;
};

}  // namespace

ScriptSettings ReadScriptSettings(std::string_view header) {
  ScriptSettings settings;
  for (const ScriptItem& item : ReadTalkScript(header).settings) {
    std::vector<String> arguments = item.Arguments();
    if (item.keyword == "fullscreen-blackout" || item.keyword == "fullscreen-transparence")
      settings.isBlackout = item.keyword == "fullscreen-blackout";
    else if (item.keyword == "title" && !arguments.empty())
      settings.title = arguments[0];
    else if (item.keyword == "camera" && !arguments.empty())
      settings.camera = std::clamp(TalkScriptUtility::Str2int(arguments[0].view()), 0, 2);
  }
  return settings;
}

String ResourceEntries(std::span<const ScriptRow> rows, const String& fileName) {
  NeededResources needed(rows);
  std::string entries = needed.Of(TalkResource::RIDER) + needed.Of(TalkResource::MONSTER) +
                        needed.Of(TalkResource::BG) + "<sprite,[BreedBG]>\r\n";
  if (needed.Sounds("bgm")) entries += "<sound, bgm, bgm>";
  if (needed.Sounds("se")) entries += "<sound, se, se>";
  entries += Format("<sound, spse, {0}> ", SpSePathInfo::GetSpSeName(fileName)).view();
  for (TalkResource voices : {TalkResource::CHARACTER_VOICE, TalkResource::MONSTER_SOUND, TalkResource::TRUST_VOICE})
    entries += needed.Of(voices);
  if (needed.Sounds("env")) entries += "<sound, env, env>";
  for (std::string_view sound : {"chapterLimited", "chapterLimitedFade"})
    if (needed.Sounds(sound)) entries += Format("<sound, {0},Talk/{1}>", sound, fileName).view();
  if (needed.usesFigureEffects)
    for (const String& effect : TalkEffectUtility::AllEffectNames())
      entries += Format("<effect,{0}>\r\n", effect).view();
  return entries + needed.Of(TalkResource::ITEM_EFFECT) + needed.Of(TalkResource::BG_EFFECT);
}

String WriteScriptHeader(const String& resourceEntries, const ScriptSettings& settings) {
  std::string header = Format("<header>\r\n<resources>\r\n{0}</resources>\r\n", resourceEntries).str();
  header += settings.isBlackout ? "<fullscreen-blackout>\r\n" : "<fullscreen-transparence>\r\n";
  header += Format("<camera, {0}>\r\n", settings.camera).view();
  if (settings.title != ScriptSettings::NO_TITLE) header += Format("<title,{0}>\r\n", settings.title).view();
  return header + "</header>\r\n";
}

}  // namespace velden
