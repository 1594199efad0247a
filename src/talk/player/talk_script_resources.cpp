// The analyzer's loads of what a script's header names, and the end of the talk's sounds.
#include <algorithm>
#include <set>

#include "basics/utility.h"
#include "master/riders/riders.h"
#include "master/system/resource_images.h"
#include "master/tavrins/tavrins.h"
#include "models/assembly/monster_model_create.h"
#include "models/assembly/rider_model_create.h"
#include "sound/audio_common_system.h"
#include "sound/players/audio_request.h"
#include "sound/players/audio_stream_request.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"
#include "talk/effects/effect_loader.h"
#include "talk/player/talk_scene_data.h"
#include "talk/player/talk_script_manager.h"
#include "talk/view/talk_script_view.h"

namespace velden {
namespace {

template <class T>
void HoldUnder(const String& id, const ListHasID<T>& list, T object) {
  list.Add(New<ListContentHasID<T>>(ListContentHasID<T>{std::move(object), id}));
}

// An id that a script gets wrong is no fault of the tables.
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
Task LoadSoundTable(Ptr<Request> request, String path, String fallback, Action<bool> done) {
  co_await request->LoadCoroutine(path);
  if (request && !request->LoadAsset() && !fallback.IsNull()) co_await request->LoadCoroutine(fallback);
  done(true);
}

Action<Ptr<GameObject>> ModelTaker(TalkScriptManager& player, TalkCharacterList& list, const String& id,
                                   const String& queueId) {
  return [&player, &list, id, queueId](Ptr<GameObject> model) {
    if (!model) Log::Debug("resource is null :" + queueId);
    list.AddCharacter(id, model, player.View->characterStandBy.get());
  };
}

}  // namespace

// Puts an id into the load queue; the callback that it gives takes it out again.
template <class T>
Action<T> TalkScriptAnalyzer::Queued(const String& queueId, Action<T> take) {
  _variables.loadResourceQueue.push_back(queueId);
  return Guard(&_player, [this, queueId, take](T loaded) {
    auto& queue = _variables.loadResourceQueue;
    if (auto found = std::ranges::find(queue, queueId); found != queue.end()) queue.erase(found);
    if (take) take(loaded);
  });
}

void TalkScriptAnalyzer::LoadResources(const std::vector<ScriptItem>& entries) {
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
      LoadEffect("itemEffect:" + first, TalkScriptUtility::ConvertItemEffectResourcePath(first),
                 _variables.ItemEffectList, first);
    if (kind == "bgEffect")
      LoadEffect("bgEffect:" + first, TalkScriptUtility::ConvertBgEffectResourcePath(first), _variables.BgEffectList,
                 first);
  }
  TalkEffectLoader::Load(effects);
}

// The run waits for every table, so that a script's first tag can play from it.
template <class Request>
Ptr<Request> TalkScriptAnalyzer::MakeSoundObject(const String& queueId, const String& name, const String& path,
                                                 const String& fallback) {
  Ptr<Request> request = _player.View->soundPos->NewChild(name)->Add<Request>();
  _player.StartTask(LoadSoundTable(request, path, fallback, Queued<bool>(queueId, {})));
  return request;
}

void TalkScriptAnalyzer::LoadSound(const String& kind, const String& id) {
  using Paths = TalkScriptUtility;
  using DataType = ExtraTalkSoundInfo::DataType;
  String queueId = Format("sound:{0}:{1}", kind, id);
  if (std::ranges::count(_variables.loadResourceQueue, queueId)) return;
  auto sounds = [&](const String& name, const String& path) {
    return MakeSoundObject<AudioRequest>(queueId, name, path);
  };
  auto streams = [&](const String& name, const String& path) {
    return MakeSoundObject<AudioStreamRequest>(queueId, name, path);
  };
  ExtraTalkSoundInfo chapter(id.view());
  String voice = id + "VoiceObject", chapterName = chapter.GetExtraTalkSoundAssetPath();

  if (kind == "spse") {
    _variables.spSeRequest = MakeSoundObject<AudioRequest>(queueId, "SpSeAudioObject", SpSePathInfo::GetSpSePath(id),
                                                           SpSePathInfo::DefaultSpSePath);
  } else if (kind == "se") {
    _variables.seRequest = sounds("SeAudioObject", Paths::GetSePath());
  } else if (kind == "bgm") {
    _variables.bgmRequest = streams("BgmAudioObject", Paths::GetBgmPath());
  } else if (kind == "env") {
    _variables.envRequest = streams("EnvAudioObject", Paths::GetEnvPath());
  } else if (kind == "character_voice") {
    HoldUnder(id, _variables.characterVoiceList, sounds(voice, Paths::ConvertRiderVoicePath(id)));
  } else if (kind == "monster_sound") {
    HoldUnder(id, _variables.monsterSoundList, sounds(voice, Paths::ConvertMonsterVoicePath(id)));
  } else if (kind == "trust_voice") {
    HoldUnder(id, _variables.trustVoiceList, streams(voice, Paths::ConvertRiderTrustVoicePath(id)));
  } else if (kind == "chapterLimited") {
    HoldUnder(chapterName, _variables.chapterLimitedSoundList,
              sounds(chapterName + "VoiceObject", chapter.GetExtraTalkSoundAssetFullPath(DataType::SE)));
  } else if (kind == "chapterLimitedFade") {
    _variables.chapterLimitedFadeSoundRequest =
        streams(chapterName + "FadeBgObject", chapter.GetExtraTalkSoundAssetFullPath(DataType::BG));
    _variables.spBgmRequest = streams(chapterName + "demoBGObject", chapter.GetExtraTalkSoundBGMAssetFullPath());
  }
}

