#include "quest/laps/reward_panels.h"

#include "api/quest/battle_rewards.h"
#include "engine/objects/templates.h"
#include "engine/ui/layout.h"
#include "master/passes/season_passes.h"
#include "quest/parts/reward_rows.h"
#include "quest/parts/season_pass_progress.h"
#include "roster/cards/proficiency_result.h"
#include "state/economy/rewards.h"
#include "state/holdings.h"
#include "state/modes/season_pass_standing.h"
#include "state/quest/tally.h"
#include "state/roster/growth_rules.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

class RewardPanels {
 public:
  RewardPanels(const LapTally& tally, GameObject& list) : _tally(tally), _list(list) {}

  void AddAll() const {
    using enum Kind;
    AddSeasonPassProgress();
    AddKurel("シーズンパスクレル報酬", _tally.SeasonPassKurelAmount, {});
    AddSeasonPassRewards();
    AddThumbnails("撃破報酬", DEFEAT);
    AddProficiency();
    AddKurel("クレル報酬", _tally.GainedKurel,
             {.orderKurelAmount = _tally.OrderKurelAmount, .specialPassKurelAmount = _tally.SpecialPassKurelAmount});
    AddDrops("ランダムドロップ報酬", RANDOM_DROP, ORDER_RANDOM, SPECIAL_PASS_RANDOM);
    AddDrops("追加ドロップ報酬", ADD_DROP, ORDER_ADD, SPECIAL_PASS_ADD);
    AddThumbnails("初回クリア報酬", FIRST_CLEAR);
    AddThumbnails("ミッションコンプリート報酬", MISSION_COMPLETE);
    AddThumbnails("ミッション1クリア報酬", MISSION_1_CLEAR);
    AddThumbnails("ミッション2クリア報酬", MISSION_2_CLEAR);
    AddThumbnails("ミッション3クリア報酬", MISSION_3_CLEAR);
    for (auto& reached : _tally.ArenaScoreRewards) {
      Rewards rewards;
      if (!reached->RewardListArray.IsNull()) rewards.AddAll(reached->RewardListArray);
      AddPanel(Format("ハイスコア合計{0}pt達成報酬", reached->Score)).Set(rewards, {.isLapResult = true});
    }
  }

 private:
  using Kind = LapRewardKind;
  using Contents = QuestRewardLists::Contents;

  Contents Gained(Kind kind) const {
    return _tally.RewardsByKind.ContainsKey(kind) ? _tally.RewardsByKind[kind] : Contents::Empty();
  }
  template <class Part>
  Part& AddTitled(const char* path, const String& title) const {
    auto* part = Templates::Create<Part>(path, &_list);
    part->SetTitle(title);
    return *part;
  }
  RewardList& AddPanel(const String& title) const { return AddTitled<RewardList>("UI/Parts/Prefab/RewardList", title); }
  RewardRow& AddRow(const String& title) const { return AddTitled<RewardRow>("UI/Parts/Prefab/RewardRow", title); }

  void AddSeasonPassProgress() const {
    if (_tally.SeasonPassId.IsNullOrEmpty() || !_tally.SeasonPassGainedExp) return;
    auto pass = MasterSeasonPassPass::Instance().Find(_tally.SeasonPassId);
    auto level = pass ? MasterSeasonPassExp::Instance().Get(pass->ExpTable, _tally.SeasonPassAfterLevel) : nullptr;
    auto* block = Templates::Create<SeasonPassProgress>(SeasonPassProgress::PREFAB, &_list);
    block->Set({.level = _tally.SeasonPassAfterLevel,
                .levelExp = level ? level->ExpAmount : 0,
                .currentExp = _tally.SeasonPassCurrentExp,
                .gainedExp = _tally.SeasonPassGainedExp,
                .isPremium = VeldenManager::state->shops->seasonPassInfo->IsPremium,
                .isComplete = pass && !level});
    block->ShowLevelUpMark(_tally.SeasonPassBeforeLevel < _tally.SeasonPassAfterLevel);
  }

  void AddSeasonPassRewards() const {
    auto rewards = Contents::Empty();
    rewards.AddRange(Gained(Kind::SEASON_PASS_PREMIUM));
    int premiumCount = rewards.Count();
    rewards.AddRange(Gained(Kind::SEASON_PASS_NORMAL));
    if (rewards.Count()) AddPanel("シーズンパス報酬").SetSeasonPassReward(rewards, premiumCount);
  }

  void AddProficiency() const {
    auto& gains = _tally.TavrinProficiencyInfoList;
    auto add = [&] { return Templates::Create<ProficiencyResult>("UI/Parts/Prefab/ProficiencyResult", &_list); };
    if (!gains.Count()) return;
    add()->Set(gains, /*isLapResult=*/true);
    if (GrowthRules::HasTrueBreakResult(gains, /*onlyNewOnes=*/true))
      add()->SetTrueLimitBreak(gains, /*isLapResult=*/true);
  }

  void AddKurel(const char* title, std::uint32_t amount, RewardRowOptions bonuses) const {
    if (!amount) return;
    bonuses.isLapResult = true;
    AddRow(title).Set(EnumItemType::CURRENCY, Holdings::KurelId(), amount, bonuses);
  }

  // What an order or a pass has added is shown only if there are ordinary drops as well.
  void AddDrops(const char* title, Kind plain, Kind ofOrder, Kind ofPass) const {
    if (!Gained(plain).Count()) return;
    RewardRow& row = AddRow(title);
    for (Kind kind : {plain, ofOrder, ofPass})
      for (auto& drop : Gained(kind))
        row.Set(static_cast<EnumItemType>(drop->ItemType), drop->ItemId, drop->Amount,
                {.isOrder = kind == ofOrder, .isLapResult = true, .isSpecialPass = kind == ofPass});
  }

  void AddThumbnails(const char* title, Kind kind) const {
    QuestRewardLists lists{.rewardList = Gained(kind), .isDefeatReward = kind == Kind::DEFEAT};
    if (!lists.rewardList.Count()) return;
    RewardList& panel = AddPanel(title);
    panel.Set(lists, {.isLapResult = true});
    if (lists.isDefeatReward) panel.gameObject().Get<LayoutGroup>()->padding->top = 30;
  }

  const LapTally& _tally;
  GameObject& _list;
};

}  // namespace

void AddRewardPanels(const LapTally& tally, GameObject& list) { RewardPanels(tally, list).AddAll(); }

}  // namespace velden
