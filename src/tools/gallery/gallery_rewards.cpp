// The gallery's page of rewards and amounts.
#include "api/quest/battle_rewards.h"
#include "basics/utility.h"
#include "master/arena/arena_quests.h"
#include "master/items/currencies.h"
#include "master/items/tickets.h"
#include "master/quests/event_effects.h"
#include "master/riders/riders.h"
#include "modes/arena/parts/league_rows.h"
#include "roster/items/item_icon_amount.h"
#include "roster/items/items_received_modal.h"
#include "roster/views/parts/amounts.h"
#include "roster/views/parts/counters.h"
#include "roster/views/parts/reward_list.h"
#include "state/home/ranking_reward_info.h"
#include "state/roster/accessory_data.h"
#include "tools/gallery/gallery.h"

namespace velden {

class GalleryRewards : public Component {
  using enum EnumItemType;
  static constexpr std::uint32_t Loaves = 20;

 public:
  void FirstFrame() override {
    FillFromFile<MasterRider, MasterRiderCategory, MasterRiderRarity, MasterItemOrb, MasterItemCurrency,
                 MasterItemStamina>();
    ShowRewards();
    ShowAmounts();
    ShowCounters();
    _leagueRow->Set(EnumQuestBattleArenaDifficulty::BEGINNER, 1204, 12, 98765);
    _namedLeagueRow->Set(EnumQuestBattleArenaDifficulty::HIGHER, 3, 7, 1234567);
    _leagueChange->Set(EnumQuestBattleArenaDifficulty::MIDDLE, 1204, 57);
  }

 private:
  void ShowRewards() {
    auto reward = [](EnumItemType type, const char* id, std::uint32_t amount, std::uint32_t increase = 0) {
      return New<CommonQuestRewardListContent>(static_cast<std::uint32_t>(type), id, amount, increase != 0, increase);
    };
    QuestRewardLists lists{.rewardList = {reward(RIDER, "rider_kuro", 1), reward(CURRENCY, "クレル", 1200, 2000),
                                          reward(RIDER_GEM, "rider_mio", 5)},
                           .orderRewardList = {reward(ORB, "1", 50)},
                           .specialPassRewardList = {reward(STAMINA, "stamina_stew", 1)}};
    _rewardList->Set(lists);

    Rewards rewards;
    rewards.AddAll(lists.rewardList);
    _rankingRow->Set({.Title = "1位",
                      .IsReceived = true,
                      .IsMyRank = true,
                      .HasCrown = true,
                      .ItemList = rewards.Items().ToArray()});
    OnClick(_receiveButton, [rewards] { return ShowReceived(rewards); });
  }

  void ShowAmounts() {
    using enum EnumEventSpecialEffectCategory;
    _rewardAmount->Set(STAMINA, "stamina_bread", 3);
    _heldAmount->Set(ORB, "2", 5000, true);
    _iconAmount->Set(CURRENCY, "クレル", 12000);
    _bonusBadge->SetEventCategoryList({POINT_INCREASE, DAMAGE_UP, ADD_DROP, PROGRESS_UP});
    _orbRow->Set(Utility::ToUnixTime(DateTime::At(2027, 3, 31, 23, 59)), 120, 1);
  }

  void ShowCounters() {
    _slider->Set(0, Loaves);
    _slider->OnSliderValueChanged = [this](std::uint32_t count) { ShowCount(count); };
    _itemCounter->OnResetButtonClicked = [this] { _slider->SetNowValue(0); };
    _itemCounter->OnMinusButtonClicked = [this] { _slider->SetNowValue(_slider->NowValue() - 1); };
    _itemCounter->OnPlusButtonClicked = [this] { _slider->SetNowValue(_slider->NowValue() + 1); };
    _itemCounter->OnMaxButtonClicked = [this] { _slider->SetNowValue(Loaves); };
    _itemCounter->Set(AccessoryMaterial{.ItemType = STAMINA, .ItemId = "stamina_bread", .Amount = Loaves});
    _slider->SetNowValue(8);
  }

  void ShowCount(std::uint32_t count) {
    _progressBar->Setup(count, Loaves);
    _itemCounter->SetAmount(count);
    _itemCounter->SetResetButtonInteractable(count > 0);
    _itemCounter->SetMinusButtonInteractable(count > 0);
    _itemCounter->SetPlusButtonInteractable(count < Loaves);
    _itemCounter->SetMaxButtonInteractable(count < Loaves);
  }

  Part<RewardList> _rewardList{this, "_rewardList"};
  Part<RankingRewardRow> _rankingRow{this, "_rankingRow"};
  Part<RewardAmount> _rewardAmount{this, "_rewardAmount"};
  Part<HeldAmount> _heldAmount{this, "_heldAmount"};
  Part<ItemIconAmount> _iconAmount{this, "_iconAmount"};
  Part<EventBonusBadge> _bonusBadge{this, "_bonusBadge"};
  Part<Button> _receiveButton{this, "_receiveButton"};
  Part<ItemCounter> _itemCounter{this, "_materialRow"};
  Part<CountSlider> _slider{this, "_slider"};
  Part<ProgressBar> _progressBar{this, "_progressBar"};
  Part<LimitedOrbRow> _orbRow{this, "_orbRow"};
  Part<LeagueRankRow> _leagueRow{this, "_leagueRow"};
  Part<NamedLeagueRankRow> _namedLeagueRow{this, "_namedLeagueRow"};
  Part<LeagueRankChange> _leagueChange{this, "_leagueChange"};
};
VELDEN_COMPONENT(GalleryRewards)

}  // namespace velden
