// Request tables say what each number does: "NAME_srqr.sounds.json" for effects, "NAME_stqr.streams.json" for music and
// long voices. content/Sound/README.md describes them.
#pragma once
#include "sound/data/audio_bank.h"

namespace velden {

// Levels are decibels, pitches cents, times milliseconds. The names of the columns are in audio_tables.cpp.
struct AudioRequestRow {
  static constexpr std::int32_t OwnNumber = -2;  // only while reading: a row without an `id01` gets its number there

  std::int32_t soundNumber = 0;
  String note = "", comment = "";  // for editors
  std::int32_t global = 0, id01 = 0, id02 = 0, id03 = 0;
  std::int32_t priority = 0;
  std::int32_t limit = 0;  // on voices with its identity; 0: none
  std::int32_t link = -1;  // another number, requested with it
  float volume = 0;
  std::int32_t pan = -1;  // 0 left, 127 right; -1: none
  std::int32_t pitch = 0, delayTime = 0;
  std::int32_t repeatBlockTime = 0;  // how long its identity can't start again
  std::int32_t loops = 0;            // 0: it is heard once
  std::int32_t output = 0;           // a number that AudioMixerManager::GetAudioMixerGroup knows
  std::int32_t lifetime = 0;         // one of LIFETIME

  enum LIFETIME : std::int32_t { WITH_PLAYER, UNTIL_SCENE_CHANGE, TO_ITS_END };

  AudioID IdIn(const AudioResource& resource, std::int32_t callerId) const {
    return {global, resource.resourceId, id01, id02, id03, callerId};
  }
};

struct SeRow : AudioRequestRow {
  AUDIO_SE_COMMAND command = AUDIO_SE_COMMAND::KEY_ON;
  SoundLink<AudioBankAsset> bankAsset;
  String program;  // by name; null: by `programNumber`
  std::int32_t programNumber = 0, keyNumber = AudioProgram::AllKeys;
  std::int32_t variantRule = 0;  // for a skill's attribute or level: 1 is silent, 2 plays the variant's row

  const AudioProgram* Program() const;  // null: no bank, or it isn't there
};

struct StreamRow : AudioRequestRow {
  AUDIO_STREAM_COMMAND command = AUDIO_STREAM_COMMAND::PLAY;
  std::int32_t time = 0;           // of the fade or move that it commands
  std::int32_t stopFadeTime = -1;  // how long it fades when it is stopped; -1: it stops at once
  SoundLink<AudioClip> clip;
};

template <class Row>
struct AudioTable {
  using RequestParams = Row;
  String name = "";
  std::vector<Ref<Row>> rows;

  Ref<Row> FindRow(std::int32_t soundNumber) const {  // the first; null: none
    for (auto& row : rows)
      if (row->soundNumber == soundNumber) return row;
    return nullptr;
  }
};

struct AudioRequestTableAsset : AudioTable<SeRow> {
  void AppendRowsOf(const Ref<AudioRequestTableAsset>& other);  // appends copies of its rows
  void Preload() const;  // decodes its clips; a recording's parts wait until they are played
};
struct AudioStreamRequestTableAsset : AudioTable<StreamRow> {};

bool ReadSetting(const Json& from, AudioRequestTableAsset& to);
bool ReadSetting(const Json& from, AudioStreamRequestTableAsset& to);
void ReadAsset(const AssetSource& from, Ref<AudioRequestTableAsset>& to);
void ReadAsset(const AssetSource& from, Ref<AudioStreamRequestTableAsset>& to);

}  // namespace velden
