#include "modes/arena/pass/premium_sale.h"

#include "api/arena/arena_request.h"
#include "api/user/parts_changed_by_rewards.h"
#include "economy/shop/shop_common.h"
#include "frame/input/input_locks.h"
#include "frame/kit/each_second.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/open_list.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "master/passes/season_passes.h"
#include "master/rows_or_none.h"
#include "modes/arena/season_pass.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/economy/rewards.h"
#include "state/economy/zuve_points.h"
#include "state/modes/season_pass_standing.h"

namespace velden {

VELDEN_COMPONENT(RecommendedPassReward, "BattleArenaSeasonPassRecommendedReward")
VELDEN_COMPONENT(PremiumPassOfferModal, "BattleArenaSeasonPassConfirmationModalController")
VELDEN_COMPONENT(PremiumPassPurchaseModal, "BattleArenaSeasonPassBuyConfirmationModalController")
VELDEN_COMPONENT(PremiumPassBoughtModal, "BattleArenaPremiumPassPurchaseCompleteModalController")

namespace {

Ref<AnyCall> PassStateCall() { return ArenaRequest::PassState(SeasonPass::Current().SeasonPassId); }

}  // namespace

Task SellPremiumPass() {
  {
    SubScreen<PremiumPassOfferModal> offer(PremiumPassOfferModal::PREFAB);
    offer->Open();
    co_await offer.Closed();
  }
  LoadingHold loading;
  co_await WebRequestManager::RunInOrder({PassStateCall()}).IgnoringResult();
}

// ---- what it brings

void RecommendedPassReward::Setup(EnumItemType itemType, const String& itemId, std::uint32_t amount,
                                  std::uint32_t level) const {
  _levelText->text = ToText(level);
  _rewardCell->Set(itemType, itemId, amount, {.isFullyGrown = true});
}

void PremiumPassOfferModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_buyButton, &PremiumPassOfferModal::OnBuyClicked);
}

void PremiumPassOfferModal::Open() {
  auto pass = RowOf<MasterSeasonPassPass>(SeasonPass::Current().SeasonPassId);
  _titleText->text = pass ? pass->DisplayName : "";
  _orbPriceText->text = ToText(SeasonPass::Price(SeasonPass::Current().SeasonPassId));
  EachSecond(*this, [this] { _timeLeftText->text = SeasonPass::TimeLeftText(SeasonPass::Current().SeasonPassId); });
  ShowGrantedAtOnce();
  ShowRecommended();
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

void PremiumPassOfferModal::ShowGrantedAtOnce() const {
  Rewards granted;
  std::uint32_t reached = SeasonPass::RewardedLevel(SeasonPass::Current());
  auto levels = SeasonPass::PremiumRewardLevels(SeasonPass::Current().SeasonPassId);
  for (auto& level : levels)
    if (level->IsAchieved(reached))
      for (auto& reward : level->Rewards)
        granted.Add(static_cast<EnumItemType>(reward->Item->ItemType), reward->Item->ItemId, reward->Item->Amount);
  _rewardBlock->SetActive(!granted.IsEmpty());
  _rewardList->Set(granted, {.isFullyGrown = true});
}

// Shows the first recommended reward of each level still ahead.
void PremiumPassOfferModal::ShowRecommended() const {
  int shown = 0;
  std::uint32_t reached = SeasonPass::RewardedLevel(SeasonPass::Current());
  for (auto& level : SeasonPass::PremiumRewardLevels(SeasonPass::Current().SeasonPassId)) {
    auto* reward = level->Rewards.Find([](auto& each) { return each->IsRecommended(); });
    if (level->IsAchieved(reached) || !reward || shown == _recommendedRewards.Count()) continue;
    const MasterSeasonPassRewardItemRecord& item = *(*reward)->Item;
    _recommendedRewards[shown++]->Setup(static_cast<EnumItemType>(item.ItemType), item.ItemId, item.Amount,
                                        level->Level);
  }
  for (int i = 0; i < _recommendedRewards.Count(); ++i) _recommendedRewards[i]->gameObject().SetActive(i < shown);
  _recommendedBlock->SetActive(shown);
}

Task PremiumPassOfferModal::OnBuyClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  String pass = SeasonPass::Current().SeasonPassId;
  std::uint32_t price = SeasonPass::Price(pass);
  if (SeasonPass::HeldPaidOrbs() < price) {
    co_await ShopCommon::OfferOrbs(/*needsPaidOrbs=*/true, Offer{.window = SeasonPass::PremiumSaleWindow(pass)})
        .IgnoringResult();
  } else {
    SubScreen<PremiumPassPurchaseModal> question(PremiumPassPurchaseModal::PREFAB);
    question->Open(price);
    co_await question.Closed();
  }
  if (!SeasonPass::IsPremiumOffered(SeasonPass::Current())) ModalClose();
}

// ---- the price

void PremiumPassPurchaseModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_confirmButton, &PremiumPassPurchaseModal::Purchase);
}

void PremiumPassPurchaseModal::Open(std::uint32_t price) {
  std::int64_t held = SeasonPass::HeldPaidOrbs();
  _heldOrbsText->text = ToText(held);
  _orbsAfterPurchase->text = ToText(held - price);
  _zuvePointText->text = ToText(ZuvePointCommon::PointsFor(price));
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

// Once it is bought, it is never offered again, whatever fails afterwards. A failed call may have lost only its answer.
Task PremiumPassPurchaseModal::Purchase() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  String pass = SeasonPass::Current().SeasonPassId;
  RunOutcome outcome =
      co_await SendChange({ArenaRequest::BuyPremiumPass(pass)},
                          Refresh().Resources(PartsChangedByRewards).IfFailed(Refresh().Then(PassStateCall())),
                          Offer{.window = SeasonPass::PremiumSaleWindow(pass)});
  if (outcome.leadsToTitle) co_return;
  if (outcome) SeasonPass::Current().IsPremium = true;
  if (!SeasonPass::Current().IsPremium) {
    if (!SeasonPass::IsPremiumOnSale(pass)) ModalClose();
    co_return;
  }

  PlaySe(Se::SND_SYSTEM_MONEY);
  {
    SubScreen<PremiumPassBoughtModal> celebration(PremiumPassBoughtModal::PREFAB);
    celebration->Open(SeasonPass::Current().Level);
    co_await celebration.Closed();
  }
  ModalClose();
}

// ---- the fanfare

void PremiumPassBoughtModal::Initialize() {
  SetUsualCloseAction();
  _sounds->Follow(_animator);
}

void PremiumPassBoughtModal::Open(std::uint32_t level) {
  _levelText->text = ToText(level);
  StartTask(Celebrate());
}

Task PremiumPassBoughtModal::Celebrate() {
  _closeButton->interactable = false;
  {
    TouchBlock block;
    co_await _sounds->Load();
  }
  ModalOpen();
  BackKeyBlock hold;
  _animator->SetTrigger("In");
  while (!_animator->IsIn("Stay")) co_await NextFrame();
  _closeButton->interactable = true;
}

}  // namespace velden
