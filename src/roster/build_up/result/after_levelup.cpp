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

Task ShowSkillGetModals(std::vector<NewSkills> kinds) {
  for (const NewSkills& skills : kinds) {
    SubScreen<NewSkillsModalController> modal(NewSkillsModalController::PREFAB);
    modal->Open(skills);
    co_await modal.Closed();
  }
}

}  // namespace

Task AfterLevelup::ShowRiderGains(Ref<RiderInfo> riderInfo, std::uint32_t beforeLevel, std::uint32_t afterLevel,
                                  std::uint32_t beforeCityRank, std::uint32_t afterCityRank) {
  co_await ShowSkillGetModals(NewSkills::OfRider(riderInfo->Rider, beforeLevel, afterLevel));
  auto category = RowOf<MasterRiderCategory>(riderInfo->MasterRiderCategoryId);
  if (category && ContentRelease::IsBlessingOpen(category->MasterCityId))
    co_await ShowBlessingRise(category->MasterCityId, beforeCityRank, afterCityRank);
}

Task AfterLevelup::ShowTavrinGains(Ref<TavrinInfo> tavrinInfo, std::uint32_t beforeLevel, std::uint32_t afterLevel) {
  return ShowSkillGetModals(NewSkills::OfTavrin(tavrinInfo->Tavrin, beforeLevel, afterLevel));
}

Task AfterLevelup::ShowBlessingRise(String cityId, std::uint32_t beforeRank, std::uint32_t afterRank) {
  if (!IsId(cityId) || beforeRank == afterRank) co_return;
  SubScreen<BlessingRiseModalController> modal(BlessingRiseModalController::PREFAB);
  modal->Open(cityId, beforeRank, afterRank);
  co_await modal.Closed();
}

}  // namespace velden
