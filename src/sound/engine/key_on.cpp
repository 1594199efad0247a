// From an effect's request to its sounding voices.
#include "engine/objects/world.h"
#include "sound/engine/audio_filter.h"
#include "sound/engine/audio_manager.h"
#include "sound/engine/voice_pool.h"

namespace velden {

struct AudioManager::KeyOnOrder {
  Ref<AudioResource> resource;
  AudioID id;
  Ref<SeRow> row;
  RequestedKey requestedKey;
  AudioBankBus bus;
  AudioPlace place;
  AUDIO_CATEGORY category = AUDIO_CATEGORY::NONE;
  SeChange change;
};

static String SeTableName(const Ref<AudioResource>& resource) {
  return resource && resource->audioRequestTableAsset ? resource->audioRequestTableAsset->name : "";
}

static Ref<SeRow> SeRowOrWarning(const AudioRequestTableAsset& table, std::int32_t soundNumber) {
  Ref<SeRow> row = table.FindRow(soundNumber);
  if (!row)
    SoundLog::Warning("ReqNoの指定が間違っています。\nReqNo : {0}\nRequestTable : {1}", soundNumber, table.name);
  return row;
}

void AudioManager::RequestSe(const Ref<AudioResource>& resource, std::int32_t soundNumber, std::int32_t callerId,
                             const AudioPlace& place, AUDIO_CATEGORY category, const SeChange& change) {
  if (resource) RunSeRow(resource, soundNumber, callerId, place, category, change);
}

void AudioManager::RunSeRow(const Ref<AudioResource>& resource, std::int32_t soundNumber, std::int32_t callerId,
                            const AudioPlace& place, AUDIO_CATEGORY category, const SeChange& change) {
  const Ref<AudioRequestTableAsset>& table = resource->audioRequestTableAsset;
  if (!table) return SoundLog::Warning("audioResource.audioRequestTableAssetが取得できません。");
  Ref<SeRow> row = SeRowOrWarning(*table, soundNumber);
  if (!row) return;
  if (change.IsVariant() && row->variantRule == 1)
    return SoundLog::Info("属性、レベル変更時にfree15に「1」が設定されているので再生しない");
  if (change.IsVariant() && row->variantRule == 2) {
    std::int32_t variant = static_cast<std::int32_t>(change.attribute) * 1000 + change.level * 100 + soundNumber;
    SoundLog::Info("属性、レベル変更時にfree15に「2」が設定されているのでReqNoにオフセットを設定");
    SoundLog::Info("属性、レベル変更のためReqNoを上書き : {0} → {1}", soundNumber, variant);
    row = SeRowOrWarning(*table, variant);
    if (!row) return;
  }

  AudioID id = row->IdIn(*resource, callerId);
  String word = NameOf(row->command);
  if (word.IsNull()) word = "SE_COMMANDが未設定";
  SoundLog::Info("SE_COMMAND : {0} : {1} : {2}", word, soundNumber, table->name);
  if (row->command == AUDIO_SE_COMMAND::KEY_ON) return KeyOnSe(resource, id, row, soundNumber, place, category, change);
  if (row->command == AUDIO_SE_COMMAND::KEY_OFF) KeyOffSe(id);
  if (row->command == AUDIO_SE_COMMAND::STOP) StopSe(id);
  AddLogEntry(table->name, soundNumber, word, *row, id).isSe = true;
}

void AudioManager::KeyOnSe(const Ref<AudioResource>& resource, const AudioID& id, const Ref<SeRow>& row,
                           std::int32_t soundNumber, const AudioPlace& place, AUDIO_CATEGORY category,
                           const SeChange& change) {
  if (!row) return SoundLog::Info("AudioRequestTableAsset.RequestParams が NULLです");
  if (!row->bankAsset.Get()) return SoundLog::Info("bankObj が NULLです");
  auto fail = [&](const char* text) {
    SoundLog::Error(text);
    AudioLogEntry& entry = AddLogEntry(SeTableName(resource), soundNumber, "KEY_ON", *row, id);
    entry.isSe = entry.isError = true;
    entry.errorText = text;
  };
  const AudioProgram* program = row->Program();
  if (!program) return fail("PrgNoが一致するものが存在しません");
  std::vector<const AudioBankElement*> smart, plain;
  for (const AudioBankElement* element : program->ElementsFor(row->keyNumber))
    (element->Has(AUDIO_ATTRIBUTE::SMART_RANDOM) ? smart : plain).push_back(element);
  if (smart.empty() && plain.empty()) return fail("KeyNoが一致するものが存在しません");
  const AudioBankBus* bus = row->bankAsset.Get()->FindBus(program->bus);
  if (!bus) return fail("BusNoが一致するものが存在しません");

  KeyOnOrder order{resource, id,    row,      {soundNumber, program->programNumber, row->keyNumber},
                   *bus,     place, category, change};
  if (!smart.empty()) KeyOn(order, *smart[ChooseSmartRandom(id.resourceId, order.requestedKey, smart.size())]);
  for (const AudioBankElement* element : plain) KeyOn(order, *element);
}

// Any but the last choice.
std::size_t AudioManager::ChooseSmartRandom(std::int32_t resourceId, const RequestedKey& requestedKey,
                                            std::size_t count) {
  constexpr std::size_t LastChoicesKept = 300;  // each model registers its tables anew
  if (count == 1) return 0;
  auto last = std::ranges::find_if(_lastChoices, [&](const LastChoice& each) {
    return each.resourceId == resourceId && each.requestedKey == requestedKey;
  });
  bool hasLast = last != _lastChoices.end();
  std::int32_t index = _random.Range(0, static_cast<std::int32_t>(count) - hasLast);
  if (!hasLast) {
    if (_lastChoices.size() == LastChoicesKept) _lastChoices.erase(_lastChoices.begin());
    return _lastChoices.emplace_back(resourceId, requestedKey, index).index;
  }
  return last->index = index < last->index ? index : index + 1;
}

void AudioManager::PlayElement(const Ref<AudioBankAsset>& bank, const AudioBankBus& bus,
                               const AudioBankElement& element) {
  KeyOnOrder order{.resource = New<AudioResource>(), .row = New<SeRow>(), .bus = bus};
  order.resource->audioBankAsset = bank;
  order.row->keyNumber = order.requestedKey.keyNumber = element.originalKey;
  KeyOn(order, element);
}

// While the app is in the background its sounds wait, and the game goes on: whatever started now would be heard all at
// once when the player returns.
void AudioManager::KeyOn(const KeyOnOrder& order, const AudioBankElement& element) {
  const SeRow& row = *order.row;
  if (World::Current().isPaused() && row.loops == 0) return;
  SeVoice* voice = FirstVoice(_seVoices, [](auto& each) { return !each.isInUse; });
  if (!voice) return SoundLog::Warning("KeyOn() : 未使用のAudioSourceの取得失敗");
  if (IsBlocked(_seBlocks, order.id) || HasStartedThisFrame(order.id, order.requestedKey)) return;
  if (!MakeRoomForSe(order.id, row)) return;

  std::int32_t delay = order.change.delay != 0 ? static_cast<std::int32_t>(std::lround(order.change.delay * 1000))
                                               : row.delayTime + element.delayTime;
  ShapeVoice(*voice, order, element, delay / 1000.f);
  StartVoice(*voice->audioSource, row, SeTableName(order.resource), order.place, order.category, delay);
  voice->isInUse = true;
  voice->state = AUDIO_SE_STATE::PLAY;
  voice->audioId = order.id;
  voice->audioResource = order.resource;
  voice->row = order.row;
  voice->startOrder = ++_startCount;
  voice->place = order.place;
  voice->fade = {};
  voice->endsWithScene = row.lifetime == AudioRequestRow::UNTIL_SCENE_CHANGE;

  AudioLogEntry& entry =
      AddLogEntry(SeTableName(order.resource), order.requestedKey.soundNumber, "KEY_ON", row, order.id);
  entry.isSe = true;
  entry.volume = Audio::ToDecibels(voice->audioSource->volume);
  entry.isError = !voice->audioSource->clip;
  if (entry.isError) entry.errorText = "波形が設定されていません";

  BlockRepeats(_seBlocks, order.id, row, delay);
  if (element.flangingTime > 0)
    _startedThisFrame.push_back({order.id, order.requestedKey.programNumber, order.requestedKey.keyNumber});
  if (row.link == -1) return;
  SeChange variant{order.change.attribute, order.change.level};
  RequestSe(order.resource, row.link, order.id.callerId, order.place, order.category, variant);
}

bool AudioManager::HasStartedThisFrame(const AudioID& id, const RequestedKey& requestedKey) const {
  return std::ranges::any_of(_startedThisFrame, [&](const StartedSound& each) {
    return each.programNumber == requestedKey.programNumber && each.keyNumber == requestedKey.keyNumber &&
           MatchesId(id, each.audioId);
  });
}

bool AudioManager::MakeRoomForSe(const AudioID& id, const SeRow& row) {
  if (row.limit <= 0 || CountVoices(_seVoices, id) < row.limit) return true;
  SeVoice* low =
      LowestVoice(_seVoices, [&](auto& voice) { return voice.Answers(id) && voice.state == AUDIO_SE_STATE::PLAY; });
  return low && row.priority >= low->row->priority && ReleaseSe(*low);
}

void AudioManager::ShapeVoice(SeVoice& voice, const KeyOnOrder& order, const AudioBankElement& element, float delay) {
  const SeRow& row = *order.row;
  AudioSource& source = *voice.audioSource;
  voice.hasVolumeEnvelope = element.Has(AUDIO_ATTRIBUTE::AMP_ENVELOPE);
  voice.hasPitchEnvelope = element.Has(AUDIO_ATTRIBUTE::PITCH_ENVELOPE);
  voice.volumeEnvelope = VolumeEnvelope::Of(element, delay);
  voice.pitchEnvelope = PitchEnvelope::Of(element, delay);

  float decibels = element.level + row.volume + order.bus.level;
  if (element.Has(AUDIO_ATTRIBUTE::RANDOM_LEVEL))
    decibels += _random.Range(element.randomLevelLow, element.randomLevelHigh);
  voice.startVolume = voice.volumeBeforeEnvelope = Audio::FromDecibels(decibels);
  source.volume = voice.volumeBeforeEnvelope * (voice.hasVolumeEnvelope ? voice.volumeEnvelope.envelope : 1);

  std::int32_t cents = element.pitch + row.pitch + order.bus.pitch;
  if (element.Has(AUDIO_ATTRIBUTE::RANDOM_PITCH))
    cents += _random.Range(element.randomPitchLow, element.randomPitchHigh);
  voice.startPitch = voice.pitchBeforeEnvelope = static_cast<float>(cents);
  source.pitch =
      Audio::FromCents(voice.pitchBeforeEnvelope + (voice.hasPitchEnvelope ? voice.pitchEnvelope.envelope : 0));

  bool isRandomPan = element.Has(AUDIO_ATTRIBUTE::RANDOM_PANNING);
  source.pan =
      Audio::FromBankPan(isRandomPan ? _random.Range(element.randomPanLeft, element.randomPanRight) : element.pan);
  if (row.pan != -1) source.pan += Audio::FromPan(row.pan);

  source.clip = element.clip.Get();
  voice.filter->Configure({.isOn = element.Has(AUDIO_ATTRIBUTE2::FILTER),
                           .FilterType = element.filterType,
                           .Frequency = static_cast<float>(element.filterFrequency),
                           .Gain = element.filterGain,
                           .Q = element.filterQ});
  voice.filter->UseFilteredClip();
}

}  // namespace velden
