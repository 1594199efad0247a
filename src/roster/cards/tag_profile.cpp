#include "roster/cards/tag_profile.h"

#include "api/party/party.h"
#include "api/tower/raid.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "state/roster/growth_rules.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/roster_texts.h"

namespace velden {

VELDEN_COMPONENT(RiderProfileRow)
VELDEN_COMPONENT(TavrinProfileRow)
VELDEN_COMPONENT(TagProfile)

namespace {

String LevelChangeText(std::uint32_t from, std::uint32_t to) {
  return Format("<size=28>{0}</size>→<color=raised>{1}</color>", from, to);
}

}  // namespace

String ProfileRow::MaximumText(std::uint32_t maxLevel) const {
  return maxLevel != 0 && _showsMaxLevel ? Format("/{0}", maxLevel) : String("");
}

void ProfileRow::SetLevel(std::uint32_t level, std::uint32_t maxLevel) const {
  _levelText->text = Format("Lv.{0}{1}", level, MaximumText(maxLevel));
}

void ProfileRow::ShowLevelRise(std::uint32_t current, std::uint32_t next, std::uint32_t max) const {
  _levelText->text = Format("Lv.{0}{1}", LevelChangeText(current, next), MaximumText(max));
}

void ProfileRow::ShowCapRise(std::uint32_t current, std::uint32_t max, std::uint32_t next) const {
  _levelText->text =
      _showsMaxLevel ? Format("Lv.{0}/{1}", current, LevelChangeText(max, next)) : Format("Lv.{0}", current);
}

// ---- the rider's row

void RiderProfileRow::ShowParts(const Parts& parts) {
  _rarityBlock->SetActive(parts.rarity);
  _trustCaption->SetActive(parts.trustCaption);
  _potentialCaption->SetActive(parts.potentialCaption);
  _trustBlock->SetActive(parts.trust);
  _potentialBlock->SetActive(parts.potential);
  _levelText->gameObject().SetActive(parts.level);
  _showsMaxLevel = parts.maxLevel;
}

void RiderProfileRow::Set(const String& riderId, std::uint32_t rarityId, std::uint32_t level, std::uint32_t maxLevel,
                          std::uint32_t trustLevel, std::uint32_t potentialLevel) const {
  if (!IsId(riderId)) return;
  SetRarity(rarityId);
  SetLevel(level, maxLevel);
  SetTrustLevel(trustLevel);
  SetPotentialLevel(potentialLevel);
  SetName(riderId);
}

void RiderProfileRow::Set(const Ref<RiderInfo>& riderInfo) const {
  if (!riderInfo) return;
  const RiderInfo& rider = *riderInfo;
  Set(rider.Rider, rider.Rarity, rider.Level, rider.MaxLevel, rider.Trust, rider.PotentialLevel);
}

void RiderProfileRow::SetRarity(std::uint32_t rarityId) const {
  auto rarity = MasterRiderRarity::Instance().Get(rarityId);
  _rarityText->text = rarity ? rarity->DisplayName : "";
}

void RiderProfileRow::SetName(const String& riderId) const {
  auto look = LookOfRider(riderId);
  _nameText->text = look ? RosterTexts::GetRiderName(look->DisplayName, look->Epithet) : "";
}

// ---- the tavrin's row

void TavrinProfileRow::ShowParts(const Parts& parts) {
  _rarityBlock->SetActive(parts.rarity);
  _proficiencyBlock->SetActive(parts.proficiency);
  _levelText->gameObject().SetActive(parts.level);
  _showsMaxLevel = parts.maxLevel;
}

void TavrinProfileRow::Set(const String& speciesId, std::uint32_t rarityId, std::uint32_t level, std::uint32_t maxLevel,
                           std::uint32_t proficiencyLevel, const String& nickName) const {
  if (!IsId(speciesId)) return;
  SetRarity(rarityId);
  SetLevel(level, maxLevel);
  SetProficiencyLevel(proficiencyLevel);
  SetName(speciesId, nickName);
}

void TavrinProfileRow::Set(const Ref<TavrinInfo>& tavrinInfo) const {
  if (!tavrinInfo || !IsId(tavrinInfo->MasterTavrinCategoryId)) return;
  const TavrinInfo& tavrin = *tavrinInfo;
  Set(tavrin.MasterTavrinCategoryId, tavrin.Rarity, tavrin.Level, tavrin.MaxLevel,
      GrowthRules::GetTavrinProficiencyLevel(tavrin.MasterTavrinCategoryId), tavrin.NickName);
}

void TavrinProfileRow::SetRarity(std::uint32_t rarityId) const {
  auto rarity = MasterTavrinRarity::Instance().Get(rarityId);
  _rarityText->text = rarity ? rarity->DisplayName : "";
}

void TavrinProfileRow::SetName(const String& speciesId, const String& nickName) const {
  auto species = MasterTavrinCategory::Instance().Find(speciesId);
  _nameText->text = species ? RosterTexts::GetTavrinName(species->DisplayName, species->Epithet, nickName) : "";
}

// ---- both

void TagProfile::ShowRows(bool hasRider, bool hasTavrin) const {
  _riderProfile->gameObject().SetActive(hasRider);
  _tavrinProfile->gameObject().SetActive(hasTavrin);
}

void TagProfile::ShowTrustAndProficiency() const {
  _riderProfile->ShowParts({.rarity = true, .trust = true, .potential = true, .level = true});
  _tavrinProfile->ShowParts({.rarity = true, .proficiency = true, .level = true});
}

void TagProfile::Set(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>& tavrinInfo) const {
  _riderProfile->ShowParts({.rarity = true, .potential = true, .level = true, .maxLevel = true});
  _tavrinProfile->ShowParts({.rarity = true, .level = true, .maxLevel = true});
  _riderProfile->Set(riderInfo);
  _tavrinProfile->Set(tavrinInfo);
  ShowRows(riderInfo != nullptr, tavrinInfo != nullptr);
}

void TagProfile::Set(const Ref<CommonPartyTag>& tagInfo) const {
  Set(Owned::Rider(tagInfo->Rider->RiderId), nullptr);
  const CommonPartyTavrin& tavrin = *tagInfo->Tavrin;
  if (!IsId(tavrin.CategoryId)) return;
  _tavrinProfile->Set(tavrin.CategoryId, tavrin.RarityId, tavrin.Level, tavrin.MaxLevel,
                      GrowthRules::GetTavrinProficiencyLevel(tavrin.CategoryId), tavrin.NickName);
  _tavrinProfile->gameObject().SetActive(true);
}

void TagProfile::Set(const Ref<CommonRaidPartyTag>& tagInfo) const {
  if (!tagInfo) return;
  ShowTrustAndProficiency();
  const auto& rider = tagInfo->Rider;
  const auto& tavrin = tagInfo->Tavrin;
  auto riderRow = rider ? MasterRider::Instance().Find(rider->RiderId) : nullptr;
  auto tavrinRow = tavrin ? MasterTavrin::Instance().Find(tavrin->TavrinId) : nullptr;
  if (riderRow)
    _riderProfile->Set(riderRow->Id, riderRow->MasterRiderRarityId, rider->Level, rider->Level, rider->TrustLevel,
                       rider->PotentialLevel);
  if (tavrinRow)
    _tavrinProfile->Set(tavrinRow->MasterTavrinCategoryId, tavrinRow->MasterTavrinRarityId, tavrin->Level,
                        tavrin->Level, tavrin->ProficiencyLevel, "");
  ShowRows(riderRow != nullptr, tavrinRow != nullptr);
}

void TagProfile::SetWithTrustAndProficiency(const Ref<CommonPartyTag>& tagInfo) const {
  auto rider = Owned::Rider(tagInfo->Rider->RiderId);
  auto tavrin = rider ? Owned::Tavrin(rider->MasterRiderCategoryId, tagInfo->Tavrin->TavrinId) : nullptr;
  ShowTrustAndProficiency();
  _riderProfile->Set(rider);
  _tavrinProfile->Set(tavrin);
  ShowRows(rider != nullptr, tavrin != nullptr);
}

void TagProfile::SetRiderTrust(const Ref<RiderInfo>& riderInfo) const {
  ShowRows(riderInfo != nullptr, false);
  if (!riderInfo) return;
  _riderProfile->ShowParts({.trustCaption = true, .level = true});
  _riderProfile->SetLevel(riderInfo->Trust, 0);
  _riderProfile->SetName(riderInfo->Rider);
}

void TagProfile::SetRiderPotential(const Ref<RiderInfo>& riderInfo) const {
  ShowRows(riderInfo != nullptr, false);
  if (!riderInfo) return;
  _riderProfile->ShowParts({.rarity = true, .potentialCaption = true, .level = true});
  _riderProfile->SetRarity(riderInfo->Rarity);
  _riderProfile->SetLevel(riderInfo->PotentialLevel, 0);
  _riderProfile->SetName(riderInfo->Rider);
}

void TagProfile::ShowRiderLevelRise(std::uint32_t current, std::uint32_t next, std::uint32_t max) const {
  _riderProfile->ShowLevelRise(current, next, max);
}

void TagProfile::ShowRiderCapRise(std::uint32_t current, std::uint32_t max, std::uint32_t next) const {
  _riderProfile->ShowCapRise(current, max, next);
}

void TagProfile::ShowTavrinLevelRise(std::uint32_t current, std::uint32_t next, std::uint32_t max) const {
  _tavrinProfile->ShowLevelRise(current, next, max);
}

void TagProfile::ShowTavrinCapRise(std::uint32_t current, std::uint32_t max, std::uint32_t next) const {
  _tavrinProfile->ShowCapRise(current, max, next);
}

void TagProfile::SetRiderNameOnly(bool isNameOnly) const {
  _riderProfile->ShowParts({.rarity = !isNameOnly, .potential = !isNameOnly, .level = !isNameOnly, .maxLevel = true});
}

}  // namespace velden
