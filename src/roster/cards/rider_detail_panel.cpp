#include "roster/cards/rider_detail_panel.h"

#include "api/box/riders.h"
#include "api/shared/stats.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/cities/cities.h"
#include "master/riders/riders.h"
#include "state/modes/tower_stats.h"
#include "state/roster/roster.h"
#include "state/roster/roster_texts.h"
#include "state/roster/unit_stats.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(RiderDetailPanel)

namespace {

bool IsRealRider(const Ref<RiderInfo>& info) { return info && IsId(info->MasterRiderCategoryId); }

}  // namespace

void RiderDetailPanel::Created() { _plainColor = _stats.combatPowerText->color; }

void RiderDetailPanel::Set(const Ref<RiderInfo>& info, const Ref<RiderInfo>& beforeInfo, bool hidesStats,
                           bool isUnowned) {
  _isUnowned = isUnowned;
  _typePanel->gameObject().SetActive(IsRealRider(info));
  _typeHeading->SetActive(IsRealRider(info));
  if (!IsRealRider(info)) return ShowNobody(IsRealRider(beforeInfo));

  _typePanel->SetTowerBonus(TowerId);
  if (!isUnowned) info->Param = UnitStats::RiderStats(info->Rider, info->Level);
  SetRider(info, /*isNameOnly=*/hidesStats);
  _riderPicture->ShowEventMarks(hidesStats ? NoId : info->Rider, NoId);
  if (hidesStats) return _stats.SetBlank();
  auto param = StatsOf(*info);
  _stats.Set(PowerOf(*info, *param), *param);
  if (IsRealRider(beforeInfo)) ColorStats(*info, *beforeInfo);
}

void RiderDetailPanel::SetTrust(const Ref<RiderInfo>& info) {
  _typeHeading->SetActive(false);
  _typePanel->gameObject().SetActive(IsRealRider(info));
  if (!IsRealRider(info)) return ShowNobody(/*willLeaveParty=*/false);

  SetRider(info, /*isNameOnly=*/true);
  _stats.SetBlank();
  auto bonuses = FiveStatsOf(*UnitStats::TrustStats(info->MasterRiderCategoryId, info->Trust));
  for (std::size_t stat = 0; stat < bonuses.size(); ++stat)
    _stats.statTexts[stat]->text = Format("+{0}", bonuses[stat]);
}

void RiderDetailPanel::Clear() {
  ShowNobody(/*willLeaveParty=*/false);
  _typePanel->gameObject().SetActive(false);
  _typeHeading->SetActive(false);
  _unselectedNote->SetActive(false);
}

void RiderDetailPanel::ShowNobody(bool willLeaveParty) {
  _isCityIconLoading = false;
  _riderPicture->Set(NoId, NoId);
  _tagProfile->Hide();
  _parameterCanvas->SetActive(false);
  _trustCityInfo->SetActive(false);
  _unselectedNote->SetActive(true);
  _unselectedText->text = willLeaveParty ? "選択中のライダーを外します" : "選択されていません";
}

// Shows all but the numbers of the stats.
void RiderDetailPanel::SetRider(const Ref<RiderInfo>& info, bool isNameOnly) {
  _parameterCanvas->SetActive(true);
  _trustCityInfo->SetActive(true);
  _unselectedNote->SetActive(false);
  _typePanel->Set(info->MasterRiderCategoryId, "");
  _typePanel->HideTavrin();
  _tagProfile->Set(info, nullptr);
  _tagProfile->SetRiderNameOnly(isNameOnly);
  _riderPicture->Set(info->Rider, NoId);
  _riderPicture->SetRarityBg(info->Rarity);
  _trustLevelText->text = ToText(info->Trust);
  _stats.combatPowerText->color = _plainColor;
  for (auto& text : _stats.statTexts) text->color = _plainColor;
  SetCity(*info);
}

void RiderDetailPanel::SetCity(const RiderInfo& info) {
  auto person = MasterRiderCategory::Instance().Find(info.MasterRiderCategoryId);
  auto city = person ? MasterCity::Instance().Find(person->MasterCityId) : nullptr;
  _cityNameText->text = city ? city->DisplayName : "";
  _isCityIconLoading = city && IsId(city->Id);
  _cityInfoImage->gameObject().SetActive(false);
  if (!_isCityIconLoading) return _cityIcon.Cancel();
  _cityIcon.Load(_cityInfoImage, ResourceCommon::GetCityIconPath(city->ResourceId),
                 Guard(this, [this] { _isCityIconLoading = false; }));
}

Ref<CommonAllParameter> RiderDetailPanel::StatsOf(const RiderInfo& info) const {
  if (_isUnowned) return UnitStats::RiderStatsWith(info.Rider, info.Level, info.Trust, info.PotentialLevel);
  if (IsId(TowerId)) return TowerStats::RiderStats(TowerId, info.Rider, info.Level, info.Trust, info.PotentialLevel);
  return UnitStats::RiderStats(info.Rider, info.Level);
}

std::uint32_t RiderDetailPanel::PowerOf(const RiderInfo& info, const CommonAllParameter& param) const {
  if (IsId(TowerId) || !info.CombatPower) return UnitStats::GetCombatPower(param);
  return info.CombatPower->RiderCombatPower;
}

void RiderDetailPanel::ColorStats(const RiderInfo& info, const RiderInfo& beforeInfo) const {
  auto param = StatsOf(info), beforeParam = StatsOf(beforeInfo);
  RosterTexts::ColorByChange(_stats.combatPowerText, PowerOf(beforeInfo, *beforeParam), PowerOf(info, *param),
                             _plainColor);
  auto now = FiveStatsOf(*param), before = FiveStatsOf(*beforeParam);
  for (std::size_t stat = 0; stat < now.size(); ++stat)
    RosterTexts::ColorByChange(_stats.statTexts[stat], before[stat], now[stat], _plainColor);
}

}  // namespace velden
