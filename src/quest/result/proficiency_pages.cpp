#include "quest/result/proficiency_pages.h"

#include "api/box/tavrins.h"
#include "api/quest/battle_rewards.h"
#include "basics/id.h"
#include "frame/screens/staging.h"
#include "master/tavrins/tavrins.h"
#include "roster/cards/proficiency_result.h"
#include "roster/views/proficiency_popups.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

bool HasBecomeFreeToTransfer(const CommonQuestTavrinProficiencyInfo& gain) {
  if (!IsId(gain.MasterTavrinCategoryId)) return false;
  auto species = MasterTavrinCategory::Instance().Find(gain.MasterTavrinCategoryId);
  return species && gain.BeforeLevel < species->TransplantFreeLevel && gain.AfterLevel >= species->TransplantFreeLevel;
}

Task BringIn(ProficiencyPage page) {
  while (!page.panel->IsDone() && !page.staging->IsSkipped()) co_await NextFrame();  // until the faces have loaded
  co_await page.staging->Play(page.pageAnimator);
}

}  // namespace

Task StageProficiency(ProficiencyPage page, bool closesItself) {
  page.panel->Set(page.gains, /*isLapResult=*/false);
  co_await BringIn(page);
  if (!page.staging->IsSkipped()) page.panel->StartCounting();
  while (!page.panel->IsCounted() && !page.staging->IsSkipped()) co_await NextFrame();
  if (page.staging->IsSkipped()) page.panel->SkipCounting();

  for (auto& gain : page.gains)
    if (HasBecomeFreeToTransfer(*gain))
      co_await ProficiencyPopups::TellOfFreeTransfer(gain->MasterTavrinCategoryId, closesItself);
  // During auto laps the player may not be watching, so the home screen tells of it later.
  CommonProficiencyCapRise cap = *VeldenManager::state->roster->lastProficiencyCapRise;
  if (cap.IsRelease && !closesItself) co_await ProficiencyPopups::TellOfRaisedCap(cap.LimitLevel);
}

Task StageTrueLimitBreak(ProficiencyPage page) {
  page.panel->SetTrueLimitBreak(page.gains, /*isLapResult=*/false);
  co_await BringIn(page);
  if (page.staging->IsSkipped())
    page.panel->SkipTrueBreakMarks();
  else
    page.panel->StartTrueBreakMarks();
}

}  // namespace velden
