// A player's collection of emblems, with a filter by rarity. In his own he chooses the one that he wears.
//
//   SubScreen<EmblemListController> list(EmblemListController::PREFAB);
//   list->SetMyList();
//   co_await list.Closed();
#pragma once
#include "frame/screens/modal.h"
#include "home/emblems/emblem_view.h"
#include "roster/views/sorting/sort_types.h"
#include "ui_parts/social/emblem_plate.h"

namespace velden {

class EmblemListController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Emblem/Prefab/HonorificListModal";

  // Both fetch the collection and open the modal. Where none comes, the modal goes without having been seen.
  void SetMyList();
  void Set(const String& userId, const String& currentEmblemId);
  Action<> OnCloseAction;

  void OnModalCloseAction() override;

 private:
  using Filter = List<Ref<PartySortModalController_FilterInfo>>;
  static Filter DefaultFilter();

  Task DataLoad(String targetUserId);
  void Init(const List<Ref<CommonBoxEmblem>>& emblemCollections);
  void ShowRows();
  bool IsFilterOn() const;
  bool PassesFilter(std::uint32_t rarity) const;
  void OnClickedEmblem(std::int32_t index, const String& id);
  Task OpenFilter();
  void OnSortModalAction(const Filter& resultFilter);
  Task ChangeEmblem();

  Setting<Color> OnFilterColor{this, "OnFilterColor", {1, 228 / 255.0f, 0, 1}};
  Setting<Color> OffFilterColor{this, "OffFilterColor", {220 / 255.0f, 220 / 255.0f, 220 / 255.0f, 1}};
  Layout<TextElement> _totalAmountTxt{this, "_totalAmountTxt"};
  Layout<TextElement> _filterTitleText{this, "_filterTitleText"}, _filterText{this, "_filterText"};
  Layout<UiParts073Controller> _equipEmblemCtrl{this, "_equipEmblemCtrl"};
  Layout<Button> _filterBtn{this, "_filterBtn"}, _changeBtn{this, "_changeBtn"};
  Layout<EmblemVerticalViewController> _verticalController{this, "_verticalController"};

  List<Ref<CommonBoxEmblem>> _dispEmblemList;
  Filter _filterList;
  bool isMyEmblem = false;
  String _equipEmblemId, _selectEmblemId;
  std::int32_t _selectIdx = -1;
};

}  // namespace velden
