#include "roster/thumbnails/tavrin_thumbnails.h"

#include "basics/id.h"
#include "master/enums/skills.h"
#include "roster/thumbnails/id_lists.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"
#include "state/roster/skill_lists.h"
#include "state/roster/unit_stats.h"

namespace velden {

namespace {
using TavrinIcon = TavrinThumbnailController::CornerMark;
}

void TavrinThumbnails::SetMarksPartyMembers(bool isShown, const String& riderCategoryId) {
  _marksPartyMembers = isShown;
  _riderCategoryId = riderCategoryId;
}

void TavrinThumbnails::KeepTavrins(const List<Ref<TavrinInfo>>& tavrinList) {
  _tavrinList = List<Ref<TavrinInfo>>(tavrinList.ToArray());
  _idsInParties = _marksPartyMembers ? PartyRecords::TavrinsInParties(_riderCategoryId) : nullptr;
}

void TavrinThumbnails::ShowTavrin(TavrinThumbnailController& thumbnail, std::int32_t index, bool hasNoDetails) const {
  const TavrinInfo& tavrin = *_tavrinList[index];
  bool isBlank = !IsId(tavrin.MasterTavrinCategoryId);
  thumbnail.SetPlus(false);
  thumbnail.Set(tavrin.Tavrin, tavrin.MasterTavrinCategoryId, tavrin.Rarity);
  thumbnail.SetTavrinProficiencyLevel(false);
  thumbnail.ShowPartyBadge(!isBlank && IsListed(_idsInParties, tavrin.Tavrin));
  thumbnail.ShowCornerMark(TavrinIcon::NONE);
  if (!isBlank && CornerMark == TavrinIcon::TRANSFER_FREE)
    ShowTransferFree(thumbnail, UnitStats::GetTavrinProficiencyCategoryId(tavrin.MasterTavrinCategoryId));
  if (!isBlank && CornerMark == TavrinIcon::TAG_PASSIVE_SKILL) ShowTagPassiveSkill(thumbnail, tavrin);

  thumbnail.Pages = {_tavrinList, index, OnProfileTurned};
  thumbnail.Beside = Beside;
  thumbnail.SetHasNoDetails(hasNoDetails);
  WirePresses(thumbnail, index, [opening = OnProfileOpening, index] {
    if (opening) opening(index);
  });
}

void TavrinThumbnails::ShowTransferFree(const TavrinThumbnailController& thumbnail,
                                        const String& proficiencyCategoryId) const {
  auto proficiency = CornerMark == TavrinIcon::TRANSFER_FREE ? Owned::Proficiency(proficiencyCategoryId) : nullptr;
  thumbnail.ShowCornerMark(proficiency && proficiency->IsTransferFree ? TavrinIcon::TRANSFER_FREE : TavrinIcon::NONE);
}

void TavrinThumbnails::ShowTagPassiveSkill(const TavrinThumbnailController& thumbnail, const TavrinInfo& tavrin) const {
  constexpr auto Tag = EnumBattlePassiveSkillTypeTavrin::TAG;
  if (IsAnyListed(LearnedTagSkills,
                  SkillLists::GetLearnedTavrinPassiveSkillList(tavrin.Tavrin, tavrin.Level, true, Tag)))
    thumbnail.ShowCornerMark(TavrinIcon::TAG_PASSIVE_SKILL, true);
  else if (IsAnyListed(AllTagSkills, SkillLists::GetAllTavrinPassiveSkillList(tavrin.Tavrin, false, Tag)))
    thumbnail.ShowCornerMark(TavrinIcon::TAG_PASSIVE_SKILL, false);
}

}  // namespace velden
