// The levels of the season pass with their rewards: one row, and the list of all.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"
#include "frame/lists/vertical_list.h"
#include "roster/views/parts/season_pass_slot.h"

namespace velden {

struct SeasonPassLevel;

// Invisible until its first pictures are loaded.
class SeasonPassRow : public Component {
 public:
  static constexpr int SlotCount = 8;

  // `marksReached`: a level that the player has reached is marked as such, and no longer as recommended.
  void Set(const SeasonPassLevel& level, bool marksReached);
  void ResetLoading() const;

  void Created() override { _fadeGroup->alpha = 0; }
  void Update() override;

 private:
  bool HasAllPictures() const;
  Part<CanvasGroup> _fadeGroup{this, "_row"};
  PartList<SeasonPassSlot> _slots{this, "_slots", SlotCount};
  Part<TextElement> _levelText{this, "_levelText"};
  Part<GameObject> _achievedMark{this, "_achievedMark"}, _recommendedMark{this, "_recommendedMark"};
  float _secondsComplete = 0;
};

class SeasonPassRewardCell : public ListCellOf<Ref<SeasonPassLevel>> {
 public:
  void ShowItem(const Ref<SeasonPassLevel>& level) override;
};

class SeasonPassRewardList : public VerticalListOf<Ref<SeasonPassLevel>> {
 public:
  static constexpr float OneLineHeight = 210, TwoLinesHeight = 440;
  static constexpr int ItemsInALine = 4;

  // The highest level first, scrolled to the player's own.
  void Set(const List<Ref<SeasonPassLevel>>& levels, std::uint32_t currentLevel);
  std::uint32_t LevelAboveView() const;  // the next above the visible rows, at the top the highest; 0: no rows

 private:
  void PrepareCell(GameObject& cell) override { cell.GetOrAdd<SeasonPassRewardCell>(); }
  float CellHeightAtIndex(std::int32_t index) override;
};

}  // namespace velden
