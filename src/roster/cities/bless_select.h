// The screen on which a tag of a party is given the blessing of a city.
//
//   SubScreen<BlessSelectController> screen(BlessSelectController::PREFAB, {.opener = _partyPanel});
//   screen->Place = {type, setNo, order};
//   screen->CurrentCityBless = tag->CityBless;
//   bool isConfirmed = co_await screen.Result();
#pragma once
#include "basics/id.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "frame/screens/controller.h"
#include "roster/cities/city_map.h"
#include "roster/cities/city_rider_list.h"
#include "roster/cities/tag_blessing_panel.h"
#include "roster/party/pickers/tag_pick.h"

namespace velden {

class BlessSelectController : public VeldenBaseController {
 public:
  static constexpr auto PREFAB = "UI/Bless/Prefab/BlessSelect";

  // Before its first frame.
  TagPlace Place;
  String CurrentCityBless = NoId;
  Ref<bool> result = New<bool>(false);  // true: it was confirmed, whatever the servers said

  bool IsSetup = false;
  String ChosenCity() const;  // NoId: none
  void Setup() override;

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
