// What the panels of active and passive skills share: the lock, the shortened effect text, and the modal that
// shows the whole text.
#pragma once
#include "engine/ui/canvas.h"
#include "frame/screens/modal.h"
#include "roster/cards/selection_marks.h"

namespace velden {

enum class EffectTextMark : std::int32_t;

class SkillPanel : public Component {
 public:
  static constexpr auto ShortenedMark = "...";
  bool IsLocked = false;
  std::uint32_t UnlockLevel = 1;

  void ShowLock(bool isLocked, std::uint32_t unlockLevel);  // call it after setting the skill, which removes the lock
  void Created() override { OnClick(_detailButton, &SkillPanel::OnDetailButtonClicked); }

  // Keeps the first `lineLimit` lines of a text that already has its line breaks. True if there were more.
  static bool Shorten(TextElement& field, int lineLimit);

 protected:
  void ResetPanel();
  void SetCondition(const String& condition) const;
  // True if the text was shortened.
  bool SetEffectText(const String& effect, EffectTextMark keptMarks, int lineLimit, bool showsWholeText) const;
  virtual Ptr<GameObject> OpenDetailModal() const = 0;  // shows the whole text of the same skill

  Part<TextElement> _nameText{this, "_nameText"};
  Part<Button> _detailButton{this, "_detailButton"};
  Part<SelectionMarks> _selectionMarks{this, "_selectionMarks"};

 private:
  Task OnDetailButtonClicked();

  Part<GameObject> _conditionBlock{this, "_provisoObj"}, _lockCover{this, "_unacquiredObj"};
  Part<TextElement> _skillConditionText{this, "_provisoText"}, _effectText{this, "_effectText"};
  Part<TextElement> _lockReasonText{this, "_acquiredProvisoText"};
};

}  // namespace velden
