#include "tools/editor/script_header.h"

#include <algorithm>
#include <map>
#include <set>

#include "talk/effects/effect_presets.h"
#include "talk/script/script_reader.h"
#include "talk/script/tag_kinds.h"
#include "tools/editor/editor_lists.h"

namespace velden {
namespace {

// How the entries of each kind of resource begin, in the order of their lines. All kinds of pictures share a line, in
// the script's order.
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
  bool UsesSound(std::string_view sound) const { return std::ranges::count(_sounds, sound); }

  // Effects that the used presets may start, for every figure of the script, since some have their own.
  std::set<String> FigureEffects() const {
    std::set<String> templates;
    for (const String& preset : _presets)
      for (const String& figure : _figures)
        for (const TalkEffectParameter& effect : ResolveTalkEffectPreset(figure, preset).TalkEffectParameters)
          templates.insert(TalkEffectFiles::TemplatePathOf(effect));
    return templates;
  }

 private:
  void Add(const ScriptRow& row, const TagKind& kind) {
    if (kind.sound) _sounds.push_back(kind.sound);
    std::vector<String> arguments = row.Arguments();
    for (std::size_t i = 0; i < arguments.size(); ++i) {
      const ArgumentKind* argument = kind.ArgumentAt(i);
      if (argument && LineOf(argument->resource).begin.size()) AddEntry(argument->resource, arguments[i]);
    }
    std::string_view keyword = row.Keyword();
    if (keyword == "characterEffectStart" || keyword == "monsterEffectStart")
      _presets.insert(ArgumentNamed("Preset", row, kind));
    if (keyword != "charaIn" && keyword != "monsterIn") return;
    String id = ValueOf(row, 0);
    _figures.insert(keyword == "charaIn" ? "pl_" + TalkScriptEditorLists::RiderModelOf(id)
                                         : "mo_" + TalkScriptEditorLists::MonsterModelOf(id));
    if (ArgumentNamed("IsUseEffect", row, kind) != "0") _presets.insert(ArgumentNamed("EffectPreset", row, kind));
  }
  static String ArgumentNamed(std::string_view argument, const ScriptRow& row, const TagKind& kind) {
    return ValueOf(row, std::ranges::find(kind.fields(), argument, &TagField::name) - kind.fields().begin());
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
  std::set<String> _presets, _figures;
};

String BlackoutTag(const ScriptSettings& settings) {
  return settings.isBlackout ? "<fullscreen-blackout>" : "<fullscreen-transparence>";
}
String CameraTag(const ScriptSettings& settings) { return Format("<camera, {0}>", settings.camera); }
String TitleTag(const ScriptSettings& settings) {
  return settings.title.IsNullOrEmpty() ? String("") : Format("<title,{0}>", settings.title);
}

String WriteScriptHeader(const String& resourceEntries, const ScriptSettings& settings) {
  std::string header = Format("<header>\r\n<resources>\r\n{0}</resources>\r\n", resourceEntries).str();
  for (const String& tag : {BlackoutTag(settings), CameraTag(settings), TitleTag(settings)})
    if (!tag.IsNullOrEmpty()) header.append(tag.view()).append("\r\n");
  return header + "</header>\r\n";
}

// A header's text, changed tag by tag. Spaces in its tags don't matter.
class HeaderText {
 public:
  static constexpr std::string_view ResourcesEnd = "</resources>";

  HeaderText(const String& text, std::string_view lineEnd) : _text(text.str()), _lineEnd(lineEnd) {}
  const std::string& Text() const { return _text; }
  bool HasResources() const { return _text.find(ResourcesEnd) != _text.npos; }

  std::vector<std::string> Tags() const {
    std::vector<std::string> tags;
    for (Place place = Next(0); place.size > 0; place = Next(place.End())) tags.push_back(Tag(place));
    return tags;
  }

  // Puts it next to the others of its kind.
  void AddResource(const std::string& entry) {
    if (Find(entry).size > 0) return;
    if (Place last = Find(entry.substr(0, entry.find(',') + 1)); last.size > 0)
      _text.insert(last.End(), entry);
    else
      AddBefore(ResourcesEnd, entry);
  }

  // Replaces the last tag that begins like this; an empty text removes it.
  void Set(std::string_view begin, std::string_view tag) {
    if (Place old = Find(begin); old.size > 0) {
      _text.replace(old.at, old.size, tag);
      if (tag.empty()) DropLineIfBlank(old.at);
    } else if (!tag.empty()) {
      AddBefore("</header>", tag);
    }
  }

