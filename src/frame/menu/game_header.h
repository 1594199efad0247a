// The bar over every screen outside battle: level, emblem, stamina, Kurel, zuve points and orbs.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/input/slider.h"
#include "frame/menu/emblem_plate.h"
#include "frame/menu/menu_canvas.h"
#include "frame/screens/screen_controller.h"
#include "state/stamina.h"

namespace velden {

enum class WayFromHome : std::int32_t;

class GameHeader : public ScreenController {
 public:
  static constexpr std::int32_t RenderOrder = 200;

  static Ptr<GameHeader> Instance();  // made on first use; it outlives the scenes
  static bool Exists();
  static void DestroyHeader();

  void Show();  // in this scene; a window over it can override this (frame/screens/open_list.h)
  void Hide();
  bool IsShown() const;
  static void RedrawLater();
  void ShowZuvePoints();  // at once

  // For the overlay of an auto lap, too.
  static String StaminaText(const QuestStamina& stamina);  // "52/100"
  static void ShowLevel(TextElement& level, Slider& gauge);

  void EnableButtonsFor(const String& sceneName);

  static String CountdownText(std::uint64_t seconds);  // "5:05"
  // Writes what would be left of the free and paid orbs after spending `spent`: "5→0". False: there aren't enough.
  static bool WriteOrbsAfterSpending(String& freeText, String& paidText, std::uint32_t spent);

  void Initialize() override;
  void UpdateFrame() override;
  void LateUpdate() override { ShowAsWished(); }

 private:
  void ShowAsWished();
  void BindButtons();
  void PutOnCamera();
  void UpdateStamina();
  void UpdateKurel();
  void UpdateOrb();
  void UpdateEmblem();
  void OpenWindow(WayFromHome transition, Task window);

  Part<GameObject> _safeAreaPanel{this, "_safeAreaPanel"};
  Part<Slider> _levelGauge{this, "_degreeSlider"};
  Part<TextElement> _levelText{this, "_degreeText"}, _kurelValueText{this, "_kurelValueText"};
  Part<TextElement> _staminaValueText{this, "_staminaValueText"};
  Part<TextElement> _staminaRecoverTimeText{this, "_staminaRecoverTimeText"};
  Part<TextElement> _zuvePointsText{this, "_npointValueText"}, _orbValueText{this, "_orbValueText"};
  Part<Button> _staminaButton{this, "_staminaButton"}, _zuvePointsButton{this, "_npointButton"};
  Part<Button> _orbButton{this, "_orbButton"};
  Part<GameObject> _zuveBonusMark{this, "_nPointUpObject"};  // orbs bring more points than usual
  Part<TextElement> _zuveBonusText{this, "_nPointFixText"};
  Part<EmblemPlate> _emblemPicture{this, "_emblemCtrl"};

  bool _isInScene = false;
  StartedTask _window;  // opened by one of its buttons
  Listening _onSceneChange, _onBelongings;
};

}  // namespace velden
