// Plays movies. This one shows a sequence of pictures, each fading into the next; it has no decoder, and no sound.
#pragma once
#include <vector>

#include "engine/ui/image.h"

namespace velden {

struct AssetSource;

struct VideoClip {   // "NAME.video.json": {"length": 8, "pictures": {"0": "movie/dawn", "3.5": "movie/egg"}}
  float length = 0;  // seconds
  struct Shot {
    float start;
    String picture;  // a sprite's path
  };
  std::vector<Shot> shots;
};
void ReadAsset(const AssetSource& from, Ref<VideoClip>& to);

// FIT_HORIZONTALLY: as wide as its place; FIT_VERTICALLY: as high.
VELDEN_ENUM(VideoAspectRatio, FIT_HORIZONTALLY, FIT_VERTICALLY)

class VideoPlayer : public Component {
 public:
  Ref<VideoClip> clip;
  Action<const String&, Action<Ref<Sprite>>> loadPicture;  // else they come from what the app ships
  Setting<VideoAspectRatio> aspectRatio{this, "aspectRatio", VideoAspectRatio::FIT_VERTICALLY};
  std::vector<float> trackVolumes{1};  // of each sound track

  Event<VideoPlayer&> prepareCompleted, loopPointReached;
  void Prepare();
  void Play();  // from the start, once it has ended
  void Stop();
  bool IsPlaying() const { return _isPlaying; }
  float Time() const { return _time; }
  void SetTime(float seconds) { _time = seconds; }

  void Update() override;

 private:
  void Show();
  void Show(Image& image, int shot, float alpha);
  std::vector<Ref<Sprite>> _pictures;
  int _missing = -1;  // pictures still to come; below 0: nobody asked
  bool _isPlaying = false;
  float _time = 0;
  Layout<Image> _back{this, "_back"}, _front{this, "_front"};
};

}  // namespace velden
