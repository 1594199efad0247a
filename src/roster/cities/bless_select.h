// The screen on which a tag of a party is given the blessing of a city.
//
//   SubScreen<BlessSelectController> screen(BlessSelectController::PREFAB, {.opener = _partyPanel});
//   screen->PartySetNo = 1; screen->TagOrder = 2; screen->CurrentCityBless = tag->CityBless;
//   co_await screen.Closed();
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "frame/screens/controller.h"
#include "roster/cities/city_map.h"
#include "roster/cities/city_rider_list.h"
#include "roster/cities/tag_blessing_panel.h"

namespace velden {

class BlessSelectController : public VeldenBaseController {
 public:
  static constexpr auto PREFAB = "UI/Bless/Prefab/BlessSelect";

  // Before its first frame.
  EnumPartyType PartyType{1};  // QUEST
  std::uint32_t PartySetNo = 1, TagOrder = 1;
  String TowerId = "";  // of a raid party
  String CurrentCityBless = "なし";
  Action<bool> OnDestroyAction;  // true: it was confirmed, whatever the servers said

  bool IsSetup = false;
  String ChosenCity() const;  // "なし": none
  void Setup() override;
  void UpdateLoading() override {}  // Init ends it

 private:
  void GenerateCityBlessList();
  Task Load();
  void Init();
  void OnCityButtonClick(std::int32_t index) const;
  void OnCityButtonLongPress(std::int32_t index) const;
  void ShowRiderList(bool isShown) const;
  Task ChangeCityBless();
  Task OnBackButtonClicked();
  void End(bool isConfirmed);

  Layout<CanvasGroup> _cityMapCanvasGroup{this, "_cityMapCanvasGroup"};
  Layout<CityMapController> _cityMapController{this, "_cityMapController"};
  Layout<CityRiderListController> _cityRiderListController{this, "_cityRiderListController"};
  Layout<TagBlessingPanel> _paramThumbnailController{this, "_paramThumbnailController"};
  Layout<Button> _okButton{this, "_okButton"}, _helpButton{this, "_helpButton"};
  std::vector<Ref<CityBlessInfo>> _cityBlessList;  // in the order of the map, as the next
  Array<Ref<Sprite>> _cityBlessItem;
};

}  // namespace velden
