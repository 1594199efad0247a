// The player's zuve points, the missions that raise their bonus, and the ways to earn and to exchange them.
#pragma once
#include "economy/shop/shop_modal.h"
#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"

namespace velden {

class ZuveMissionRow;
class ExpiringZuvePointsModal;

class ZuvePointMainModalController : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/ZuvePointMainModal";

  static Task Open(Ptr<GameObject> parent, bool offersExchange);  // until it has closed
  void Initialize() override;
  void OnModalCloseAction() override;

 private:
  Task LoadAndOpen(bool offersExchange);
  TaskOf<bool> ListMissions();  // false: the player is on the way to the title
  void ShowPoints() const;
  Task OnConfirmButtonClicked();
  void OnInfoButtonClicked();
  Task OnClickedShopButton();

  Layout<TextElement> _sumText{this, "_sumText"}, _normalText{this, "_normalText"}, _limitedText{this, "_limitedText"};
  Layout<TextElement> _totalRateNumText{this, "_totalRateNumText"};
  Layout<GameObject> _totalRateMini{this, "_totalRateMini"};
  Layout<GameObject> _contentObj{this, "_contentObj"}, _blockAlert{this, "_blockAlert"};
  Layout<Button> _btnConfirm{this, "_btnConfirm"}, _btnInfo{this, "_btnInfo"}, _helpButton{this, "_helpButton"};
  Template<ZuveMissionRow> _childPrefab{this, "_childPrefab", "UI/Parts/Prefab/ZuveMissionRow"};
  Template<ExpiringZuvePointsModal> _zuveLimitedTimePointModalPrefab{this, "_zuveLimitedTimePointModalPrefab",
                                                                     "UI/Common/Prefab/ZuveLimitedTimePointModal"};
  std::vector<Ptr<ZuveMissionRow>> _missionRows;
};

}  // namespace velden
