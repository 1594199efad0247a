#include "tools/editor/editor_lists.h"

#include <algorithm>

#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "engine/objects/log.h"
#include "master/items/emblems.h"
#include "master/riders/riders.h"
#include "master/system/resource_images.h"
#include "master/tavrins/tavrins.h"
#include "sound/data/audio_tables.h"
#include "sound/rider_voices.h"
#include "storage/assets/model_names.h"
#include "talk/effects/effect_presets.h"
#include "talk/player/talk_view_settings.h"
#include "talk/script/talk_script_utility.h"
#include "tools/talk_check/talk_check_scene.h"

namespace velden {

constinit Global<TalkScriptEditorLists> TalkScriptEditorLists::state;

bool SoundOwner::IsCalled(const String& written) const {
  for (std::string_view ending : {"_demo_srqr", "_stqr"})
    if (id.view() == written.str() + std::string(ending)) return true;
  return written == id || (written == id + "_001" && TalkScriptUtility::RiderVoicePath(written) == table);
}

namespace {

constexpr auto TableFolder = "UI/Talk/ScriptableObject";

template <class Asset>
Ref<Asset> LoadIdTable(const char* name) {
  Ref<Asset> table = Shipped::Load<Asset>(Format("{0}/{1}", TableFolder, name));
  return table ? table : New<Asset>();
}

bool IsHeard(const SeRow&) { return true; }
bool IsHeard(const StreamRow& row) { return row.command != AUDIO_STREAM_COMMAND::FADE_OUT; }

// The sounds of a table that writers may choose; with `needsNote`, only those with a note. Rows that only fade out a
// stream don't count as sounds, but one at the top of the table stands for silence.
template <class Table>
std::vector<ParamChoice> SoundsIn(const String& path, bool needsNote = false, bool showsComment = false) {
  std::vector<ParamChoice> sounds;
  constexpr auto Ending = std::is_same_v<Table, AudioRequestTableAsset> ? ".sounds.json" : ".streams.json";
  if (Content::Locate((path + Ending).view()).empty()) return sounds;  // not everybody has sounds
  auto table = Shipped::Load<Table>(path);
  if (!table) return sounds;
  for (auto& row : table->rows) {
    if (needsNote && row->note.IsNullOrEmpty()) continue;
    if (!IsHeard(*row)) {
      if (sounds.empty()) sounds.push_back({"なし", ToText(row->soundNumber)});
      continue;
    }
    sounds.push_back({showsComment ? Format("{0}:{1}", row->note, row->comment) : row->note, ToText(row->soundNumber)});
  }
  return sounds;
}

template <class Table>
void AddOwner(std::vector<SoundOwner>& owners, const String& name, const String& id, const String& path,
              bool needsNote = false, bool showsComment = false) {
  auto sounds = SoundsIn<Table>(path, needsNote, showsComment);
  if (!sounds.empty()) owners.push_back({name, id, std::move(sounds), path});
}

String FileNameOf(const String& path) { return path.Substring(path.LastIndexOf("/") + 1); }

std::vector<ParamChoice> PathChoices(const std::vector<TalkScriptNamedPath>& paths) {
  std::vector<ParamChoice> choices;
  for (const TalkScriptNamedPath& each : paths) choices.push_back({each.name, each.path});
  return choices;
}

std::vector<ParamChoice> PresetChoices(const char* path) {
  std::vector<ParamChoice> choices;
  if (auto names = TalkEffectFiles::LoadPresetNamesAsset(path))
    for (auto& each : names->Names) choices.push_back({each.DisplayName, ToText(choices.size())});
  return choices;
}

}  // namespace

void TalkScriptEditorLists::Load() {
  LoadTalkTables();
  *this = {};
  for (auto& rider : MasterRiderResource::Instance().Records()) {
    if (rider.Id.IsNullOrEmpty()) continue;
    characters.push_back({DisplayNameOf(rider.Id), rider.Id});
    if (rider.ResourceId.Length() < 4) continue;
    String base = ModelNames::PersonIn(rider.ResourceId), voice = RiderVoiceId(rider.ResourceId);
    AddOwner<AudioRequestTableAsset>(characterVoices, rider.Id, voice, TalkScriptUtility::RiderVoicePath(voice),
                                     /*needsNote=*/false, /*showsComment=*/true);
    AddOwner<AudioStreamRequestTableAsset>(trustVoices, rider.Id, base, TalkScriptUtility::TrustVoicePath(base),
                                           /*needsNote=*/true);
  }

  auto monsterIds = LoadIdTable<TalkScriptMonsterIdTableAsset>("TalkScriptMonsterIdTable");
  for (auto& tavrin : MasterTavrinCategory::Instance().Records()) {
    for (const char* side : {"(敵)", "(タヴリン)"}) monsters.push_back({tavrin.DisplayName + side, tavrin.Id + side});
    if (tavrin.ResourceId == "0") continue;
    auto id =
        std::ranges::find(monsterIds->Monsters, tavrin.ResourceId, &TalkScriptMonsterIdTableAsset::Row::resourceId);
    if (id == monsterIds->Monsters.end())
      Log::Warning(tavrin.DisplayName + "がみつかりませんでした。MonsterIdTableをご確認ください。");
    else
      AddOwner<AudioRequestTableAsset>(monsterSounds, tavrin.DisplayName, id->voiceId,
                                       TalkScriptUtility::MonsterVoicePath(id->voiceId));
  }

  for (auto& emblem : MasterItemEmblem::Instance().Records()) emblems.push_back({emblem.Id, emblem.Id});
  silhouettes =
      PathChoices(LoadIdTable<TalkScriptSilhouetteIdTableAsset>("TalkScriptSilhouetteIdTable")->SceneSilhouetteList);
  itemEffects = PathChoices(LoadIdTable<TalkScriptEffectIdTableAsset>("TalkScriptItemEffectIdTable")->SceneEffectList);
  bgEffects = PathChoices(LoadIdTable<TalkScriptEffectIdTableAsset>("TalkScriptBgEffectIdTable")->SceneEffectList);
  riderEffects = PresetChoices(TalkEffectFiles::RiderPresetNames);
  monsterEffects = PresetChoices(TalkEffectFiles::MonsterPresetNames);
  auto talkers = LoadIdTable<TalkScriptSpeakerTableAsset>("TalkScriptMessageSoundTable");
  for (auto& row : talkers->Speakers) {
    messageSounds.push_back({row.name, ToText(row.soundId)});
    labelColors.push_back({row.name, row.labelColor});
  }

  bgm = SoundsIn<AudioStreamRequestTableAsset>(TalkScriptUtility::GetBgmPath());
  commonBgm = SoundsIn<AudioStreamRequestTableAsset>(CommonBgmTable);
  se = SoundsIn<AudioRequestTableAsset>(TalkScriptUtility::GetSePath());
  spse = SoundsIn<AudioRequestTableAsset>(TalkPlayerSounds::DefaultTable, /*needsNote=*/true);
  env = SoundsIn<AudioStreamRequestTableAsset>(TalkScriptUtility::GetEnvPath());
}

bool TalkScriptEditorLists::LoadSoundsOf(const String& scriptName) {
  if (_scriptName == scriptName) return false;
  _scriptName = scriptName;
  spseTable = TalkPlayerSounds::TableOf(TalkPlayerSounds::NameFor(scriptName));
  chapterSounds.clear();
  chapterFadeSounds.clear();
  using Type = ChapterSounds::DataType;
  ChapterSounds chapter(scriptName.view());
  String sounds = chapter.TablePath(Type::SE);
  AddOwner<AudioRequestTableAsset>(chapterSounds, FileNameOf(sounds), FileNameOf(sounds), sounds, /*needsNote=*/false,
                                   /*showsComment=*/true);
  for (const String& streams : {chapter.TablePath(Type::BG), chapter.MusicTablePath()})
    AddOwner<AudioStreamRequestTableAsset>(chapterFadeSounds, FileNameOf(streams), FileNameOf(streams), streams);
  return true;
}

std::vector<ParamChoice> TalkScriptEditorLists::SpeakersAmong(const std::vector<ParamChoice>& units,
                                                              const std::vector<ScriptRow>& rows) {
  std::vector<String> speakers;
  for (const ScriptRow& row : rows) {
    if (row.Keyword() != "talkHeader") continue;
    String name = ValueOf(row, 0).Trim();
    if (!name.IsNullOrEmpty() && !std::ranges::count(speakers, name)) speakers.push_back(name);
  }
  std::vector<String> names;
  for (const ParamChoice& unit : units) names.push_back(DisplayNameOf(unit.written));
  std::vector<ParamChoice> found;
  for (const String& speaker : speakers)
    for (std::size_t i = 0; i < units.size(); ++i)
      if (names[i].Contains(speaker.view()) && !std::ranges::count(found, units[i].written, &ParamChoice::written))
        found.push_back(units[i]);
  return found;
}

TalkScriptEditorLists::Stage TalkScriptEditorLists::StageBehind(std::span<const ScriptRow> rows) {
  Stage stage, outside;
  for (const ScriptRow& row : rows) {
    ScriptItem item = row.Item();
    if (item.keyword == "label") outside = stage;
    if (item.keyword == "/label") stage = outside;  // what happens in a label is only seen after a jump there
    if (auto move = FigureMoveOf(item)) {
      bool isRider = item.keyword == "charaIn", hasName = isRider || item.keyword == "monsterIn";
      String name = hasName ? DisplayNameOf(ValueOf(row, 0)) : String("");
      stage[move->place] = {isRider ? name : String(""), name};
    }
    auto place = item.keyword == "talkHeader" ? SpeakersPlaceIn(item) : std::nullopt;
    if (place) stage[*place].spokeAs = ValueOf(row, 0);
  }
  return stage;
}

String TalkScriptEditorLists::RiderModelOf(const String& name) {
  auto rider = MasterRiderResource::Instance().ContainsKey(name) ? MasterRiderResource::Instance().Get(name) : nullptr;
  return rider ? rider->ResourceId : String("");
}
String TalkScriptEditorLists::MonsterModelOf(const String& name) {
  String id = TalkMonsterName(name).speciesId;
  auto tavrin = MasterTavrinCategory::Instance().ContainsKey(id) ? MasterTavrinCategory::Instance().Get(id) : nullptr;
  return tavrin && tavrin->ResourceId.view().size() >= 4 ? tavrin->ResourceId : String("");
}

String TalkScriptEditorLists::DisplayNameOf(const String& unit) {
  TalkMonsterName monster(unit);
  if (!monster.speciesId.IsNullOrEmpty()) {
    auto& tavrins = MasterTavrinCategory::Instance();
    return tavrins.ContainsKey(monster.speciesId) ? tavrins.Get(monster.speciesId)->DisplayName : unit;
  }
  for (auto& rider : MasterRider::Instance().Records())
    if (rider.MasterRiderResourceId == unit) return rider.DisplayName;
  return unit;
}

std::int32_t TalkScriptEditorLists::MessageSoundOf(const String& talker) {
  const std::vector<ParamChoice>& sounds = state->messageSounds;
  auto own = std::ranges::find(sounds, talker, &ParamChoice::text);
  std::int32_t sound = own == sounds.end() ? 0 : TalkScriptUtility::FirstInt(own->written.view());
  for (auto [mark, number] : TalkScriptUtility::TypingSounds)
    if (talker.Contains(mark)) sound = number;
  return sound;
}

String TalkScriptEditorLists::LabelColorOf(const String& talker) {
  auto own = std::ranges::find(state->labelColors, talker, &ParamChoice::text);
  return own == state->labelColors.end() ? String("") : own->written;
}

}  // namespace velden
