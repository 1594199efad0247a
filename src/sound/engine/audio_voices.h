// What the sound engine knows about each of its voices.
#pragma once
#include "engine/objects/ptr.h"
#include "engine/values/vectors.h"
#include "sound/data/audio_tables.h"
#include "sound/engine/pitch_envelope.h"
#include "sound/engine/volume_envelope.h"

namespace velden {

class AudioFilter;
class AudioSource;
class GameObject;
enum class EnumSkillAttributeChange : std::int32_t;

// Where in the world a sound belongs. The owner decides whose mixer group plays it.
struct AudioPlace {
  Ptr<GameObject> owner;
  Vector3 offset;
  bool follows = false;
};

// What a request for an effect changes in its row.
struct SeChange {
  EnumSkillAttributeChange attribute{1};  // NORMAL
  std::int32_t level = 0;
  float delay = 0;  // seconds; 0: the row's own

  bool IsVariant() const { return attribute != EnumSkillAttributeChange{1} || level != 0; }
};

// A move of a linear volume, in real time.
struct VolumeFade {
  bool isRunning = false;
  float duration = 0, secondsPassed = 0, startVolume = 0, endVolume = 0;

  void Start(float from, float to, std::int32_t milliseconds);
  float Step(float seconds);  // the volume now; `isRunning` is false once it has arrived
};

template <class State, class Row>
struct SoundVoice {
  bool isInUse = false;
  State state = State::STOP;
  AudioID audioId;
  AudioSource* audioSource = nullptr;
  Ref<AudioResource> audioResource;
  Ref<Row> row;
  std::uint64_t startOrder = 0;  // the oldest voice gives way first
  AudioPlace place;
  VolumeFade fade;
  bool endsWithScene = false;

  bool Answers(const AudioID& pattern) const { return isInUse && MatchesId(pattern, audioId); }
};

struct SeVoice : SoundVoice<AUDIO_SE_STATE, SeRow> {
  AudioFilter* filter = nullptr;
  float startVolume = 1, startPitch = 1;                    // at key-on: linear, and cents
  float volumeBeforeEnvelope = 0, pitchBeforeEnvelope = 0;  // with fades, but without the envelopes
  bool hasVolumeEnvelope = false, hasPitchEnvelope = false;
  VolumeEnvelope volumeEnvelope;
  PitchEnvelope pitchEnvelope;
};

struct StreamVoice : SoundVoice<AUDIO_STREAM_STATE, StreamRow> {
  bool isBgm = false;
};

struct AudioLogEntry {
  bool isSe = false;
  String name = "";
  std::int32_t soundNumber = 0;
  String command = "";
  float volume = 0;
  std::int32_t pitch = 0;
  AudioID audioID;
  std::int32_t priority = 0, pan = 0;
  bool isError = false;
  String errorText = "";

  String GetLog() const { return Format("{0} : {1} : {2}", name, soundNumber, command); }
};

}  // namespace velden
