#include "modes/arena/arena_sounds.h"

#include "engine/objects/templates.h"
#include "sound/sound_numbers.h"

namespace velden {

VELDEN_COMPONENT(ArenaSounds)

namespace {

using Effects = SoundNumbers::SndArena;
using Jingles = SoundNumbers::SndJingleStr;

const std::map<std::string_view, std::int32_t> EffectOf{
    {"SCORE_DISPLAY", Effects::SND_ARENA_SCORE_DISPLAY},
    {"SCORE_DISPLAY02", Effects::SND_ARENA_SCORE_DISPLAY02},
    {"SCORE_S", Effects::SND_ARENA_SCORE_S},
    {"SCORE_L", Effects::SND_ARENA_SCORE_L},
    {"SCORE_UPDATE", Effects::SND_ARENA_SCORE_UPDATE},
    {"SCORE_ACHIEVEMENT", Effects::SND_ARENA_SCORE_ACHIEVEMENT},
    {"SCORE_RANKING", Effects::SND_ARENA_SCORE_RANKING},
};
const std::map<std::string_view, std::int32_t> JingleOf{
    {"RESULT_SCORE", Jingles::SND_JINGLEARENA_RESULT_SCORE},
    {"RESULT_LEAGUE", Jingles::SND_JINGLEARENA_RESULT_LEAGUE},
    {"RESULT_PASSLVUP", Jingles::SND_JINGLEARENA_RESULT_PASSLVUP},
    {"PREMIUMPASS_GET", Jingles::SND_JINGLEARENA_PREMIUMPASS_GET},
};

}  // namespace

// Ends even if a table of sounds is missing.
Task ArenaSounds::Load() {
  co_await _effects->LoadAndWait("Sound/se/arena/snd_arena_srqr");
  co_await _jingles->LoadAndWait("Sound/se/jingle_str/snd_jingle_str_stqr");
}

void ArenaSounds::Follow(Ptr<Animator> animator, Func<bool, const String&> isHeard) {
  animator->onEvent.Add(Guard(this, [this, isHeard](const String& event) {
    if (!isHeard || isHeard(event)) Request(event);
  }));
}

void ArenaSounds::Request(const String& event) const {
  if (auto effect = EffectOf.find(event.view()); effect != EffectOf.end())
    _effects->Request(effect->second);
  else if (auto jingle = JingleOf.find(event.view()); jingle != JingleOf.end())
    _jingles->Request(jingle->second);
}

}  // namespace velden
