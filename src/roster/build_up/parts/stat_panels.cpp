#include "roster/build_up/parts/stat_panels.h"

#include "api/box/riders.h"
#include "basics/define.h"
#include "basics/id.h"
#include "combat/skills/sp_bonuses.h"
#include "engine/objects/templates.h"
#include "roster/cards/stat_texts.h"
#include "sound/se.h"
#include "state/roster/roster.h"
#include "state/roster/roster_texts.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(StatChangeRow)
VELDEN_COMPONENT(RiderGrowthPanel)
VELDEN_COMPONENT(TavrinGrowthPanel)
VELDEN_COMPONENT(TrustPanel)
VELDEN_COMPONENT(PotentialPanel)

namespace {

constexpr int StatCount = 5;
constexpr auto PlainFormat = "{0}", BonusFormat = "+{0}";

std::uint32_t StatAt(const CommonAllParameter& stats, int index) { return FiveStatsOf(stats)[index]; }

String PercentageText(std::uint32_t percent) {
  return RosterTexts::PercentText(static_cast<std::int32_t>(percent), /*inBrackets=*/true, /*showsZero=*/true);
}

}  // namespace

// ---- a row

void StatChangeRow::SetCurrent(const String& value) const {
  _currentText->text = value;
  _arrowText->SetActive(false);
  _afterText->gameObject().SetActive(false);
  if (_afterPercentText) _afterPercentText->gameObject().SetActive(false);
}

void StatChangeRow::SetAfter(const String& value, Color color) const {
  _arrowText->SetActive(true);
  _afterText->gameObject().SetActive(true);
  _afterText->text = value;
  _afterText->color = color;
}

void StatChangeRow::SetAfter(std::uint32_t before, std::uint32_t after) const {
  SetAfter(ToText(after), CurrentColor());
  RosterTexts::ColorByChange(_afterText, before, after, CurrentColor());
}

void StatChangeRow::SetCurrentPercentage(std::uint32_t percent) const {
  _currentPercentText->text = PercentageText(percent);
}

void StatChangeRow::SetAfterPercentage(std::uint32_t before, std::uint32_t after) const {
  _afterPercentText->gameObject().SetActive(true);
  _afterPercentText->text = PercentageText(after);
  RosterTexts::ColorByChange(_afterPercentText, before, after, CurrentColor());
}

// ---- what the panels share

bool BuildupStatPanel::IsDone() const { return !_riderInfo || _tagImage->IsDone(); }

void BuildupStatPanel::Clear() {
  _riderInfo = nullptr;
  _tagProfile->gameObject().SetActive(false);
  _tagImage->Set(NoId, NoId);
  _parameterCanvas->SetActive(false);
}

bool BuildupStatPanel::ShowRider(const Ref<RiderInfo>& riderInfo, const String& speciesId) {
  if (!riderInfo || !IsId(riderInfo->MasterRiderCategoryId)) {
    Clear();
    return false;
  }
  _riderInfo = riderInfo;
  _tagProfile->gameObject().SetActive(true);
  _tagImage->Set(riderInfo->Rider, speciesId,
                 /*darkensRider=*/IsId(speciesId));
  _parameterCanvas->SetActive(true);
  return true;
}

void BuildupStatPanel::ShowStats(const CommonAllParameter& stats, const char* format) const {
  for (int i = 0; i < StatCount; ++i) _statRows[i]->SetCurrent(Format(format, StatAt(stats, i)));
}

// ---- a rider

void RiderGrowthPanel::Set(const Ref<RiderInfo>& riderInfo) {
  if (!ShowRider(riderInfo)) return;
  _tagImage->ShowEventMarks(riderInfo->Rider, NoId);
  _tagProfile->Set(riderInfo, nullptr);
  _combatPowerRow->SetCurrent(ToText(riderInfo->CombatPower->RiderCombatPower));
  ShowStats(*riderInfo->Param, PlainFormat);
}

void RiderGrowthPanel::PreviewLevel(std::uint32_t level) const {
  if (!_riderInfo) return;
  _tagProfile->ShowRiderLevelRise(_riderInfo->Level, level, _riderInfo->MaxLevel);
  auto after = UnitStats::RiderStats(_riderInfo->Rider, level);
  _combatPowerRow->SetAfter(_riderInfo->CombatPower->RiderCombatPower, UnitStats::GetCombatPower(*after));
  for (int i = 0; i < StatCount; ++i) _statRows[i]->SetAfter(StatAt(*_riderInfo->Param, i), StatAt(*after, i));
}

void RiderGrowthPanel::PreviewCap(std::uint32_t maxLevel) const {
  if (_riderInfo) _tagProfile->ShowRiderCapRise(_riderInfo->Level, _riderInfo->MaxLevel, maxLevel);
}

// ---- a tavrin with its rider

