// The way to every sound: the access point, with the sound engine and the players that it hands out.
//
//   Audio::SystemSoundPlayer()->Request(SoundNumbers::SndSystem::SND_SYSTEM_DECIDE);
#pragma once
#include "sound/audio_access.h"
#include "sound/engine/audio_manager.h"
#include "sound/engine/audio_mixer_manager.h"
#include "sound/players/sound_player.h"
#include "sound/players/stream_player.h"
#include "sound/sound_numbers.h"
