// Plays the sounds of the staged action's timeline on its object: each clip once, when the time has passed its start.
#pragma once
#include "models/sound/model_sound_clip.h"

namespace velden {

class TimelinePlayer;

class AudioTimelinePlayer : public Component {
 public:
  Ptr<GameObject> Owner;  // the model whose players it uses

  void Init(bool isMute, EnumSkillAttributeChange attribute, std::int32_t level);
  void LoadAttributeSounds(Ptr<GameObject> riderModel, Ptr<GameObject> monsterModel);
  void ArmClipsAfter(double currentTime);
  void FadeOutAllTracks() const;
  void FadeOutTrack(const String& trackName) const;

  void Update() override;

 private:
  struct SoundClip {
    bool isToCome;
    double startTime;
    const ModelSoundClip* asset;
    const TimelineTrack* track;
  };
  void GiveRiderTagSounds() const;

  std::vector<SoundClip> _clips;
  Ptr<TimelinePlayer> _timelinePlayer;
  Ref<const TimelineAsset> _timeline;  // holds the clips
  AudioAttributeChange _change;
  bool _isMute = false;
};

}  // namespace velden
