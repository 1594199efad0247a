// How the runner loads what a script's header names, and stops the talk's sounds.
#include <algorithm>
#include <set>

#include "basics/id.h"
#include "master/riders/riders.h"
#include "master/system/resource_images.h"
#include "master/tavrins/tavrins.h"
#include "models/assembly/monster_model_factory.h"
#include "models/assembly/rider_model_factory.h"
#include "sound/audio_access.h"
#include "sound/players/sound_player.h"
#include "sound/players/stream_player.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"
#include "talk/effects/effect_loader.h"
#include "talk/player/talk_scene_data.h"
#include "talk/player/talk_script_manager.h"
#include "talk/view/talk_script_view.h"

namespace velden {
namespace {

template <class T>
void AddWithId(const String& id, const ListById<T>& list, T object) {
  list.Add(New<EntryWithId<T>>(EntryWithId<T>{std::move(object), id}));
}

// A wrong id in a script is only a warning, not an error in the tables.
template <class Table>
Ref<typename Table::Record> RowNamedByScript(const String& id) {
  if (Table::Instance().ContainsKey(id)) return Table::Instance().Get(id);
  Log::Warning(Format("a talk names \"{0}\", which {1} lacks", id, Table::TableName));
  return nullptr;
}

template <class Table>
String ImagePathOf(const String& id) {  // null: there is no such row
  auto row = RowNamedByScript<Table>(id);
  return row ? row->Path : String();
}

template <class Request>
Task LoadSoundTable(Ptr<Request> request, String path, String fallback) {
  co_await request->LoadAndWait(path);
  if (!request->Table() && !fallback.IsNull()) co_await request->LoadAndWait(fallback);
}

Task AddModelWhenLoaded(Ptr<TalkScriptManager> player, Ref<ModelHandle> load,
                        TalkCharacterList TalkScriptVariables::* list, String id) {
  while (!load->IsCompleted()) co_await NextFrame();
  if (!load->Model()) Log::Debug("resource is null :" + id);
  (player->Variables.*list).AddCharacter(id, load->Model(), player->View->characterStandBy.get());
}

template <class T>
Task AddWhenLoaded(TaskOf<Ref<T>> load, ListById<Ref<T>> list, String id) {
  if (Ref<T> asset = co_await load) AddWithId(id, list, asset);
}

}  // namespace

void TalkScriptRunner::Load(Task load) { _loads.push_back(_scriptPlayer.StartTask(std::move(load))); }

bool TalkScriptRunner::IsLoading() const {
  return TalkEffectLoader::IsLoading() || !std::ranges::all_of(_loads, &StartedTask::IsOver);
}

void TalkScriptRunner::LoadResources(const std::vector<ScriptItem>& entries) {
  _loads.clear();
  std::vector<String> effects;
  std::set<std::string_view> seen;
  for (const ScriptItem& entry : entries) {
    std::vector<String> arguments = entry.Arguments();
    if (arguments.empty() || !seen.insert(entry.text).second) continue;
    const String &first = arguments[0], second = arguments.size() > 1 ? arguments[1] : String();
    std::string_view kind = entry.keyword;
    if (kind == "sound" && !second.IsNull()) LoadSound(first, second);
    if (kind == "chara") LoadRider(first);
    if (kind == "monster") LoadMonster(first);
    if (kind == "sprite") LoadSprite(first, second);
    if (kind == "effect") effects.push_back(first);
    if (kind == "itemEffect")
      Load(AddWhenLoaded(ResourceLoading::Load<TemplateFile>(TalkScriptUtility::ItemEffectPath(first)),
                         _variables.itemEffects, first));
    if (kind == "bgEffect")
      Load(AddWhenLoaded(ResourceLoading::Load<TemplateFile>(TalkScriptUtility::BgEffectPath(first)),
                         _variables.backgroundEffects, first));
  }
  TalkEffectLoader::Load(effects);
}

// The script waits for every table, so that its first tag can already play from it.
template <class Request>
Ptr<Request> TalkScriptRunner::MakeSoundObject(const String& name, const String& path, const String& fallback) {
  Ptr<Request> request = _scriptPlayer.View->soundObjects->NewChild(name)->Add<Request>();
  Load(LoadSoundTable(request, path, fallback));
  return request;
}

void TalkScriptRunner::LoadSound(const String& kind, const String& id) {
  using Paths = TalkScriptUtility;
  using DataType = ChapterSounds::DataType;
  auto sounds = [&](const String& name, const String& path) { return MakeSoundObject<SoundPlayer>(name, path); };
  auto streams = [&](const String& name, const String& path) { return MakeSoundObject<StreamPlayer>(name, path); };
  ChapterSounds chapter(id.view());
  String voice = id + "VoiceObject", chapterName = chapter.SoundName();

  if (kind == "spse") {
    _variables.scriptPlayerSounds =
        MakeSoundObject<SoundPlayer>("SpSeAudioObject", TalkPlayerSounds::TableOf(id), TalkPlayerSounds::DefaultTable);
  } else if (kind == "se") {
    _variables.effectPlayer = sounds("SeAudioObject", Paths::GetSePath());
  } else if (kind == "bgm") {
    _variables.musicPlayer = streams("BgmAudioObject", Paths::GetBgmPath());
  } else if (kind == "env") {
    _variables.ambiencePlayer = streams("EnvAudioObject", Paths::GetEnvPath());
  } else if (kind == "character_voice") {
    AddWithId(id, _variables.characterVoiceList, sounds(voice, Paths::RiderVoicePath(id)));
  } else if (kind == "monster_sound") {
    AddWithId(id, _variables.monsterSoundList, sounds(voice, Paths::MonsterVoicePath(id)));
  } else if (kind == "trust_voice") {
    AddWithId(id, _variables.trustVoiceList, streams(voice, Paths::TrustVoicePath(id)));
  } else if (kind == "chapterLimited") {
    AddWithId(chapterName, _variables.chapterLimitedSoundList,
              sounds(chapterName + "VoiceObject", chapter.TablePath(DataType::SE)));
  } else if (kind == "chapterLimitedFade") {
    _variables.chapterAmbience = streams(chapterName + "FadeBgObject", chapter.TablePath(DataType::BG));
    _variables.chapterMusic = streams(chapterName + "demoBGObject", chapter.MusicTablePath());
  }
}

void TalkScriptRunner::LoadRider(const String& id) {
  if (!IsId(id) || id == "0" || id == TalkScriptVariables::RiderPlaceholder) return;
  auto row = RowNamedByScript<MasterRiderResource>(id);
  if (!row) return;
  Load(AddModelWhenLoaded(&_scriptPlayer, RiderModelFactory::CreateModel({row, RiderModelKind::TALK}),
                          &TalkScriptVariables::riderList, id));
}

void TalkScriptRunner::LoadMonster(const String& id) {
  TalkMonsterName name(id);
  if (!IsId(name.speciesId)) return;
  auto row = RowNamedByScript<MasterTavrinCategory>(name.speciesId);
  if (!row) return;
  auto setup = MonsterModelFactory::MonsterModelSetupParameter::Of(
      *row, name.isEnemy ? MONSTER_TYPE::ENEMY : MONSTER_TYPE::TAVRIN, MonsterModelKind::TALK);
  Load(AddModelWhenLoaded(&_scriptPlayer, MonsterModelFactory::CreateModel(setup), &TalkScriptVariables::monsterList,
                          id));
}

void TalkScriptRunner::LoadSprite(const String& type, const String& id) {
  auto load = [&](const ListById<Ref<Sprite>>& list, const String& heldAs, const String& path) {
    if (!path.IsNull()) Load(AddWhenLoaded(ResourceLoading::LoadSprite(path), list, heldAs));
  };
  if (type == TalkScriptVariables::BackgroundPlaceholder)
    return load(_variables.backgroundSprites, type, VeldenManager::state->quests->talkData->BreedBgPath);
  if (id.IsNullOrEmpty()) return;
  if (type == "bg") load(_variables.backgroundSprites, id, ImagePathOf<MasterResourceImageBackground>(id));
  if (type == "item") load(_variables.itemSprites, id, ImagePathOf<MasterResourceImageItem>(id));
  if (type == "2d") load(_variables.image2dSprites, id, ImagePathOf<MasterResourceImage2d>(id));
  if (type == "crystal") load(_variables.crystalSprites, id, "UI/Talk/Crystal/Image/Crystal_" + id);
  if (type == "silhouette") load(_variables.silhouetteSprites, id, TalkScriptUtility::SilhouettePath(id));
}

void TalkScriptRunner::StopTrustVoiceRequest() {
  if (_scriptPlayer.TrustVoiceId.IsNullOrEmpty()) return;
  if (auto voice = _variables.trustVoiceList.FindById(_scriptPlayer.TrustVoiceId))
    voice->Stop(_scriptPlayer.TrustVoiceNo);
}

void TalkScriptRunner::StopAllSound() {
  if (!_scriptPlayer.View) return;
  _scriptPlayer.View->DestroySoundObjects({.keepsStreams = _scriptPlayer.KeepsStreams});
  if (_scriptPlayer.KeepsStreams) return;
  if (Audio::HasMenuMusicPlayer()) Audio::MenuMusicPlayer()->Stop(0);
}

}  // namespace velden
