// The opening movie on the screen, with the button that skips it.
#pragma once
#include "engine/objects/fields.h"
#include "engine/ui/input/button.h"
#include "engine/video/video_player.h"
#include "frame/popups/loading_holds.h"

namespace velden {

class MoviePlayer : public Component {
 public:
  static constexpr float VolumeLostPerSecond = 1;
  std::int32_t TimesEnded = 0;
  bool repeats = true;

  void PlayOncePrepared(Ref<VideoClip> clip);  // plays as soon as it can
  void PlayAgain();
  Task FadeOutAndStop();
  Task AskToSkip();

  void Created() override;
  void Update() override;

 private:
  void OnPrepared();
  void OnMovieFinished();
  Task Uncover();
  Part<VideoPlayer> _moviePlayer{this, "_moviePlayer"};
  PartList<RawImage> _reflections{this, "_reflection", 2};  // above and below the film
  Part<GameObject> _blackBackground{this, "_bgBlack"},
      _backgroundCanvas{this, "_bgCanvas"};  // they cover the film until it shows
  Part<Button> _skipButton{this, "_skipButton"};
  std::optional<LoadingHold> _loading;  // until it can play
};

}  // namespace velden
