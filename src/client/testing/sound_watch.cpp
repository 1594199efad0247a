#include "client/testing/sound_watch.h"

#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/world.h"
#include "frame/screens/open_list.h"
#include "sound/audio.h"
#include "sound/engine/audio_scene_bgm_manager.h"

namespace velden {
namespace {

template <class Visit>
void ForEachVoice(const Visit& visit) {
  auto engine = Audio::GetAudioManager();
  for (auto& voice : engine->SeVoices())
    if (voice.isInUse) visit(voice, voice.audioResource->audioRequestTableAsset, /*isMusic=*/false);
  for (auto& voice : engine->StreamVoices())
    if (voice.isInUse) visit(voice, voice.audioResource->audioStreamRequestTableAsset, voice.isBgm);
}

}  // namespace

SoundWatch::SoundWatch() {
  World::Current().onSceneLeft.Add([change = _change](const Scene&, const Scene&) {
    change->leftAt = World::Current().unscaledTime;
    ForEachVoice([&](auto& voice, auto&, bool) {
      change->lastVoiceBefore = std::max(change->lastVoiceBefore, voice.startOrder);
    });
  });
}

std::vector<std::string> SoundWatch::Faults() const {
  constexpr double LongestFade = 1.5;
  std::vector<std::string> faults;
  const World& world = World::Current();
  if (world.unscaledTime < _change->leftAt + LongestFade) return faults;
  const String& scene = world.activeScene().name;
  ForEachVoice([&](auto& voice, auto& table, bool isMusic) {
    // A click from the sound player that all scenes share may ring out.
    bool isAllowed = isMusic || voice.row->lifetime == AudioRequestRow::TO_ITS_END ||
                     (!voice.audioSource->loop && !voice.audioResource->player->over);
    if (voice.startOrder <= _change->lastVoiceBefore && !isAllowed)
      faults.push_back(
          Format("{0} {1} of the scene before sounds on in {2}", table->name, voice.row->soundNumber, scene).str());
  });

  auto engine = Audio::GetAudioManager();
  const AudioMixerSnapshot *mix = engine->MixerManager().CurrentSnapshot(),
                           *expected = engine->MixerManager().GetSnapshot(engine->SceneBgmManager().SnapshotOf(scene));
  String openWindows = OpenList::Names();
  bool isWindowOpen =
      scene == "Home" ? openWindows.Contains(" ") : !openWindows.IsNullOrEmpty();  // home is on the list, too
  bool isWindowMix = isWindowOpen && mix->name.StartsWith("lb_");
  if (scene != "Battle" && expected && mix != expected && !isWindowMix)
    faults.push_back(Format("{0} has the mix {1}", scene, mix->name).str());
  return faults;
}

}  // namespace velden
