// The rewards of a level-up pack, from the highest level down, and receiving those that wait.
#pragma once
#include "economy/shop/shop_modal.h"
#include "engine/objects/templates.h"
#include "state/economy/shop_item.h"

namespace velden {

class LevelUpRewardRow;
class ScrollRect;
struct OutputShopPlayerLevelUpDetail;

class LvupListModalController : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/LvupListModal";

  // `receiveAction` gets the pack's shop category, when rewards were received or may have been.
  static void Open(const Ref<ShopItem>& pack, Action<std::uint32_t> receiveAction);
  void Initialize() override;
  void OnModalCloseAction() override;

 private:
  Task WaitDispDone();
  void GenerateRewardItemList(const OutputShopPlayerLevelUpDetail* detail);
  void SetCenterItem(int index, int rows) const;
  Task ReceiveLevelUpItemCallBack();
  void ShowFinish(const String& headerText, const Array<Ref<CommonAllItem>>& items, bool changeRiderGem,
                  void (LvupListModalController::*then)());
  void OnReceiveLevelUpItem();
  void OnCompleteLevelUpItem();
  void OnReceiveAfterAction();

  Layout<ScrollRect> _scrollRect{this, "_scrollRect"};
  Layout<Button> _receiveButton{this, "_receiveButton"};
  Template<LevelUpRewardRow> _listItemPrefab{this, "_listItemPrefab", "UI/Parts/Prefab/LevelUpRewardRow"};
  Action<std::uint32_t> _receiveAction;
  Ref<ShopItem> _targetItem;
  bool _allComplete = false;  // once what waits has been received
  bool _isSent = false;
};

}  // namespace velden
