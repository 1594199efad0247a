// From the title into the game: its tables and the player's state are loaded behind the screen with tips.
#include "engine/objects/templates.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/fade.h"

namespace velden {

class LoadingController : public Component {
 public:
  void FirstFrame() override {
    if (LoadingDisp::state->_tipsLoading) LoadingDisp::ShowTipsLoading();  // the title has installed it
    FadeInOut::Instance()->ForceIn();
  }
};
VELDEN_COMPONENT(LoadingController)

}  // namespace velden
