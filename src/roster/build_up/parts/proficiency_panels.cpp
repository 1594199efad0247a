#include "roster/build_up/parts/proficiency_panels.h"

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"
#include "roster/cards/stat_texts.h"
#include "roster/proficiency/level_bonuses.h"
#include "sound/se.h"
#include "state/roster/growth_rules.h"
#include "state/roster/roster.h"
#include "state/roster/roster_texts.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(ProficiencyHeadline)
VELDEN_COMPONENT(ProficiencyGauge)
VELDEN_COMPONENT(ProficiencyProfile)
VELDEN_COMPONENT(ProficiencyHeader)
VELDEN_COMPONENT(ProficiencyDetail)
VELDEN_COMPONENT(ProficiencyLevelRow)

namespace {

constexpr float UnchangedStatAlpha = 0.35f;

// Only the first level above a cap says what opens it; the locked levels above stay without a text.
bool IsFirstAboveCap(const LevelBonus& bonus) {
  std::uint32_t cap = std::max(bonus.CapToBuyFrom, bonus.CapBelow);
  return bonus.LevelRow->Level == cap + 1;
}

String ProficiencyLockText(const LevelBonus& bonus) {
  if (bonus.CapToBuyFrom != 0)
    return Format("熟練度の上限Lvを{0}まで解放し、\n「上位熟練度解放」で心石を使う", bonus.CapToBuyFrom);
  ProficiencyCapCondition condition = ConditionAboveCap(bonus.CapBelow);
  return Format("タヴリン{0}種の熟練度Lvを{1}にする(あと{2}種)", condition.need, condition.level, condition.missing);
}

}  // namespace

void ProficiencyHeadline::Set(const TavrinProficiencyInfo& info, bool showsLevel) const {
  auto species = MasterTavrinCategory::Instance().Get(info.MasterTavrinCategoryId);
  _proficiencyIcon->SetActive(showsLevel);
  _levelText->gameObject().SetActive(showsLevel);
  _levelText->text = Format("Lv.{0}", info.Level);
  _tavrinNameText->text = RosterTexts::GetTavrinName(species->DisplayName, species->Epithet, "");
}

void ProficiencyGauge::Set(const TavrinProficiencyInfo& info) const {
  const String& id = info.MasterTavrinCategoryId;
  bool isAtCap = info.Level >= GrowthRules::ProficiencyCapOf(id);
  _levelGaugeSlider->gameObject().SetActive(!isAtCap);
  _nextLevelBlock->SetActive(!isAtCap);
  _maxLevelMark->SetActive(isAtCap);
  if (isAtCap) return;
  std::uint32_t from = GrowthRules::ExpForProficiency(id, info.Level);
  std::uint32_t to = GrowthRules::ExpForProficiency(id, info.Level + 1);
  _levelGaugeSlider->minValue = static_cast<float>(from);
  _levelGaugeSlider->maxValue = static_cast<float>(to);
  _levelGaugeSlider->SetValue(static_cast<float>(info.Exp));
  _nextLevelText->text = ToText(to - std::min(to, info.Exp));
}

void ProficiencyProfile::Set(const TavrinProficiencyInfo& info, bool showsLevel) const {
  _headline->Set(info, showsLevel);
  _levelGauge->Set(info);
}

void ProficiencyProfile::SetShown(bool isShown) const {
  _headline->gameObject().SetActive(isShown);
  _levelGauge->gameObject().SetActive(isShown);
}

bool ProficiencyPanel::SetSpecies(const Ref<TavrinProficiencyInfo>& info, bool showsLevel) const {
  bool isSet = info && IsId(info->MasterTavrinCategoryId);
  _tavrinFace->gameObject().SetActive(isSet);
  _profile->SetShown(isSet);
  _paramBlock->SetActive(isSet);
  if (!isSet) return false;
  _tavrinFace->SetTavrinOnly(info->MasterTavrinCategoryId, /*showsEgg=*/false, info->Level);
  _profile->Set(*info, showsLevel);
  auto bonuses = FiveStatsOf(*info->Param);
  for (int i = 0; i < std::ssize(bonuses); ++i)
    _paramTexts[i]->text =
        RosterTexts::PercentText(static_cast<std::int32_t>(bonuses[i]), /*inBrackets=*/false, /*showsZero=*/true);
  return true;
}

void ProficiencyHeader::Created() {
  if (!_sharersButton) return;
  OnClick(_sharersButton.get(), [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    if (OnSharersClicked) OnSharersClicked();
  });
}

void ProficiencyHeader::Set(const Ref<TavrinProficiencyInfo>& info) const {
  ShowSharersButton(false);
  SetSpecies(info, /*showsLevel=*/true);
}

void ProficiencyHeader::ShowSharersButton(bool isShown) const {
  if (_sharersButton) _sharersButton->gameObject().SetActive(isShown);
}

void ProficiencyDetail::Set(const Ref<TavrinProficiencyInfo>& info) const {
  bool isSet = SetSpecies(info, /*showsLevel=*/false);
  _unselectedNote->SetActive(!isSet);
  _statusBlock->SetActive(isSet);
  if (!isSet) return;
  _typePanel->Set("", info->MasterTavrinCategoryId);
  _resistancePanel->Set(info);
  _combatPowerValue->text = "-";
  _proficiencyLevelText->SetTavrinProficiencyLevel(info->Level);
}

void ProficiencyLevelRow::Set(const LevelBonus& bonus) const {
  const MasterTavrinCategoryRecord& species = *bonus.Category;
  std::uint32_t level = bonus.LevelRow->Level;
  _levelText->text = ToText(level);
  auto bonuses = FiveStatsOf(*UnitStats::ProficiencyStats(species.Id, level));
  auto bonusesBefore = FiveStatsOf(*UnitStats::ProficiencyStats(species.Id, level - 1));
  for (int i = 0; i < std::ssize(bonuses); ++i) {
    bool rises = bonuses[i] > bonusesBefore[i];
    _paramTexts[i]->text = rises ? Format("+{0}%", bonuses[i] - bonusesBefore[i]) : String("-");
    _paramTexts[i]->gameObject().parent()->GetOrAdd<CanvasGroup>()->alpha = rises ? 1 : UnchangedStatAlpha;
  }
  _effectBlock->SetActive(species.TransplantFreeLevel == level);

  bool isLocked = bonus.Status == TavrinProficiencyStatus::ABOVE_CAP;
  _reachedMark->SetActive(bonus.Status == TavrinProficiencyStatus::REACHED);
  _lockBlock->SetActive(isLocked);
  if (!isLocked) return;
  _lockText->gameObject().SetActive(IsFirstAboveCap(bonus));
  _lockText->text = ProficiencyLockText(bonus);
}

}  // namespace velden
