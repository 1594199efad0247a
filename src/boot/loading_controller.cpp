// From the title into the game: its tables and the player's state are loaded behind the screen with tips.
// TODO: load the master tables, request the player's state, and go on to "Home", the tutorial's scene or a battle.
#include "engine/objects/templates.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/fade.h"
#include "sound/audio.h"

namespace velden {

class LoadingController : public Component {
 public:
  void FirstFrame() override {
    if (LoadingDisp::state->_tipsLoading) LoadingDisp::ShowTipsLoading();  // the title has installed it
    FadeInOut::Instance()->ForceIn();
    StartTask(AudioCommonSystem::GetAudioManager()->MenuBgmInitialize());
  }
};
VELDEN_COMPONENT(LoadingController)

}  // namespace velden
