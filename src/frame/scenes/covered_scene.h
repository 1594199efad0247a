// The base of the scenes. The screen stays covered, with the mini indicator, until `Load` ends. If `Load` fails, as
// when a template can't be read, the player is led to the title, which repairs the game's data.
//
//   class BoxScene : public CoveredScene {
//    public:
//     BoxScene() : CoveredScene({.header = true}) {}
//
//    private:
//     Task Load() override { return CreateScreens({"UI/Party/Prefab/PartyBg", "UI/Box/Prefab/ItemBox"}); }
//   };
#pragma once
#include <optional>

#include "frame/popups/loading_holds.h"
#include "frame/scenes/fade.h"
#include "frame/screens/screen_controller.h"

namespace velden {

class CoveredScene : public ScreenController {
 public:
  void Setup() override;

 protected:
  struct Options {
    bool header = false, footer = true;  // the footer's row of buttons
    FadeInOut_FADE_TIME fadeTime = FadeInOut_FADE_TIME::SUPER_SHORT;
  };
  explicit CoveredScene(const Options& options) : _options(options) {}

  virtual Task Load() = 0;  // fetches what the scene shows, and makes it
  void Uncover();           // before `Load` ends, for example for a notice
  void StayCovered();       // something else uncovers the screen, or changes the scene

  Task CreateScreens(List<String> paths);  // loads the templates together, and makes them in this order

 private:
  Task LoadAndUncover();

  Options _options;
  std::optional<LoadingHold> _loading;
  bool _isCovered = true;
};

}  // namespace velden
