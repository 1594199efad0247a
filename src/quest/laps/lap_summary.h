// The summary of what an auto lap has brought: while it runs, at its end, and when the app starts after it was cut off.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"

namespace velden {

class QuestManager;
struct LapTally;
struct QuestRow;

// Formerly AutoRewardModalController.
class LapSummaryModal : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/AutoRewardModal";
  using Tally = Ref<LapTally>;

  static Ptr<LapSummaryModal> Kept();  // null: none is open in a run's scenes
  static bool IsAwaited();             // the run has ended, and its summary wants to be closed first

  // The saved tally of a run of this quest. The window stays through battles and their results.
  void Open(const QuestRow& quest);
  void Open(const Tally& tally);
  void Rebuild(const Tally& tally);

  void Initialize() override { SetUsualCloseAction(); }
  void UpdateFrame() override;

 private:
  void Place();
  void ShowTally(const Tally& tally);
  void RebuildAfterLap(const Tally& updated);

  Layout<TextElement> _chapterNameText{this, "_chapterNameText"}, _questNameText{this, "_questNameText"};
  Layout<TextElement> _difficultyText{this, "_difficultyBG"}, _levelText{this, "_levelText"};  // of a level reached
  Layout<GameObject> _difficultyBG{this, "_difficultyBG"}, _splitObject{this, "_splitObject"};
  Layout<GameObject> _limitText{this, "_limitText"}, _emptyObj{this, "_emptyObj"};
  Layout<CanvasGroup> _canvasScrollObj{this, "_canvasScrollObj"};  // the list's content

  Tally _shown;
  Listening _onTally;
  Ptr<QuestManager> _questManager;
};

}  // namespace velden
