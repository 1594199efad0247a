#include "quest/parts/season_pass_progress.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(SeasonPassProgress)

void SeasonPassProgress::Set(const Progress& progress) const {
  _levelText->text = ToText(progress.level);
  _gainedPassExpText->text = Format("+{0}", progress.gainedExp);
  _nextExpText->text = ToText(progress.levelExp - std::min(progress.currentExp, progress.levelExp));
  _expBar->maxValue = progress.isComplete ? 1 : static_cast<float>(progress.levelExp);
  _expBar->SetValue(progress.isComplete ? 1 : static_cast<float>(progress.currentExp));
  _emblemImage->SetSpriteName(progress.isPremium ? SpriteNamePremium : SpriteNameNormal);
}

void SeasonPassProgress::ShowLevelUpMark(bool isShown) const {
  _levelUpAnimator->gameObject().SetActive(isShown);
  if (isShown) _levelUpAnimator->SetTrigger("In");
}

}  // namespace velden
