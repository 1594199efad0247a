// Plays a film in step with its sound. Workers decode it. Late pictures are skipped, so that no frame has to wait.
#pragma once
#include <deque>
#include <memory>
#include <vector>

#include "engine/ui/image.h"

namespace velden {

struct AssetSource;
struct AudioClip;
class AudioMixerGroup;
class AudioSource;

// The asset "NAME.ogv": Ogg with Theora and Vorbis. An empty one ends as soon as it plays.
struct VideoClip {
  // Can be called on any thread. Throws if the film is broken or absurd.
  static Ref<VideoClip> FromOgg(String name, std::shared_ptr<const std::string> bytes);

  String name;
  int width = 0, height = 0, pictureCount = 0;
  double picturesPerSecond = 0;
  float length = 0;  // seconds
  std::shared_ptr<const std::string> ogg;
  Ref<AudioClip> sound;
};
void ReadAsset(AssetSource&& from, Ref<VideoClip>& to);

// FIT_HORIZONTALLY: as wide as the available space; FIT_VERTICALLY: as high.
VELDEN_ENUM(VideoAspectRatio, FIT_HORIZONTALLY, FIT_VERTICALLY)

// If a film turns out to be broken, that is logged once, and from then on the film ends as soon as it plays.
class VideoPlayer : public Component {
 public:
  Ref<VideoClip> clip;
  Setting<VideoAspectRatio> aspectRatio{this, "aspectRatio", VideoAspectRatio::FIT_VERTICALLY};
  std::vector<float> trackVolumes{1};  // of each sound track; a film has one
  Ref<const AudioMixerGroup> output;

  Event<VideoPlayer&> onPrepared, onEnded;
  void Prepare();  // complete once the first picture is there
  void Play();     // if it has ended, from the start
  void Stop();
  bool IsPlaying() const { return _isPlaying; }
  float Time() const { return _time; }
  void SetTime(float seconds);
  int ShownPicture() const { return _shownPicture; }  // -1: none yet
  const RawImage& Screen() const { return *_screen; }

  void Update() override;

 private:
  struct Decoding;
  struct DecodedPicture {
    int picture = 0;
    std::vector<std::uint8_t> pixels;
    std::string error;
  };
  void Rewind();
  void Advance();
  void DecodeAhead();
  void Take(DecodedPicture decoded);
  void Show();
  int PictureAt(float seconds) const;
  AudioSource& Speaker();

  std::shared_ptr<Decoding> _decoding;  // has decoded up to `_nextPicture`; belongs to a worker while `_isDecoding`
  std::deque<DecodedPicture> _decodedAhead;
  int _nextPicture = 0, _shownPicture = -1;
  bool _isPreparing = false, _isPlaying = false, _isDecoding = false, _isBroken = false;
  float _time = 0;
  Part<RawImage> _screen{this, "_screen"};
};

}  // namespace velden
