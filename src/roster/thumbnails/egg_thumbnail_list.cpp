#include "roster/thumbnails/egg_thumbnail_list.h"

#include "master/enums/skills.h"
#include "roster/thumbnails/egg_thumbnail.h"
#include "roster/thumbnails/id_lists.h"
#include "roster/views/sorting/tavrin_sorts.h"
#include "state/roster/skill_lists.h"

namespace velden {

VELDEN_COMPONENT(EggThumbnailList, "EggThumbnailDataListController")

void EggThumbnailList::SetSortInfo(std::uint32_t order, const Ref<RiderInfo>& riderInfo, SortType sortType) {
  _sortInfo = {order, riderInfo, sortType};
}

void EggThumbnailList::SetEggDetailList(const List<Ref<EggStack>>& eggDetailList) {
  _shownEggs = List<Ref<EggStack>>(eggDetailList.ToArray());
  Refill(_shownEggs.Count());
}

void EggThumbnailList::ShowThumbnail(ThumbnailBase& base, std::int32_t index) {
  auto& thumbnail = static_cast<EggThumbnail&>(base);
  const EggStack& egg = *_shownEggs[index];
  thumbnail.Set(egg.MasterTavrinId, egg.MasterTavrinCategoryId, egg.Rarity, egg.Amount,
                {.opensOwnedProfile = OpensOwnedProfiles, .showsAmount = true});
  thumbnail.Pages = {_shownEggs, index, OnProfileTurned};
  thumbnail.Partner = Partner;
  auto hatchling = TavrinOfEgg(egg, _sortInfo.riderInfo ? *_sortInfo.riderInfo : RiderInfo(), 1);
  auto text = SortTexts::OfTavrin(hatchling, _sortInfo, TowerId);
  thumbnail.SetMainInfo(true, text.value_or(Format("×{0}", egg.Amount)));

  auto skills = SkillLists::GetAllTavrinPassiveSkillList(egg.MasterTavrinId, /*hidesOverridden=*/false,
                                                         EnumBattlePassiveSkillTypeTavrin::TAG);
  thumbnail.SetTagPassiveSkillIcon(IsAnyListed(AllTagSkills, skills), /*isUsable=*/false);
  WirePresses(thumbnail, index, Guard(this, [this, index] {
                if (OnProfileOpening) OnProfileOpening(index);
              }));
}

void EggThumbnailList::RefreshEventMarks() const {
  ForEachThumbnail<EggThumbnail>([](auto& thumbnail, int) { thumbnail.RefreshEventMark(); });
}

}  // namespace velden
