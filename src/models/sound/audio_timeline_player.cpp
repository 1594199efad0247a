#include "models/sound/audio_timeline_player.h"

#include "models/timeline/staged_action.h"
#include "sound/audio.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

Ref<ModelSounds> SoundSetOf(const GameObject& model) {
  auto* player = model.Get<SoundPlayer>();
  return player ? player->Sounds() : nullptr;
}

// "mo0001" of the table "snd_mo0001_srqr".
String SoundNameOfMonster(const GameObject& monster) {
  Ref<ModelSounds> set = SoundSetOf(monster);
  Ref<AudioRequestTableAsset> table = set ? set->TableOf(AUDIO_CATEGORY::MONSTER) : nullptr;
  if (!table) return "";
  auto pieces = table->name.Split("_");
  return pieces.Length() > 1 ? pieces[1] : "";
}

Ref<AudioResource> LoadAttributeTable(const String& path, const Ref<Life>& player) {
  auto table = ResourceLoading::LoadNow<AudioRequestTableAsset>(path);
  if (!table) SoundLog::Warning("属性替えデータの読込失敗\nPath : {0}", path);
  return Audio::GetAudioManager()->RegisterSounds(table, "", player);
}

}  // namespace

void AudioTimelinePlayer::Init(bool isMute, EnumSkillAttributeChange attribute, std::int32_t level) {
  _clips.clear();
  _timelinePlayer = Get<TimelinePlayer>();
  _timeline = _timelinePlayer ? _timelinePlayer->asset() : nullptr;
  if (!_timeline) return;
  for (const TimelineTrack& track : _timeline->tracks)
    for (const TimelineClip& clip : track.clips)
      if (auto* asset = clip.As<ModelSoundClip>()) _clips.push_back({!isMute, clip.start, asset, &track});
  if (gameObject().name.Contains("Tag")) GiveRiderTagSounds();
  _isMute = isMute;
  _change.attribute = attribute;
  _change.level = level;
}

// In a tag's skill the rider plays the monster's core sounds.
void AudioTimelinePlayer::GiveRiderTagSounds() const {
  auto* info = gameObject().parent() ? gameObject().parent()->Get<StagedAction>() : nullptr;
  if (!info || !info->riderModel || !info->monsterModel) return;
  auto* riderPlayer = info->riderModel->Get<SoundPlayer>();
  if (!riderPlayer) return;
  Ref<ModelSounds> ofMonster = SoundSetOf(*info->monsterModel);
  Ref<AudioRequestTableAsset> core = ofMonster ? ofMonster->TableOf(AUDIO_CATEGORY::RIDER_CORE_TAG) : nullptr;
  auto set = New<ModelSounds>();
  set->CopyFrom(riderPlayer->Sounds(), /*sharesTables=*/true);
  set->SetTable(AUDIO_CATEGORY::RIDER_CORE_TAG, core ? core : New<AudioRequestTableAsset>());
  riderPlayer->SetSounds(set);
  riderPlayer->RegisterTables();
}

// Loads the two tables only if the timeline plays sounds from them.
void AudioTimelinePlayer::LoadAttributeSounds(Ptr<GameObject> riderModel, Ptr<GameObject> monsterModel) {
  bool isNeeded = std::ranges::any_of(_clips, [](auto& clip) { return clip.asset->UsesAttributeTables(); });
  if (!isNeeded || !_change.IsChanged() || (!riderModel && !monsterModel)) return;
  auto index = static_cast<std::size_t>(_change.attribute);
  if (index >= std::size(Audio::SkillAttributeFolders)) return;
  const char* attribute = Audio::SkillAttributeFolders[index];
  const char* kind = monsterModel ? "em" : "pl";
  String model = monsterModel ? SoundNameOfMonster(*monsterModel) : riderModel->name.Replace("(Clone)", "");
  _change.ownTable =
      LoadAttributeTable(Format("Sound/se/ef/{0}_ef/{2}/{1}/snd_{2}_ef_{1}_srqr", kind, attribute, model), life());
  _change.commonTable =
      LoadAttributeTable(Format("Sound/se/ef/{0}_ef/common/{1}/snd_{0}_ef_{1}_srqr", kind, attribute), life());
}

void AudioTimelinePlayer::Update() {
  if (!_timelinePlayer || !Owner) return;
  for (SoundClip& clip : _clips) {
    if (!clip.isToCome || clip.startTime >= _timelinePlayer->time || _timelinePlayer->IsMuted(*clip.track)) continue;
    clip.isToCome = false;
    clip.asset->Play(*Owner, _change);
  }
}

void AudioTimelinePlayer::ArmClipsAfter(double currentTime) {
  for (SoundClip& clip : _clips)
    if (clip.startTime > currentTime) clip.isToCome = !_isMute;
}

void AudioTimelinePlayer::FadeOutAllTracks() const {
  for (const SoundClip& clip : _clips)
    if (Owner) clip.asset->KeyOff(*Owner);
}

void AudioTimelinePlayer::FadeOutTrack(const String& trackName) const {
  for (const SoundClip& clip : _clips)
    if (Owner && clip.track->name == trackName) clip.asset->KeyOff(*Owner);
}

}  // namespace velden
