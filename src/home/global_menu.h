// The footer of every screen outside battle, with the stack of ways back that all screens and modals share.
// TODO: the footer's buttons to the main scenes, their badges and locks, and its sliding in and out.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/screens/controller.h"

namespace velden {

class GlobalMenuController : public VeldenBaseController {
 public:
  using CoroutineDelegate = Func<Task>;
  static Ptr<GlobalMenuController> Instance();  // made on first use; it outlives the scenes
  static bool CheckInstance();
  static void DestroyGlobalMenu();
  void Wait();  // out of sight

  static void PushBackFunc(CoroutineDelegate func);
  static void EraseStack(int eraceNum);
  static int BackKeyDepth();
  void ResetBackScene();
  void ResetGlobalMenuControllerParam();  // the way back that was under way is over

  void BackButtonExecute();  // as if it were touched

  void SwitchingButton(const String& sceneName) { buttonScene = sceneName; }
  String buttonScene;  // TODO: set the buttons and badges for this scene.

  void UpdatePartyNewInfo() {}    // the party button carries no badge
  void UpdateBuildupNewInfo() {}  // TODO: set the build-up button's badge, where that button is active and enabled.

  void Initialize() override;
  void UpdateFrame() override;

 private:
  void OnBackBtnClicked();
  void CheckBackKey();
  Layout<Button> _backButton{this, "_backButton"};
};

}  // namespace velden
