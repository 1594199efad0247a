// A clip on the sound timeline of a staged action. The AudioTimelinePlayer there plays it with the model's own
// players:
//
//   {"start": 0.9, "modelSound": [{"playCategory": "MONSTER", "reqNo": 2}]}
#pragma once
#include "engine/motion/timeline.h"
#include "sound/audio_access.h"

namespace velden {

enum class EnumSkillAttributeChange : std::int32_t;

// How the action's skill colors its sounds.
struct AudioAttributeChange {
  EnumSkillAttributeChange attribute{1};  // NORMAL
  std::int32_t level = 0;
  Ref<AudioResource> ownTable, commonTable;  // the model's table for it, and the common one

  bool IsChanged() const { return attribute != EnumSkillAttributeChange{1} || level != 0; }
};

struct ModelSoundClip : ClipAsset {
  struct RequestedSound {
    AUDIO_CATEGORY category = AUDIO_CATEGORY::NONE;
    std::int32_t soundNumber = -1;
    bool isMute = false;
    Vector3 offset;
    bool follows = false;
    String stateName = Audio::AnyModelState;  // the look in which the model makes this sound
  };
  std::vector<RequestedSound> sounds;

  void Play(GameObject& owner, const AudioAttributeChange& change) const;
  void KeyOff(GameObject& owner) const;  // ends all of the owner's voices in the players that it uses
  bool UsesAttributeTables() const;
};
bool ReadSetting(const Json& from, ModelSoundClip& to);

}  // namespace velden