void TalkScriptAnalyzer::LoadRider(const String& id) {
  if (!Utility::CheckExistIDValue(id) || id == "0" || id == TalkScriptVariables::BREED_RIDER_ID) return;
  auto row = RowNamedByScript<MasterRiderResource>(id);
  if (!row) return;
  String queueId = "chara:" + id;
  RiderModelCreate::CreateModel({row, RiderModelCreate::RIDER_MODEL_TYPE::TALK})
      ->SetCompletedAction(Queued(queueId, ModelTaker(_player, _variables.riderList, id, queueId)));
}

void TalkScriptAnalyzer::LoadMonster(const String& id) {
  TalkMonsterName name(id);
  if (!Utility::CheckExistIDValue(name.categoryId)) return;
  auto row = RowNamedByScript<MasterTavrinCategory>(name.categoryId);
  if (!row) return;
  String queueId = "monster:" + id;
  auto setup = MonsterModelCreate::MonsterModelSetupParameter::Of(
      *row, name.isEnemy ? MONSTER_TYPE::ENEMY : MONSTER_TYPE::BUDDY, MonsterModelCreate::MONSTER_MODEL_TYPE::TALK);
  MonsterModelCreate::CreateModel(setup)->SetCompletedAction(
      Queued(queueId, ModelTaker(_player, _variables.monsterList, id, queueId)));
}

void TalkScriptAnalyzer::LoadSprite(const String& type, const String& id) {
  auto load = [&](const ListHasID<Ref<Sprite>>& list, const String& heldAs, const String& path) {
    ResourceLoading::GetSprite(path, Queued<Ref<Sprite>>("sprite:" + type + id, [list, heldAs](Ref<Sprite> sprite) {
                                 if (sprite) HoldUnder(heldAs, list, sprite);
                               }));
  };
  if (type == TalkScriptVariables::BREED_BG_ID)
    return load(_variables.BackGroundSpritsList, type, VeldenManager::state->talkData->BreedBgPath);
  if (id.IsNullOrEmpty()) return;
  if (type == "bg") load(_variables.BackGroundSpritsList, id, ImagePathOf<MasterResourceImageBackground>(id));
  if (type == "item") load(_variables.ItemSpritsList, id, ImagePathOf<MasterResourceImageItem>(id));
  if (type == "2d") load(_variables.Image2dSpritsList, id, ImagePathOf<MasterResourceImage2d>(id));
  if (type == "crystal") load(_variables.CrystalSpritsList, id, "UI/Talk/Crystal/Image/Crystal_" + id);
  if (type == "silhouette") load(_variables.silhouetteList, id, TalkScriptUtility::ConvertSilhouetteResourcePath(id));
}

void TalkScriptAnalyzer::LoadEffect(const String& queueId, const String& path, const ListHasID<Ref<TemplateFile>>& list,
                                    const String& id) {
  ResourceLoading::ResourceLoad<TemplateFile>(path,
                                              Queued<Ref<TemplateFile>>(queueId, [list, id](Ref<TemplateFile> file) {
                                                if (file) HoldUnder(id, list, file);
                                              }));
}

void TalkScriptAnalyzer::StopTrustVoiceRequest() {
  if (_player._charaId.IsNullOrEmpty()) return;
  if (auto voice = _variables.trustVoiceList.FindById(_player._charaId)) voice->StopRequest(_player.StreamRequestNo);
}

void TalkScriptAnalyzer::StopAllSound() {
  if (!_player.View) return;
  _player.View->DestroySoundObjects({.keepsStreams = _player.IsContinuationAudioStream});
  if (_player.IsContinuationAudioStream) return;
  if (AudioCommonSystem::CheckBgmCommonRequest()) AudioCommonSystem::GetBgmCommonRequest()->StopRequest(0);
}

}  // namespace velden
