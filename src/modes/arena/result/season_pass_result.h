// What a battle has brought in the arena's season pass: the page that counts its experience, and a cover for each level
// reached.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/screens/staging.h"
#include "frame/sprites/latest_sprite.h"
#include "modes/arena/pass/reward_list.h"
#include "quest/parts/season_pass_progress.h"
#include "roster/views/parts/season_pass_slot.h"

namespace velden {

struct CommonSeasonPassBattleResult;

// Its template is UI/BattleArena/Prefab/SeasonPassResult.
class SeasonPassResult : public Component {
 public:
  void Setup(const CommonSeasonPassBattleResult& result);  // as it was before the battle
  Task CountUp(CommonSeasonPassBattleResult result, Ptr<Staging> staging);

  void Created() override;
  void Update() override { UpdateOffer(); }

 private:
  void ShowProgress() const;
  void ShowRewards() const;
  void UpdateOffer() const;  // the offer goes when the sale ends, and once it is bought
  Task OnBuyClicked();

  Part<SeasonPassProgress> _progress{this, "_progress"};
  Part<GameObject> _offer{this, "_offer"};
  Part<Button> _buyPremiumButton{this, "_buyPremiumButton"};
  Part<SeasonPassRewardList> _list{this, "_verticalController"};
  std::uint32_t _gainedExp = 0, _currentLevel = 0, _currentExp = 0;
};

// Its template is UI/BattleArena/Prefab/SeasonPassLevelUp, which begins switched off.
class SeasonPassLevelUp : public Component {
 public:
  Task Show(std::uint32_t level, Ptr<Staging> staging);  // until a tap has closed it

 private:
  void ShowLevel(std::uint32_t level);
  void ShowLevelRewards(std::uint32_t level) const;

  Part<TextElement> _levelText{this, "_levelText"}, _newLevelText{this, "_levelTextEff"};
  Part<AtlasImage> _emblemImage{this, "_emblemImage"};
  Part<GameObject> _premiumText{this, "_premiumText"}, _standardText{this, "_standardText"};
  PartList<SeasonPassSlot> _rewardSlots{this, "_rewardItemList", 5};
  PartList<SeasonPassSlot> _premiumSlots{this, "_premiumItemList", 5};
  Part<GameObject> _premiumReward{this, "_premiumReward"};
  LatestSprite _emblem;
};

}  // namespace velden