void TavrinGrowthPanel::Set(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>& tavrinInfo) {
  _tavrinInfo = tavrinInfo;
  if (!tavrinInfo || !IsId(tavrinInfo->MasterTavrinCategoryId)) return Clear();
  if (!ShowRider(riderInfo, tavrinInfo->MasterTavrinCategoryId)) return;

  _tagImage->ShowEventMarks(riderInfo->Rider, tavrinInfo->Tavrin);
  _tagProfile->Set(riderInfo, tavrinInfo);
  auto stats = TagStatsAt(tavrinInfo->Level);
  _currentCombatPower = UnitStats::GetCombatPower(*stats);
  _combatPowerRow->SetCurrent(ToText(_currentCombatPower));
  ShowStats(*stats, PlainFormat);
  for (int i = 0; i < StatCount; ++i) _statRows[i]->SetCurrentPercentage(StatAt(*tavrinInfo->Param, i));
}

Ref<CommonAllParameter> TavrinGrowthPanel::TagStatsAt(std::uint32_t tavrinLevel) const {
  return UnitStats::TagStats(_riderInfo->Rider, _riderInfo->Level, _tavrinInfo->Tavrin, tavrinLevel);
}

void TavrinGrowthPanel::PreviewLevel(std::uint32_t level) const {
  if (!_riderInfo) return;
  _tagProfile->ShowTavrinLevelRise(_tavrinInfo->Level, level, _tavrinInfo->MaxLevel);
  auto stats = TagStatsAt(level);
  auto percentages = UnitStats::TavrinStats(_tavrinInfo->Tavrin, level, /*excludesProficiency=*/false);
  _combatPowerRow->SetAfter(_currentCombatPower, UnitStats::GetCombatPower(*stats));
  for (int i = 0; i < StatCount; ++i) {
    _statRows[i]->SetAfter(ToText(StatAt(*stats, i)), _statRows[i]->CurrentColor());
    _statRows[i]->SetAfterPercentage(StatAt(*_tavrinInfo->Param, i), StatAt(*percentages, i));
  }
}

void TavrinGrowthPanel::PreviewCap(std::uint32_t maxLevel) const {
  if (_riderInfo) _tagProfile->ShowTavrinCapRise(_tavrinInfo->Level, _tavrinInfo->MaxLevel, maxLevel);
}

// ---- trust

void TrustPanel::Created() {
  if (!_sharersButton) return;
  OnClick(_sharersButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    if (OnSharersClicked) OnSharersClicked();
  });
}

void TrustPanel::ShowSharersButton(bool isShown) const {
  if (_sharersButton) _sharersButton->gameObject().SetActive(isShown);
}

void TrustPanel::Set(const Ref<RiderInfo>& riderInfo) {
  if (!ShowRider(riderInfo)) return;
  _tagProfile->SetRiderTrust(riderInfo);
  ShowStats(*UnitStats::TrustStats(riderInfo->MasterRiderCategoryId, riderInfo->Trust), BonusFormat);
}

void TrustPanel::PreviewLevel(std::uint32_t afterLevel) const {
  if (!_riderInfo || afterLevel == 0) return;
  _tagProfile->ShowRiderLevelRise(_riderInfo->Trust, afterLevel, 0);
  auto after = UnitStats::TrustStats(_riderInfo->MasterRiderCategoryId, afterLevel);
  for (int i = 0; i < StatCount; ++i)
    _statRows[i]->SetAfter(Format(BonusFormat, StatAt(*after, i)), Common::Define::BetterColor);
}

// ---- potential

void PotentialPanel::Clear() {
  BuildupStatPanel::Clear();
  _messageBlock->SetActive(true);
}

void PotentialPanel::Set(const Ref<RiderInfo>& riderInfo) {
  if (!ShowRider(riderInfo)) return;
  _messageBlock->SetActive(false);
  _tagProfile->SetRiderPotential(riderInfo);
  ShowRows(riderInfo->PotentialLevel);
}

void PotentialPanel::PreviewLevel(std::uint32_t afterLevel) const {
  if (!_riderInfo || !IsDone()) return;
  ShowRows(afterLevel);
  _tagProfile->ShowRiderLevelRise(_riderInfo->PotentialLevel, afterLevel, 0);
}

void PotentialPanel::ShowRows(std::uint32_t afterLevel) const {
  auto show = [](const StatChangeRow& row, std::uint32_t now, std::uint32_t after) {
    row.SetCurrent(Format(BonusFormat, now));
    if (after > now) row.SetAfter(Format(BonusFormat, after), Common::Define::BetterColor);
  };
  std::uint32_t level = _riderInfo->PotentialLevel;
  afterLevel = std::max(afterLevel, level);
  auto now = UnitStats::PotentialStats(level), after = UnitStats::PotentialStats(afterLevel);
  for (int i = 0; i < StatCount; ++i) show(*_statRows[i], StatAt(*now, i), StatAt(*after, i));

  int row = 0;
  for (auto effectAt : {SpBonuses::FreeSkillSlotCount, SpBonuses::AddedInitialSp, SpBonuses::AddedMaxSp})
    show(*_effectRows[row++], effectAt(level), effectAt(afterLevel));
}

}  // namespace velden
