#include "modes/arena/pass/season_pass_screen.h"

#include "api/arena/arena_request.h"
#include "engine/ui/input/button.h"
#include "frame/kit/each_second.h"
#include "frame/platform/how_to_page.h"
#include "frame/popups/loading_holds.h"
#include "master/passes/season_passes.h"
#include "master/rows_or_none.h"
#include "modes/arena/pass/premium_sale.h"
#include "modes/arena/season_pass.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/modes/season_pass_standing.h"
#include "storage/records/help_first_view.h"

namespace velden {

VELDEN_COMPONENT(SeasonPassScreen, "BattleArenaSeasonPassTopController")

namespace {

Ref<MasterSeasonPassPassRecord> RowOfCurrentPass() {
  return RowOf<MasterSeasonPassPass>(SeasonPass::Current().SeasonPassId);
}

String HowToPath() {  // empty: it has no page
  auto pass = RowOfCurrentPass();
  return pass && !pass->PopImagePath1.IsNullOrEmpty() ? Format("season_pass/{0}", pass->RecordSerialNo) : "";
}

}  // namespace

SeasonPassScreen::SeasonPassScreen() = default;
SeasonPassScreen::~SeasonPassScreen() = default;

void SeasonPassScreen::Setup() {
  OnClick(_buyButton, &SeasonPassScreen::OnBuyClicked);
  OnClick(_detailButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    OpenHowTo();
  });
  EachSecond(*this, [this] { _timeLeftText->text = SeasonPass::TimeLeftText(SeasonPass::Current().SeasonPassId); });
  StartTask(Open());
}

Task SeasonPassScreen::Open() {
  ShowPass();
  {
    LoadingHold loading;
    List<Ref<AnyCall>> calls{ArenaRequest::PassState(SeasonPass::Current().SeasonPassId)};
    co_await WebRequestManager::RunInOrder(calls).IgnoringResult();
  }
  ShowPass();
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  String helpPath = HowToPath();
  if (!helpPath.IsNullOrEmpty() && HelpFirstView::MarkAsShown(helpPath)) OpenHowTo();
}

void SeasonPassScreen::ShowPass() {
  auto pass = RowOfCurrentPass();
  _titleText->text = pass ? pass->DisplayName : "";
  if (pass) _banner.Load(_bannerImage, pass->BannerImagePath);
  _detailButton->gameObject().SetActive(!HowToPath().IsNullOrEmpty());
  ShowLevel();
  ShowSale();
  _levels = SeasonPass::RewardLevels(SeasonPass::Current());
  _list->Set(_levels, SeasonPass::Current().Level);
  _levelAboveView = 0;
}

void SeasonPassScreen::ShowLevel() {
  const SeasonPassStanding& pass = SeasonPass::Current();
  _emblem.Load(_emblemImage, SeasonPass::EmblemPath(pass.IsPremium));
  _levelText->text = ToText(pass.Level);
  auto progress = SeasonPass::ProgressOf(pass.SeasonPassId, pass.Level, pass.Exp);
  _experienceText->text = progress.IsComplete() ? "" : Format("{0} / {1}", progress.exp, progress.levelExp);
  _experienceSlider->SetValue(progress.fraction);
  _completeMark->SetActive(progress.IsComplete());
  _firstRewardNote->SetActive(pass.Level && !SeasonPass::RewardedLevel(pass));
}

void SeasonPassScreen::ShowSale() const {
  const SeasonPassStanding& pass = SeasonPass::Current();
  _buyButton->gameObject().SetActive(SeasonPass::IsPremiumOnSale(pass.SeasonPassId));
  _buyButton->interactable = SeasonPass::IsPremiumOffered(pass);
  _purchasedImage->SetActive(pass.IsPremium);
}

void SeasonPassScreen::UpdateFrame() { ShowNextRecommended(); }

// The next level above the view with something recommended. A player who has reached them all sees the last one.
void SeasonPassScreen::ShowNextRecommended() {
  constexpr int MostRewards = 4;
  std::uint32_t levelAbove = _list->LevelAboveView();
  if (!levelAbove || std::exchange(_levelAboveView, levelAbove) == levelAbove) return;
  std::uint32_t nextLevel = SeasonPass::RewardedLevel(SeasonPass::Current()) + 1;
  std::uint32_t lowest =
      std::min(std::max(levelAbove, nextLevel), SeasonPass::MaxLevel(SeasonPass::Current().SeasonPassId));
  for (int i = _levels.Count(); i-- > 0;) {
    const SeasonPassLevel& level = *_levels[i];
    if (level.Level < lowest || !level.IsRecommended()) continue;
    SeasonPassLevel recommended{level.Level, level.IsPremiumOpen};
    for (auto& reward : level.Rewards)
      if (reward->IsRecommended() && recommended.Rewards.Count() < MostRewards) recommended.Rewards.Add(reward);
    _recommendedRow->Set(recommended, /*marksReached=*/false);
    return;
  }
}

void SeasonPassScreen::OpenHowTo() const { OpenHowToPage({.path = HowToPath()}); }

Task SeasonPassScreen::OnBuyClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  co_await SellPremiumPass();
  ShowPass();
}

}  // namespace velden
