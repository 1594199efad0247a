// The kinds and small records that the whole sound system shares.
#pragma once
#include "engine/values/enums.h"
#include "engine/values/ref.h"

namespace velden {

struct AudioBankAsset;
struct AudioRequestTableAsset;
struct AudioStreamRequestTableAsset;
struct Life;

VELDEN_ENUM(AUDIO_FILTER_TYPE, MONOPOLE_LOW_PASS_FILTER, PEAKING_EQ, LOW_SHELVING_FILTER, HIGH_PASS_FILTER,
            HIGH_SHELVING_FILTER, LOW_PASS_FILTER)
VELDEN_ENUM(AUDIO_ATTRIBUTE, FIXED_KEY = 1, RANDOM_LEVEL = 2, RANDOM_PITCH = 4, RANDOM_PANNING = 8, AMP_ENVELOPE = 16,
            PITCH_ENVELOPE = 32, SMART_RANDOM = 64)
// BRANK, as the tables spell it, is a blank: it does nothing.
VELDEN_ENUM(AUDIO_ATTRIBUTE2, SECONDARY = 1, FILTER = 2, RANDOM_FILTER_FREQ = 4, WORK = 8, BRANK = 16)
VELDEN_ENUM(AUDIO_SE_COMMAND, BRANK, KEY_ON, KEY_OFF, STOP)
VELDEN_ENUM(AUDIO_STREAM_COMMAND, BRANK, PLAY, STOP, PAUSE, FADE_IN = 5, FADE_OUT, MOVE_VOL_ABS, MOVE_VOL_REL,
            MOVE_VOL_RAT, PREPARE, RESUME)
enum class AUDIO_SE_STATE : std::int32_t { STOP, PLAY, PAUSE, STOPPING };
enum class AUDIO_STREAM_STATE : std::int32_t { STOP, PLAY, PAUSE, PREPARE, STOPPING };
enum class VolumeMove : std::int32_t { TO, BY, TIMES };  // a volume, an amount, a factor
VELDEN_ENUM(FOOTSTEPS_TYPE, FS_01_STONE, FS_02_LAWN, FS_03_SAND, FS_04_ICE)

// Which of a model's tables a request is for. NONE and MAX stand for a player's single table.
VELDEN_ENUM(AUDIO_CATEGORY, NONE = -1, WEAPON, WEAPON_COMMON, ARMOR, RIDER_FOOTSTEPS, RIDER_VOICE, RIDER_CORE, COMMON,
            MONSTER, MONSTER_EFFECT_CHANGE, RIDER_EFFECT_CHANGE, RIDER_VOICE_SEASON, RIDER_CORE_SEASON,
            MONSTER_EFFECT_CHANGE_EX, RIDER_EFFECT_CHANGE_EX, MONSTER_EFFECT_CHANGE_COMMON_EX,
            RIDER_EFFECT_CHANGE_COMMON_EX, RIDER_CORE_TAG, MAX)
constexpr std::size_t AudioCategoryCount = static_cast<std::size_t>(AUDIO_CATEGORY::MAX);

// Identifies a request, and the voices that it starts. Commands find voices by it.
struct AudioID {
  std::int32_t globalId = 0, resourceId = 0, id01 = 0, id02 = 0, id03 = 0, callerId = 0;
  bool operator==(const AudioID&) const = default;
};
// In the pattern, -1 matches every id. Its `globalId` says which voices it reaches: 0 those of its own table; 1 the
// global ones of any caller; 2 those of its caller; 3 only those of its caller that are 3 too.
bool MatchesId(const AudioID& pattern, const AudioID& other);

struct RequestedKey {
  std::int32_t soundNumber = 0, programNumber = 0, keyNumber = 0;
  bool operator==(const RequestedKey&) const = default;
};

// A table as the sound engine has registered it.
struct AudioResource {
  std::int32_t resourceId = 0;
  String path = "";
  Ref<AudioBankAsset> audioBankAsset;
  Ref<AudioRequestTableAsset> audioRequestTableAsset;
  Ref<AudioStreamRequestTableAsset> audioStreamRequestTableAsset;
  Ref<Life> player;  // whose voices these are; null: nobody's
};

}  // namespace velden
