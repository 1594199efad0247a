// What the panels of active and passive skills share: the lock, the shortened effect text, and the modal that shows
// all of it. A fill is complete when it returns; there is nothing to wait for.
#pragma once
#include "engine/ui/canvas.h"
#include "frame/screens/modal.h"
#include "roster/cards/selection_marks.h"

namespace velden {

enum class UiUtility_EffectTextTag : std::int32_t;

class SkillPanel : public Component {
 public:
  static constexpr auto ShortenedMark = "...";
  bool IsLocked = false;
  std::uint32_t UnlockLevel = 1;

  void ShowLock(bool isLocked, std::uint32_t unlockLevel);  // after the fill, which unlocks it
  void Created() override { OnClick(_detailButton, &SkillPanel::OnDetailButtonClicked); }

  // Keeps the first `lineLimit` lines of a text that is already broken to fit. True: there were more.
  static bool Shorten(TextElement& field, int lineLimit);

 protected:
  void ResetPanel();
  void SetCondition(const String& condition) const;
  // True: it was shortened.
  bool SetEffectText(const String& effect, UiUtility_EffectTextTag keptMarks, int lineLimit, bool isWhole) const;
  virtual Ptr<GameObject> OpenDetailModal() const = 0;  // with the whole text of the same skill

  Layout<TextElement> _nameText{this, "_nameText"};
  Layout<Button> _detailButton{this, "_detailButton"};
  Layout<SelectionMarks> _selectionMarks{this, "_selectionMarks"};

 private:
  Task OnDetailButtonClicked();

  Layout<GameObject> _conditionBlock{this, "_conditionBlock"}, _lockCover{this, "_lockCover"};
  Layout<TextElement> _skillConditionText{this, "_skillConditionText"}, _effectText{this, "_effectText"};
  Layout<TextElement> _lockReasonText{this, "_lockReasonText"};
};

}  // namespace velden
