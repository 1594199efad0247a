#include "roster/build_up/result/after_levelup.h"

#include "basics/id.h"
#include "frame/screens/sub_screen.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "roster/build_up/result/levelup_modals.h"
#include "state/content_release.h"
#include "state/roster/roster.h"

namespace velden {
namespace {

Task ShowNewSkills(std::vector<NewSkills> skillsByKind) {
  for (const NewSkills& skills : skillsByKind) {
    SubScreen<NewSkillsModal> modal(NewSkillsModal::PREFAB);
    modal->Open(skills);
    co_await modal.Closed();
  }
}

}  // namespace

Task AfterLevelup::ShowRiderGains(Ref<RiderInfo> riderInfo, std::uint32_t beforeLevel, std::uint32_t afterLevel,
                                  std::uint32_t beforeBlessingRank, std::uint32_t afterBlessingRank) {
  co_await ShowNewSkills(NewSkills::OfRider(riderInfo->Rider, beforeLevel, afterLevel));
  auto person = RowOf<MasterRiderCategory>(riderInfo->MasterRiderCategoryId);
  if (person && ContentRelease::IsBlessingOpen(person->MasterCityId))
    co_await ShowBlessingRise(person->MasterCityId, beforeBlessingRank, afterBlessingRank);
}

Task AfterLevelup::ShowTavrinGains(Ref<TavrinInfo> tavrinInfo, std::uint32_t beforeLevel, std::uint32_t afterLevel) {
  return ShowNewSkills(NewSkills::OfTavrin(tavrinInfo->Tavrin, beforeLevel, afterLevel));
}

Task AfterLevelup::ShowBlessingRise(String cityId, std::uint32_t beforeRank, std::uint32_t afterRank) {
  if (!IsId(cityId) || beforeRank == afterRank) co_return;
  SubScreen<BlessingRiseModal> modal(BlessingRiseModal::PREFAB);
  modal->Open(cityId, beforeRank, afterRank);
  co_await modal.Closed();
}

}  // namespace velden
