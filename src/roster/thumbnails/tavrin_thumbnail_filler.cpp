#include "roster/thumbnails/tavrin_thumbnail_filler.h"

#include "basics/id.h"
#include "master/enums/skills.h"
#include "roster/thumbnails/id_lists.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"
#include "state/roster/skill_lists.h"
#include "state/roster/unit_stats.h"

namespace velden {

namespace {
using CornerMarkKind = TavrinThumbnail::CornerMark;
}

void TavrinThumbnailFiller::SetMarksPartyMembers(bool isShown, const String& personId) {
  _marksPartyMembers = isShown;
  _riderCategoryId = personId;
}

void TavrinThumbnailFiller::KeepTavrins(const List<Ref<TavrinInfo>>& tavrinList) {
  _tavrinList = List<Ref<TavrinInfo>>(tavrinList.ToArray());
  _idsInParties = _marksPartyMembers ? PartyRecords::TavrinsInParties(_riderCategoryId) : nullptr;
}

void TavrinThumbnailFiller::ShowTavrin(TavrinThumbnail& thumbnail, std::int32_t index, bool hasNoDetails) const {
  const TavrinInfo& tavrin = *_tavrinList[index];
  bool isBlank = !IsId(tavrin.MasterTavrinCategoryId);
  thumbnail.ShowPlusSign(false);
  thumbnail.Set(tavrin.Tavrin, tavrin.MasterTavrinCategoryId, tavrin.Rarity);
  thumbnail.SetTavrinProficiencyLevel(false);
  thumbnail.ShowPartyBadge(!isBlank && IsListed(_idsInParties, tavrin.Tavrin));
  thumbnail.ShowCornerMark(CornerMarkKind::NONE);
  if (!isBlank && CornerMark == CornerMarkKind::TRANSFER_FREE)
    ShowTransferFree(thumbnail, UnitStats::ProficiencySpeciesOf(tavrin.MasterTavrinCategoryId));
  if (!isBlank && CornerMark == CornerMarkKind::TAG_PASSIVE_SKILL) ShowTagPassiveSkill(thumbnail, tavrin);

  thumbnail.Pages = {_tavrinList, index, OnProfileTurned};
  thumbnail.Partner = Partner;
  thumbnail.SetHasNoDetails(hasNoDetails);
  WirePresses(thumbnail, index, [opening = OnProfileOpening, index] {
    if (opening) opening(index);
  });
}

void TavrinThumbnailFiller::ShowTransferFree(const TavrinThumbnail& thumbnail, const String& speciesId) const {
  auto proficiency = CornerMark == CornerMarkKind::TRANSFER_FREE ? Owned::Proficiency(speciesId) : nullptr;
  thumbnail.ShowCornerMark(proficiency && proficiency->IsTransferFree ? CornerMarkKind::TRANSFER_FREE
                                                                      : CornerMarkKind::NONE);
}

void TavrinThumbnailFiller::ShowTagPassiveSkill(const TavrinThumbnail& thumbnail, const TavrinInfo& tavrin) const {
  constexpr auto Tag = EnumBattlePassiveSkillTypeTavrin::TAG;
  auto learned =
      SkillLists::GetLearnedTavrinPassiveSkillList(tavrin.Tavrin, tavrin.Level, /*hidesOverridden=*/true, Tag);
  if (IsAnyListed(LearnedTagSkills, learned))
    thumbnail.ShowCornerMark(CornerMarkKind::TAG_PASSIVE_SKILL, /*isUsable=*/true);
  else if (IsAnyListed(AllTagSkills,
                       SkillLists::GetAllTavrinPassiveSkillList(tavrin.Tavrin, /*hidesOverridden=*/false, Tag)))
    thumbnail.ShowCornerMark(CornerMarkKind::TAG_PASSIVE_SKILL, /*isUsable=*/false);
}

}  // namespace velden
