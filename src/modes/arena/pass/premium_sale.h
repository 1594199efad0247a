// The three windows in which the premium pass is sold: what it brings, the price, and the fanfare.
#pragma once
#include "frame/screens/modal.h"
#include "modes/arena/arena_sounds.h"
#include "roster/views/parts/reward_list.h"

namespace velden {

// Opens the first window. Ends when all have closed and the servers have sent the new state of the player's pass.
Task SellPremiumPass();

// A premium reward of a level that is still ahead. Its template is UI/BattleArena/Prefab/SeasonPassRecommended.
class RecommendedPassReward : public Component {
 public:
  void Setup(EnumItemType itemType, const String& itemId, std::uint32_t amount, std::uint32_t level) const;

 private:
  Part<TextElement> _levelText{this, "_levelText"};
  Part<RewardCell> _rewardCell{this, "_rewardCell"};
};

class PremiumPassOfferModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaSeasonPassConfirmationModal";
  static constexpr int RecommendedRewards = 4;

  void Initialize() override;
  void Open();

 private:
  void ShowGrantedAtOnce() const;
  void ShowRecommended() const;
  Task OnBuyClicked();

  Part<TextElement> _titleText{this, "_titleText"}, _orbPriceText{this, "_obrNum"};
  Part<TextElement> _timeLeftText{this, "_timeLeftText"};
  Part<GameObject> _rewardBlock{this, "_blockReward"}, _recommendedBlock{this, "_blockRecommended"};
  Part<RewardList> _rewardList{this, "_rewardList"};
  PartList<RecommendedPassReward> _recommendedRewards{this, "_recommendedRewards", RecommendedRewards};
  Part<Button> _buyButton{this, "_buyButton"};
};

class PremiumPassPurchaseModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaSeasonPassBuyConfirmationModal";

  void Initialize() override;
  void Open(std::uint32_t price);  // in paid orbs, which the player has

 private:
  Task Purchase();
  Part<TextElement> _zuvePointText{this, "_zuvePointText"};
  Part<TextElement> _heldOrbsText{this, "_possessionOrbText"}, _orbsAfterPurchase{this, "_afterBuyOrbText"};
  Part<Button> _confirmButton{this, "_confirmButton"};
};

// It can't be closed until its animation rests.
class PremiumPassBoughtModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaPremiumPassPurchaseCompleteModal";

  void Initialize() override;
  void Open(std::uint32_t level);

 private:
  Task Celebrate();
  Part<Animator> _animator{this, "_animator"};
  Part<ArenaSounds> _sounds{this, "_sounds"};
  Part<TextElement> _levelText{this, "_levelText"};
};

}  // namespace velden
