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
    change->moment = World::Current().unscaledTime;
    ForEachVoice([&](auto& voice, auto&, bool) { change->lastVoice = std::max(change->lastVoice, voice.startOrder); });
  });
}

std::vector<std::string> SoundWatch::Faults() const {
  constexpr double LongestFade = 1.5;
  std::vector<std::string> faults;
  const World& world = World::Current();
  if (world.unscaledTime < _change->moment + LongestFade) return faults;
  const String& scene = world.activeScene().name;
  ForEachVoice([&](auto& voice, auto& table, bool isMusic) {
    // A shared player's click rings out by itself.
    bool isAllowed = isMusic || voice.row->free02 == AudioRequestRow::TO_ITS_END ||
                     (!voice.audioSource->loop && !voice.audioResource->player->over);
    if (voice.startOrder <= _change->lastVoice && !isAllowed)
      faults.push_back(
          Format("{0} {1} of the scene before sounds on in {2}", table->name, voice.row->reqNo, scene).str());
  });

  auto engine = Audio::GetAudioManager();
  const AudioMixerSnapshot *mix = engine->MixerManager().CurrentSnapshot(),
                           *own = engine->MixerManager().GetSnapshot(engine->SceneBgmManager().SnapshotOf(scene));
  String open = OpenList::Names();
  bool isOpen = scene == "Home" ? open.Contains(" ") : !open.IsNullOrEmpty();  // home itself hears the back key
  bool isWindows = isOpen && mix->name.StartsWith("lb_");
  if (scene != "Battle" && own && mix != own && !isWindows)
    faults.push_back(Format("{0} has the mix {1}", scene, mix->name).str());
  return faults;
}

}  // namespace velden
