// The scene "MovieDataLoad": the opening movie plays while the game's data is downloaded. Once all data is there, the
// player goes on after seeing the movie once, or earlier by a button.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/screen_controller.h"

namespace velden {

class DataDownload;
class MovieDownload;
class MoviePlayer;

class MovieScene : public ScreenController {
 public:
  void Setup() override;

 private:
  Task SetupScene();
  Task Download();
  Task PlayMovie();
  TaskOf<bool> WaitForNextBeforeEnd();
  Task PrepareGame(bool tellsOfDownloadEnd);
  Task FinishMovie();

  Part<MoviePlayer> _moviePlayer{this, "_videoPlayerCtrl"};  // switched off until the movie is loaded
  Part<DataDownload> _dataDownload{this, "_dataDownLoadController"};
  Part<MovieDownload> _movieDownload{this, "_movieDownLoadController"};
  Part<GameObject> _afterFilm{this, "_afterFilm"};
  Part<TextElement> _text{this, "_text"};  // the progress, then the button
  std::optional<LoadingHold> _loading;     // until there is a movie, or all data
};

}  // namespace velden
