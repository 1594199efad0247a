// Covers battles and their results while auto laps run. It shows the lap, what is left and the rewards so far, and
// holding its button stops the laps. One overlay lasts for the whole run.
#pragma once
#include "engine/motion/animator.h"
#include "engine/platform/platform.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/slider.h"
#include "frame/input/long_press.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

class LapSummaryModal;
class QuestManager;
class QuestOrderGauge;
struct QuestRow;

void KeepThroughLaps(GameObject& object, const String& name);  // through the scenes of battles and their results

class LapOverlay : public Component {
 public:
  static constexpr auto PREFAB = "UI/Auto/Prefab/ScreenSaverModal";
  static constexpr std::uint32_t MostRemainingLapsShown = 999, MostLapsShown = 999;
  enum EndType { AS_ASKED, NOT_REPEATABLE };

  static Ptr<LapOverlay> Current();  // null: there is none
  static Ptr<LapOverlay> Show();  // the current one or a new one, for the current quest; null: its template is missing
  static void ShowForLap();       // a lap begins: Show and ShowLap

  void ShowQuest();
  void ShowLap();
  void EnableStopButton(bool isEnabled);
  bool IsLastLap() const { return _isLastLap; }  // always false if the player has chosen no number of laps
  bool IsStopping() const { return _isStopping; }
  void EndLaps(EndType endType);

  void Created() override;

 private:
  void SetUpStopButton();
  void SetGauge(float amount);
  void ExplainBackKey();
  void ShowStatus() const;
  void NoteQuestInTally() const;
  std::uint32_t PayableLaps() const;
  void OnClickCheckRewardButton();
  Ptr<LapSummaryModal> OpenSummary() const;
  Task StopByHand();
  Task TellOfEnd();
  void EndAutoMode();

  Part<LongPressButton> _longPressButton{this, "_longPressButton"};
  Part<Animator> _longPressGaugeAnimator{this, "_longPressButton"};
  Part<AtlasImage> _fillAtlasImage{this, "_fillAtlasImage"}, _iconAtlasImage{this, "_iconAtlasImage"};
  Part<AtlasImage> _shineFrontAtlasImage{this, "_shineFrontAtlasImage"};
  Part<TextElement> _lapCountText{this, "_orbitNumText"}, _lapsLeftText{this, "_remainOrbitNumText"};
  Part<TextElement> _levelText{this, "_levelText"}, _staminaText{this, "_staminaText"};
  Part<TextElement> _staminaRecoverTimeText{this, "_staminaRecoverTimeText"};
  Part<Slider> _expSlider{this, "_expSlider"};
  Part<Button> _checkRewardButton{this, "_checkRewardButton"};
  Part<QuestOrderGauge> _questOrderGauge{this, "_questOrderGauge"};

  Ptr<QuestManager> _questManager;
  Ref<QuestRow> _quest;  // blank if the tables lack it
  StayAwake _awake;
  std::optional<PerformanceHold> _eco;
  bool _isLastLap = false;
  bool _isStopping = false, _isOver = false;  // the player has held the button; the laps have ended
};

}  // namespace velden
