// The way to every sound: the access point, with the sound engine and the players that it hands out.
//
//   AudioCommonSystem::SystemSoundPlayer()->Request(AudioRequestDef::SndSystem::SND_SYSTEM_KETTEI);
#pragma once
#include "sound/audio_common_system.h"
#include "sound/audio_request_def.h"
#include "sound/engine/audio_manager.h"
#include "sound/engine/audio_mixer_manager.h"
#include "sound/players/audio_request.h"
#include "sound/players/audio_stream_request.h"
