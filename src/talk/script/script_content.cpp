#include "talk/script/script_content.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/assets/content.h"
#include "engine/draw/text_layout.h"
#include "engine/ui/canvas.h"
#include "engine/ui/player_text.h"
#include "engine/values/containers.h"
#include "engine/values/json.h"
#include "engine/values/utf8.h"
#include "talk/script/tag_kinds.h"

namespace velden {
namespace {

// The first column of a table in the content.
std::set<String> KeysOf(const char* table) {
  std::set<String> keys;
  bool isBelowHeading = false;
  for (const String& line : String(Content::Read(Format("master/{0}.txt", table).view()).value_or("")).Split("\n")) {
    String key = line.view().substr(0, line.view().find('|'));
    key = key.Trim();
    if (key.IsNullOrEmpty() || key.StartsWith("#")) continue;
    if (std::exchange(isBelowHeading, true)) keys.insert(key);
  }
  return keys;
}

struct ContentTable {
  TalkResource resource;
  const char* table;
  ScriptProblem problem;
};
constexpr ContentTable Tables[] = {
    {TalkResource::RIDER, "master_rider_resource", ScriptProblem::UNKNOWN_RIDER},
    {TalkResource::MONSTER, "master_tavrin_category", ScriptProblem::UNKNOWN_MONSTER},
    {TalkResource::BG, "master_resource_image_background", ScriptProblem::UNKNOWN_PICTURE},
    {TalkResource::ITEM, "master_resource_image_item", ScriptProblem::UNKNOWN_PICTURE},
    {TalkResource::IMAGE_2D, "master_resource_image_2d", ScriptProblem::UNKNOWN_PICTURE},
};

String EffectPathOf(TalkResource resource, const String& id) {  // null: it is no effect
  if (resource == TalkResource::ITEM_EFFECT) return TalkScriptUtility::ItemEffectPath(id);
  if (resource == TalkResource::BG_EFFECT) return TalkScriptUtility::BgEffectPath(id);
  return {};
}

struct Sound {
  String table;  // without its ending
  bool isStream;
  std::size_t number;  // which argument has the sound's number in the table
};
std::optional<Sound> SoundOf(std::string_view keyword, const std::vector<String>& arguments, const String& script) {
  using Paths = TalkScriptUtility;
  if (keyword == "BGMFadeIn") return Sound{Paths::GetBgmPath(), true, 0};
  if (keyword == "ENVFadeIn") return Sound{Paths::GetEnvPath(), true, 0};
  if (keyword == "se") return Sound{Paths::GetSePath(), false, 0};
  if (keyword == "spse") return Sound{TalkPlayerSounds::TableOf(TalkPlayerSounds::NameFor(script)), false, 0};
  if (arguments.empty() || arguments[0].IsNullOrEmpty()) return {};
  using Type = ChapterSounds::DataType;
  if (ChapterSounds chapter(script.view()); arguments[0].Contains(chapter.SoundName().view())) {
    if (keyword == "chapterLimitedSound") return Sound{chapter.TablePath(Type::SE), false, 1};
    if (keyword == "chapterLimitedSoundFadeIn")
      return Sound{arguments[0].Contains("demo_sp") ? chapter.MusicTablePath() : chapter.TablePath(Type::BG), true, 1};
  }
  if (keyword == "charaVoice") return Sound{Paths::RiderVoicePath(arguments[0]), false, 1};
  if (keyword == "monsterSound") return Sound{Paths::MonsterVoicePath(arguments[0]), false, 1};
  if (keyword == "trustVoice") return Sound{Paths::TrustVoicePath(arguments[0]), true, 1};
  return {};
}

std::map<std::int32_t, bool> NumbersIn(const String& soundTable) {
  std::map<std::int32_t, bool> numbers;
  std::optional<std::string> text = Content::Read(soundTable.view());
  if (!text) return numbers;
  Ref<const Json> table = ParseJson(*text);
  for (const Json& row : table->at("rows")) numbers[row.value("reqNo", 0)] = row.value("command", "PLAY") != "FADE_OUT";
  return numbers;
}

}  // namespace

void TalkContentCheck::CheckItem(const ScriptItem& item) {
  if (!item.isTag) {
    if (!_speech) return;
    if (_speech->text.empty()) _speech->line = item.line;
    if (!IsBlankText(String(item.text)) || !_speech->text.empty()) _speech->text += item.text;
    return;
  }
  const TagKind* kind = FindTagKind(item.keyword);
  if (!kind) return;
  std::vector<String> arguments = item.Arguments(kind->keepsInnerSpaces);
  if (item.keyword.starts_with("talkHeader")) EndSpeech();
  if (item.keyword == "talkHeader") {
    constexpr std::size_t SizeArgument = 4;
    constexpr float UsualSize = 44;
    bool hasSize = arguments.size() > SizeArgument;
    _speech = Speech{.size = hasSize ? TalkScriptUtility::FirstFloat(arguments[SizeArgument].view()) : UsualSize};
  }
  for (std::size_t i = 0; i < arguments.size(); ++i)
    if (const ArgumentKind* argument = kind->ArgumentAt(i)) CheckName(item, argument->resource, arguments[i]);
  CheckSound(item, arguments);
}

std::vector<ScriptFault> TalkContentCheck::Finish() {
  EndSpeech();
  return std::move(_faults);
}

void TalkContentCheck::CheckName(const ScriptItem& item, TalkResource resource, const String& id) {
  if (id.IsNullOrEmpty()) return;
  if (String effect = EffectPathOf(resource, id);
      !effect.IsNull() && Content::Locate((effect + ".json").view()).empty())
    _faults.push_back({item.line, ScriptProblem::UNKNOWN_EFFECT, id});
  auto contentTable = std::ranges::find(Tables, resource, &ContentTable::resource);
  if (contentTable == std::end(Tables) || id.StartsWith("[")) return;
  auto [keys, isNew] = _keys.try_emplace(contentTable->table);
  if (isNew) keys->second = KeysOf(contentTable->table);
  String key = resource == TalkResource::MONSTER ? TalkMonsterName(id).speciesId : id;
  if (!keys->second.contains(key)) _faults.push_back({item.line, contentTable->problem, id});
}

void TalkContentCheck::CheckSound(const ScriptItem& item, const std::vector<String>& arguments) {
  auto sound = SoundOf(item.keyword, arguments, _scriptName);
  if (!sound) return;
  auto [numbers, isNew] = _sounds.try_emplace(sound->table);
  if (isNew) numbers->second = NumbersIn(Format("{0}.{1}.json", sound->table, sound->isStream ? "streams" : "sounds"));
  std::int32_t number =
      sound->number < arguments.size() ? TalkScriptUtility::FirstInt(arguments[sound->number].view()) : 0;
  auto found = numbers->second.find(number);
  if (found == numbers->second.end())
    _faults.push_back({item.line, ScriptProblem::UNKNOWN_SOUND, ToText(number)});
  else if (!found->second)
    _faults.push_back({item.line, ScriptProblem::NOTHING_CHOSEN, item.keyword});
}

// Measures the text as the window lays it out, without its color marks.
void TalkContentCheck::EndSpeech() {
  if (!_speech) return;
  Speech speech = *std::exchange(_speech, std::nullopt);
  std::string& text = speech.text;
  text.resize(text.find_last_not_of("\r\n") + 1);
  for (std::string_view mark : {"(color=", "(/color"})
    for (std::size_t at = text.find(mark); at != text.npos; at = text.find(mark, at))
      text.erase(at, std::min(text.find(')', at), text.size() - 1) + 1 - at);
  TextStyle style{.size = speech.size, .hasTags = false};
  if (TextLayout::PreferredHeight(Interface::TextFont(), text, style, SpeechArea.x) <= SpeechArea.y) return;
  constexpr int MostShown = 12;
  String begin = CutToUtf16Units(text, MostShown);
  _faults.push_back({speech.line, ScriptProblem::LONG_SPEECH, begin.Replace("\r", "").Replace("\n", "") + "…"});
}

std::vector<ScriptFault> CheckTalkContent(std::string_view text, const String& scriptName) {
  TalkScript script = ReadTalkScript(text);
  TalkContentCheck check(scriptName);
  std::vector<ScriptFault> faults;
  auto take = [&](const Ref<const ScriptBlock>& block) {
    for (const ScriptItem& item : block->items) check.CheckItem(item);
    for (ScriptFault& fault : check.Finish()) faults.push_back(std::move(fault));
  };
  take(script.body);
  for (auto& [name, block] : script.labels) take(block);
  std::ranges::stable_sort(faults, {}, &ScriptFault::line);
  return faults;
}

}  // namespace velden
