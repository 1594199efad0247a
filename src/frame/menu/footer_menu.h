// The footer of every screen outside battle. Its back button leaves what is open on top, or else the scene.
//
//   void Shop::Setup() {
//     FooterMenu::Instance()->Show();
//     GameHeader::Instance()->Show();
//   }
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/input/button.h"
#include "frame/menu/footer_menu_button.h"
#include "frame/menu/menu_canvas.h"
#include "frame/screens/screen_controller.h"

namespace velden {

VELDEN_ENUM(FooterTarget, TYPE_QUEST, TYPE_HOME, TYPE_PARTY, TYPE_BUILDUP, TYPE_GACHA, TYPE_SHOP, TYPE_HAMBURGER,
            TYPE_CLOSE, TYPE_BACK, TYPE_BATTLE_ARENA, TYPE_DISASTER, TYPE_TOWER_RAID, TYPE_TOWER_RAID_FOR_HOME)

class FooterMenu : public ScreenController {
 public:
  static constexpr std::int32_t RenderOrder = 201;

  static Ptr<FooterMenu> Instance();  // made on first use; it outlives the scenes
  static bool Exists();
  static void DestroyFooter();

  // ---- what is shown
  void Hide();
  void Show();          // the row of buttons
  void ShowExpanded();  // the row, and the expanded menu over it
  void SlideMenuIn();   // the expanded menu
  void SlideMenuOut();
  void ShowHomeRow();
  // The functions above apply to the scene. A window over it can override them (frame/screens/open_list.h).
  bool IsShown() const;
  bool IsInReachOf(const Component& element) const;  // shown, and not covered by the window that the element lies in

  // ---- which buttons can be pressed, and their badges
  void EnableButtonsFor(const String& sceneName);
  void SetPressable(FooterTarget type, bool isPressable);
  void RefreshButtons();  // for the active scene

  void Initialize() override;
  void LateUpdate() override { ShowAsWished(); }

 private:
  void BindButtons();
  void PutOnCamera();
  void PlayState(const String& animName, bool isShown);
  void Expand(const String& animName);
  void ShowAsWished() { _safeAreaPanel->SetActive(IsShown()); }
  bool IsExpanded() const;
  void OnHamburgerClicked();
  void ShowEventButtons(const String& sceneName);
  void ShowShopNews();
  void ShowBuildupNews();

  void OnBackClicked();

  using FooterButton = Part<FooterMenuButton>;
  OptionalPart<Animator> _globalMenuAnimator{this, "_globalMenuAnimator"};
  Part<GameObject> _safeAreaPanel{this, "_safeAreaPanel"};
  FooterButton _questButton{this, "_questButton"}, _homeButton{this, "_homeButton"}, _partyButton{this, "_partyButton"};
  FooterButton _buildupButton{this, "_buildupButton"}, _shopButton{this, "_shopButton"},
      _gachaButton{this, "_gachaButton"};
  Part<Button> _hamburgerButton{this, "_hamburgerButton"}, _closeButton{this, "_closeButton"};
  Part<CountBadge> _hiddenNews{this, "_hiddenNews"};  // on the closed menu: news of its events
  Part<Button> _backButton{this, "_backButton"}, _backgroundButton{this, "_bgButton"};
  Part<GameObject> _receivableMark{this, "_getGuideObject"};  // a level-up pack can be received
  Part<GameObject> _eventBlock{this, "_blockEvent"};
  Part<TextElement> _noEventNotice{this, "_noEventNotice"};
  FooterButton _battleArenaButton{this, "_battleArenaButton"};
  FooterButton _disasterButton{this, "_dodevoDidivaDisasterButton"};
  FooterButton _towerRaidButton{this, "_towerRaidButton"}, _towerRaidButtonForHome{this, "_towerRaidButtonForHome"};
  Listening _onSceneChange, _onNotices;
  bool _isInScene = false;
};

}  // namespace velden
