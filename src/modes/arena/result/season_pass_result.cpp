#include "modes/arena/result/season_pass_result.h"

#include "api/quest/arena_battle.h"
#include "engine/objects/templates.h"
#include "frame/screens/gain_count.h"
#include "modes/arena/pass/premium_sale.h"
#include "modes/arena/season_pass.h"
#include "sound/se.h"
#include "state/modes/season_pass_standing.h"

namespace velden {

VELDEN_COMPONENT(SeasonPassResult, "BattleArenaSeasonPassResultController")
VELDEN_COMPONENT(SeasonPassLevelUp, "BattleArenaSeasonPassResultLevelUpController")

// ---- the page

void SeasonPassResult::Created() { OnClick(_buyPremiumButton, &SeasonPassResult::OnBuyClicked); }

void SeasonPassResult::Setup(const CommonSeasonPassBattleResult& result) {
  _gainedExp = result.GetExp;
  _currentLevel = result.BeforeLevelInfo->Level;
  _currentExp = result.BeforeLevelInfo->Exp;
  _progress->ShowLevelUpMark(false);
  ShowProgress();
  ShowRewards();
  UpdateOffer();
}

void SeasonPassResult::ShowProgress() const {
  auto progress = SeasonPass::ProgressOf(SeasonPass::Current().SeasonPassId, _currentLevel, _currentExp);
  _progress->Set({.level = _currentLevel,
                  .levelExp = progress.levelExp,
                  .currentExp = progress.exp,
                  .gainedExp = _gainedExp,
                  .isPremium = SeasonPass::Current().IsPremium,
                  .isComplete = progress.IsComplete()});
}

// Counts through every level that is reached, and ends with what the servers say.
Task SeasonPassResult::CountUp(CommonSeasonPassBattleResult result, Ptr<Staging> staging) {
  const std::uint32_t lastLevel = result.AfterLevelInfo->Level;
  auto levelExp = [this] {
    return SeasonPass::ProgressOf(SeasonPass::Current().SeasonPassId, _currentLevel, 0).levelExp;
  };
  std::uint32_t counted = 0;
  for (GainCount count(_gainedExp, /*perSecond=*/60, /*mostSeconds=*/0.35); !count.IsOver() && !staging->IsSkipped();
       co_await NextFrame()) {
    PlaySe(Se::SND_SYSTEM_COUNT);
    std::uint32_t gained = count.Advance();
    _currentExp += gained - std::exchange(counted, gained);
    while (_currentLevel < lastLevel && _currentExp >= levelExp()) {
      _currentExp -= levelExp();
      ++_currentLevel;
      _progress->ShowLevelUpMark(true);
    }
    ShowProgress();
  }
  if (_currentLevel < lastLevel) _progress->ShowLevelUpMark(true);
  _currentLevel = lastLevel;
  _currentExp = result.AfterLevelInfo->Exp;
  ShowProgress();
  ShowRewards();
}

void SeasonPassResult::ShowRewards() const {
  _list->Set(SeasonPass::RewardLevels(SeasonPass::Current()), SeasonPass::Current().Level);
}

void SeasonPassResult::UpdateOffer() const { _offer->SetActive(SeasonPass::IsPremiumOffered(SeasonPass::Current())); }

Task SeasonPassResult::OnBuyClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  co_await SellPremiumPass();
  ShowProgress();
  ShowRewards();
}

// ---- a level

Task SeasonPassLevelUp::Show(std::uint32_t level, Ptr<Staging> staging) {
  gameObject().SetActive(true);
  ShowLevel(level);
  ShowLevelRewards(level);
  staging->Begin();
  co_await staging->Play(Get<Animator>());
  co_await staging->WaitForTap();
  if (!staging->isHurried) PlaySe(Se::SND_SYSTEM_CANCEL);
  gameObject().SetActive(false);
}

void SeasonPassLevelUp::ShowLevel(std::uint32_t level) {
  bool isPremium = SeasonPass::Current().IsPremium;
  _levelText->text = ToText(level - 1);
  _newLevelText->text = ToText(level);
  _premiumText->SetActive(isPremium);
  _standardText->SetActive(!isPremium);
  _emblem.Load(_emblemImage, SeasonPass::EmblemPath(isPremium));
}

void SeasonPassLevelUp::ShowLevelRewards(std::uint32_t level) const {
  const SeasonPassStanding& pass = SeasonPass::Current();
  auto levels = SeasonPass::RewardLevels(pass);
  auto* row = levels.Find([&](auto& each) { return each->Level == level; });
  auto show = [&](const PartList<SeasonPassSlot>& slots, bool isPremium) {
    int used = 0;
    if (row)
      for (auto& reward : (*row)->Rewards)
        if (reward->IsPremium == isPremium && used < slots.Count())
          slots[used++]->Set(*reward->Item, isPremium, /*isLocked=*/isPremium && !pass.IsPremium,
                             /*isReceived=*/false);
    for (int i = 0; i < slots.Count(); ++i) slots[i]->gameObject().SetActive(i < used);
    return used > 0;
  };
  show(_rewardSlots, /*isPremium=*/false);
  bool hasPremium = show(_premiumSlots, /*isPremium=*/true);
  _premiumReward->SetActive(hasPremium && (pass.IsPremium || SeasonPass::IsPremiumOnSale(pass.SeasonPassId)));
}

}  // namespace velden
