// The campaigns that give a serial code: their screen in the menu, and its rows.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/lists/vertical_list.h"
#include "roster/views/parts/amounts.h"
#include "state/home/serial_code_info.h"

namespace velden {

struct AnyCall;

struct SerialCodeCommon {
  static List<SerialCodeInfo> CampaignsNow();
  static bool HasCampaigns();
  static Ref<AnyCall> DetailOpenedCall(const SerialCodeInfo& item);
};

// A campaign with its progress. Its button opens the details.
class SerialCodeRow : public ListCellOf<SerialCodeInfo> {
 public:
  void ShowItem(const SerialCodeInfo& item) override;
  void ShowNewMark() const;

 private:
  Task OnButtonClick();

  Part<TextElement> _campaignTitleText{this, "_serialCpTitleText"};
  Part<ProgressBar> _progressBar{this, "_progressBar"};
  Part<GameObject> _completeMark{this, "_completeObj"}, _newMark{this, "_newObj"};
  Part<Button> _confirmButtonComplete{this, "_confirmButtonComplete"};
  Part<Button> _confirmButtonNotComplete{this, "_confirmButtonNotComplete"};
  SerialCodeInfo _item;
};

class SerialCodeList : public VerticalListOf<SerialCodeInfo> {
  void PrepareCell(GameObject& cell) override { cell.GetOrAdd<SerialCodeRow>(); }
};

// To be opened as a SubScreen, which provides the way back.
class SerialCodeScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/SerialCode/Prefab/SerialCodeMain";
  void FirstFrame() override;

 private:
  Part<SerialCodeList> _list{this, "_verticalViewController"};
  Part<GameObject> _alertBlock{this, "_blockAlert"};
};

}  // namespace velden
