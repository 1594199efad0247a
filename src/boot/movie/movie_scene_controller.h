// The scene "MovieDataLoad": the opening movie plays while the game's data come. The player goes on when he has seen it
// once and everything is there, or earlier by a button, once everything is there.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/popups/loading_disp.h"
#include "frame/screens/controller.h"

namespace velden {

class DataDownloadController;
class MovieDownloadController;
class MoviePlayerController;

class MovieSceneController : public VeldenBaseController {
 public:
  void Setup() override;

 private:
  Task SetupScene();
  Task Download();
  Task PlayMovie();
  TaskOf<bool> WaitForEndOrNext();
  Task PrepareNext(bool tellsOfEnd);
  Task Leave();

  Layout<MoviePlayerController> _moviePlayerController{
      this, "_moviePlayerController"};  // switched off until the movie is loaded
  Layout<DataDownloadController> _dataDownload{this, "_dataDownload"};
  Layout<MovieDownloadController> _movieDownload{this, "_movieDownload"};
  Layout<GameObject> _afterFilm{this, "_afterFilm"};
  Layout<TextElement> _text{this, "_text"};  // the progress, then the button
  std::optional<LoadingHold> _loading;       // until there is a movie, or all data
};

}  // namespace velden
