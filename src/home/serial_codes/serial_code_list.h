// The campaigns that give a serial code: their screen in the menu, and its rows.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/lists/vertical_view.h"
#include "roster/views/parts/amounts.h"
#include "state/home/serial_code_info.h"

namespace velden {

struct AnyCall;

struct SerialCodeCommon {
  static List<SerialCodeInfo> CampaignsNow();
  static bool HasCampaigns();
  static Ref<AnyCall> LogOfDetail(const SerialCodeInfo& item);
};

// A campaign with its progress. Its button opens the details. Formerly Package110Controller.
class SerialCodeRow : public TableViewCellBase<SerialCodeInfo> {
 public:
  void ShowItem(const SerialCodeInfo& item) override;
  void ShowNewMark() const;

 private:
  Task OnButtonClick();

  Layout<TextElement> _campaignTitleText{this, "_campaignTitleText"};
  Layout<ProgressBar> _progressBar{this, "_progressBar"};
  Layout<GameObject> _completeObj{this, "_completeObj"}, _newObj{this, "_newObj"};
  Layout<Button> _confirmButtonComplete{this, "_confirmButtonComplete"};
  Layout<Button> _confirmButtonNotComplete{this, "_confirmButtonNotComplete"};
  SerialCodeInfo _item;
};

class SerialCodeVerticalViewController : public VerticalViewController<SerialCodeInfo> {
 public:
  void Set(const List<SerialCodeInfo>& items);

 private:
  void PrepareCell(GameObject& cell) override { cell.GetOrAdd<SerialCodeRow>(); }
};

// Opened as a SubScreen, which is its way back.
class SerialCodeMainController : public Component {
 public:
  static constexpr auto PREFAB = "UI/SerialCode/Prefab/SerialCodeMain";
  void FirstFrame() override;

 private:
  Layout<SerialCodeVerticalViewController> _verticalViewController{this, "_verticalViewController"};
  Layout<GameObject> _blockAlert{this, "_blockAlert"};
};

}  // namespace velden
