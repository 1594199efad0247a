// The device's back key. It goes to what is open on top; if nothing is open, it leads to the previous scene.
#include "basics/utility.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "frame/input/input_locks.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_history.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/tutorial/tutorial_manager.h"

namespace velden {
namespace {

// Before the first footer, as at the title, nobody is guided yet.
bool IsGuided() { return FooterMenu::Exists() && TutorialManager::Instance()->IsLeadingPlayer(); }

// Without the footer, only if the player can return to the scene that he came from. From a draw's show he can't.
bool IsSceneLeftByKey() {
  if (FooterMenu::Exists() && FooterMenu::Instance()->IsShown()) return true;
  const SceneChangeState& scenes = *SceneHistory::state;
  return scenes.isInHistory && SceneHistory::ReturnsTo(scenes.previousScene);
}

// Covers, groups that take no touches and other windows lie between a finger and its button.
bool IsInReach(const Button& button) {
  if (!button.IsActive() || !button.IsInteractable()) return false;
  Rect area = button.transform().LocalRect();
  Graphic* front =
      Interface::HitTest(Interface::ToScreen(button.transform(), {area.x + area.width / 2, area.y + area.height / 2}));
  GameObject* hit = front ? &front->gameObject() : nullptr;
  while (hit && hit != &button.gameObject()) hit = hit->parent();
  return hit;
}

}  // namespace

WayBack PressesOneOf(std::vector<Ptr<Button>> buttons) {
  return [buttons] {
    auto next = std::ranges::find_if(buttons, [](auto& button) { return button && IsInReach(*button); });
    if (next != buttons.end()) (*next)->onClick.Invoke();
  };
}

// Stories, popups and pages are answered at any time, windows only while the player is free to go.
void OpenList::Update() {
  if (!Utility::IsBackKeyDown() || TouchCover::IsUp()) return;
  bool isWindow = TopLayer() < OpenLayer::STORY;
  if (isWindow && (IsGuided() || FadeInOut::Instance()->IsFadingOrCovered() || LoadingIndicators::IsTipsLoadingShown()))
    return;
  if (!GoBack() && IsSceneLeftByKey()) StartTask(GoToPreviousScene(this));
}

}  // namespace velden
