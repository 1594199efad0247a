// What auto laps have brought. It is shown while they run, when they end, and at the next start of the app if they were
// cut off.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"

namespace velden {

class QuestManager;
struct LapTally;
struct QuestRow;

class LapSummaryModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/AutoRewardModal";
  using Tally = Ref<LapTally>;

  static Ptr<LapSummaryModal> Current();  // null: none is open over a battle or its result
  static bool MustBeClosedFirst();        // the laps have ended, and their summary covers all that follows

  // Shows the saved tally of this quest's laps. The window stays open through battles and their results.
  void Open(const QuestRow& quest);
  void Open(const Tally& tally);
  void Rebuild(const Tally& tally);

  void Initialize() override { SetUsualCloseAction(); }
  void UpdateFrame() override;

 private:
  void ChooseLayer();
  void ShowTally(const Tally& tally);
  void RebuildAfterLap(const Tally& updated);

  Part<TextElement> _chapterNameText{this, "_chapterNameText"}, _questNameText{this, "_questNameText"};
  Part<TextElement> _difficultyText{this, "_difficultyBG"}, _levelText{this, "_levelText"};  // of a new level
  Part<GameObject> _difficultyBackground{this, "_difficultyBG"}, _divider{this, "_splitObject"};
  Part<GameObject> _overflowNote{this, "_limitText"}, _emptyNote{this, "_emptyObj"};
  Part<CanvasGroup> _scrollContent{this, "_canvasScrollObj"};  // the list's content

  Tally _shownTally;
  Listening _onTally;
  Ptr<QuestManager> _questManager;
};

}  // namespace velden
