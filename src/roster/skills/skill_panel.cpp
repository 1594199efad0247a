#include "roster/skills/skill_panel.h"

#include "engine/objects/world.h"
#include "frame/screens/ui_utility.h"

namespace velden {
namespace {

void DropLastLetter(std::string& text) {
  while (!text.empty() && (static_cast<unsigned char>(text.back()) & 0xC0) == 0x80) text.pop_back();
  if (!text.empty()) text.pop_back();
}

}  // namespace

void SkillPanel::ShowLock(bool isLocked, std::uint32_t unlockLevel) {
  IsLocked = isLocked;
  UnlockLevel = unlockLevel;
  _lockCover->SetActive(isLocked);
  if (isLocked) _lockReasonText->text = Format("Lv.{0}で修得", unlockLevel);
}

void SkillPanel::ResetPanel() {
  _detailButton->gameObject().SetActive(false);
  _selectionMarks->ShowFrame(false);
  _selectionMarks->ShowLabel(false);
  ShowLock(/*isLocked=*/false, /*unlockLevel=*/1);
}

void SkillPanel::SetCondition(const String& condition) const {
  _conditionBlock->SetActive(!condition.IsNullOrEmpty());
  _skillConditionText->text = condition;
}

bool SkillPanel::SetEffectText(const String& effect, EffectTextMark keptMarks, int lineLimit,
                               bool showsWholeText) const {
  TextElement& field = *_effectText;
  bool hasEffect = !effect.IsNullOrEmpty() && effect != "なし";
  field.gameObject().SetActive(hasEffect);
  if (!hasEffect) return false;

  // A line's last letter is never moved to the next line, so the lines are measured in a field one letter narrower.
  Vector2 size = field.transform().Size();
  field.transform().SetSize({size.x - field.fontSize, size.y});
  UiUtility::FitEffectText(effect, &field, keptMarks);
  field.transform().SetSize(size);
  return !showsWholeText && Shorten(field, lineLimit);
}

bool SkillPanel::Shorten(TextElement& field, int lineLimit) {
  std::vector<std::string> lines;
  for (const String& line : field.text->Split("\n"))
    if (!line.IsNullOrEmpty()) lines.push_back(line.str());
  if (std::ssize(lines) <= lineLimit) return false;
  lines.resize(lineLimit);

  auto widthOf = [&field](const std::string& text) {
    field.text = String(text);
    return field.PreferredWidth();
  };
  // Adds a mark only if the last line is nearly full. It replaces the end of the line.
  std::string& last = lines.back();
  float markWidth = widthOf(ShortenedMark), lineWidth = widthOf(last);
  if (markWidth + lineWidth > field.transform().Size().x - field.fontSize) {
    while (!last.empty() && markWidth + widthOf(last) > lineWidth) DropLastLetter(last);
    last += ShortenedMark;
  }

  std::string kept;
  for (const std::string& line : lines) kept += (kept.empty() ? "" : "\n") + line;
  field.text = String(kept);
  return true;
}

// The button takes no second click while its modal is open.
Task SkillPanel::OnDetailButtonClicked() {
  Ptr<GameObject> modal = OpenDetailModal();
  while (modal) co_await NextFrame();
}

}  // namespace velden
