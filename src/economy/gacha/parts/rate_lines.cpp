#include "economy/gacha/parts/rate_lines.h"

#include "engine/objects/templates.h"
#include "engine/ui/theme.h"

namespace velden {

VELDEN_COMPONENT(GachaRateLabel)
VELDEN_COMPONENT(GachaRateRow)
VELDEN_COMPONENT(GachaRateSummary)

void GachaRateLabel::Set(const String& labelName, bool isFirstGroup) const {
  _topLabelText->SetActive(isFirstGroup);
  _labelText->text = labelName;
}

void GachaRateRow::Set(const String& name, const String& prob, GachaPrizeMarks marks) const {
  _nameText->text = name;
  _chanceText->text = prob;
  _pickupMark->SetActive(marks.isPickup);
  _ownedMark->SetActive(marks.isOwned);
  if (!marks.isOwned) return;
  _nameText->color = theme::FaintInk;
  if (marks.isAnyOwned && !marks.isAllOwned) _chanceText->color = theme::FaintInk;
}

void GachaRateSummary::Set(const String& stars, const String& totalPercent, const String& pickupPercent,
                           const String& normalPercent) const {
  _totalRarityText->text = stars;
  _totalPercentText->text = totalPercent;
  _pickupBlock->SetActive(!pickupPercent.IsNullOrEmpty());
  _pickupPercentText->text = pickupPercent;
  _normalBlock->SetActive(!normalPercent.IsNullOrEmpty());
  _normalPercentText->text = normalPercent;
}

}  // namespace velden
