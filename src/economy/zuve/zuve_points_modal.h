// The player's zuve points, the missions that raise their bonus, and links to earn and exchange them.
#pragma once
#include "economy/shop/shop_modal.h"
#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"

namespace velden {

class ZuveMissionRow;
class ExpiringZuvePointsModal;

class ZuvePointsModal : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/ZuvePointMainModal";

  static Task Open(Ptr<GameObject> parent, bool offersExchange);  // ends when it has closed
  void Initialize() override;
  void OnModalCloseAction() override;

 private:
  Task LoadAndOpen(bool offersExchange);
  TaskOf<bool> ListMissions();  // false: the player is being sent to the title
  void ShowPoints() const;
  Task OnExchangeButtonClicked();
  void OnExpiringPointsButtonClicked();
  Task OnClickedShopButton();

  Part<TextElement> _sumText{this, "_sumText"}, _normalText{this, "_normalText"}, _limitedText{this, "_limitedText"};
  Part<TextElement> _totalRateNumText{this, "_totalRateNumText"};
  Part<GameObject> _totalRateMini{this, "_totalRateMini"};
  Part<GameObject> _content{this, "_contentObj"}, _alertBlock{this, "_blockAlert"};
  Part<Button> _confirmButton{this, "_btnConfirm"}, _expiringPointsButton{this, "_btnInfo"},
      _helpButton{this, "_helpButton"};
  Template<ZuveMissionRow> _rowTemplate{this, "_childPrefab", "UI/Parts/Prefab/ZuveMissionRow"};
  Template<ExpiringZuvePointsModal> _expiringPointsModal{this, "_expiringPointsModal",
                                                         "UI/Common/Prefab/ZuveLimitedTimePointModal"};
  std::vector<Ptr<ZuveMissionRow>> _missionRows;
};

}  // namespace velden