 private:
  struct Place {
    std::size_t at = 0, size = 0;
    std::size_t End() const { return at + size; }
  };
  Place Next(std::size_t from) const {
    std::size_t at = _text.find('<', from), end = at == _text.npos ? at : _text.find('>', at);
    return end == _text.npos ? Place() : Place{at, end + 1 - at};
  }
  std::string Tag(Place place) const {
    std::string tag = _text.substr(place.at, place.size);
    std::erase(tag, ' ');
    return tag;
  }
  Place Find(std::string_view begin) const {
    Place found;
    for (Place place = Next(0); place.size > 0; place = Next(place.End()))
      if (Tag(place).starts_with(begin)) found = place;
    return found;
  }
  void AddBefore(std::string_view end, std::string_view tag) {
    std::size_t at = std::min(_text.find(end), _text.size());
    bool beginsLine = at == 0 || _text[at - 1] == '\n';
    _text.insert(at, std::string(tag).append(beginsLine ? _lineEnd : ""));
  }
  void DropLineIfBlank(std::size_t at) {
    std::size_t begin = at == 0 ? 0 : _text.rfind('\n', at - 1) + 1, end = _text.find('\n', at);
    if (end != _text.npos && _text.find_first_not_of(" \r", begin) == end) _text.erase(begin, end + 1 - begin);
  }

  std::string _text;
  std::string_view _lineEnd;
};

}  // namespace

ScriptSettings ReadScriptSettings(std::string_view header) {
  ScriptSettings settings;
  TalkScript script = ReadTalkScript(header);
  if (script.header) settings.camera = 0;  // the game's, if it names none
  for (const ScriptItem& item : script.settings) {
    std::vector<String> arguments = item.Arguments();
    if (item.keyword == "fullscreen-blackout" || item.keyword == "fullscreen-transparence")
      settings.isBlackout = item.keyword == "fullscreen-blackout";
    else if (item.keyword == "title" && !arguments.empty())
      settings.title = arguments[0];
    else if (item.keyword == "camera" && !arguments.empty())
      settings.camera = std::clamp(TalkScriptUtility::FirstInt(arguments[0].view()), 0, 2);
  }
  return settings;
}

String ResourceEntries(std::span<const ScriptRow> rows, const String& fileName) {
  NeededResources needed(rows);
  std::string entries = needed.Of(TalkResource::RIDER) + needed.Of(TalkResource::MONSTER) +
                        needed.Of(TalkResource::BG) + "<sprite,[BreedBG]>\r\n";
  if (needed.UsesSound("bgm")) entries += "<sound, bgm, bgm>";
  if (needed.UsesSound("se")) entries += "<sound, se, se>";
  entries += Format("<sound, spse, {0}> ", TalkPlayerSounds::NameFor(fileName)).view();
  for (TalkResource voices : {TalkResource::CHARACTER_VOICE, TalkResource::MONSTER_SOUND, TalkResource::TRUST_VOICE})
    entries += needed.Of(voices);
  if (needed.UsesSound("env")) entries += "<sound, env, env>";
  for (std::string_view sound : {"chapterLimited", "chapterLimitedFade"})
    if (needed.UsesSound(sound)) entries += Format("<sound, {0},Talk/{1}>", sound, fileName).view();
  for (const String& effect : needed.FigureEffects()) entries += Format("<effect,{0}>\r\n", effect).view();
  return entries + needed.Of(TalkResource::ITEM_EFFECT) + needed.Of(TalkResource::BG_EFFECT);
}

String ScriptHeader::With(const String& neededEntries, const ScriptSettings& newSettings) const {
  HeaderText header(text, lineEnd);
  if (!header.HasResources()) return WriteScriptHeader(neededEntries, newSettings).Replace("\r\n", lineEnd);
  std::vector<std::string> before = HeaderText(entries, "").Tags(), now = HeaderText(neededEntries, "").Tags();
  for (const std::string& entry : before)
    if (!std::ranges::count(now, entry)) header.Set(entry, "");
  for (const std::string& entry : now)
    if (!std::ranges::count(before, entry)) header.AddResource(entry);
  if (newSettings.isBlackout != settings.isBlackout) header.Set("<fullscreen-", BlackoutTag(newSettings).view());
  if (newSettings.camera != settings.camera) header.Set("<camera,", CameraTag(newSettings).view());
  if (newSettings.title != settings.title) header.Set("<title,", TitleTag(newSettings).view());
  return header.Text();
}

}  // namespace velden
