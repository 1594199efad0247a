// The rewards of a level-up pack, from the highest level down. The player receives those that wait.
#pragma once
#include "economy/shop/shop_modal.h"
#include "engine/objects/templates.h"
#include "state/economy/rewards.h"
#include "state/economy/shop_item.h"

namespace velden {

class LevelUpRewardRow;
class ScrollRect;
struct CommonShopRewardItems;
struct OutputShopPlayerLevelUpDetail;

class LevelUpRewardsModal : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/LvupListModal";

  Ref<bool> result = New<bool>(false);  // true: rewards were received, or may have been

  static TaskOf<bool> Open(Ref<ShopItem> pack);  // returns `result`, after fetching the shop's list again
  void Initialize() override;

 private:
  Task LoadAndOpen();
  void ShowLevels(const OutputShopPlayerLevelUpDetail* detail);
  void ScrollTo(int index, int rowCount) const;
  Task ReceiveRewards();
  Task ShowFinish(String headerText, CommonShopRewardItems rewards) const;
  Task ShowThatAllCame() const;

  Part<ScrollRect> _scrollRect{this, "_scrollRect"};
  Part<Button> _receiveButton{this, "_receiveButton"};
  Template<LevelUpRewardRow> _rowTemplate{this, "_listItemPrefab", "UI/Parts/Prefab/LevelUpRewardRow"};
  Ref<ShopItem> _pack;
  Rewards _waitingRewards;
  bool _completesPack = false;  // the waiting rewards are the last ones
};

}  // namespace velden
