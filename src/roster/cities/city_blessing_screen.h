// The screen on which a tag of a party is given the blessing of a city.
#pragma once
#include "basics/id.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "roster/cities/city_map.h"
#include "roster/cities/city_panel.h"
#include "roster/cities/tag_blessing_panel.h"
#include "roster/party/party_screen.h"
#include "roster/party/pickers/tag_pick.h"

namespace velden {

class CityBlessingScreen : public PartyScreen {
 public:
  static constexpr auto PREFAB = "UI/Bless/Prefab/BlessSelect";

  // Takes the place of `opener` until it has closed. True if the player confirmed, whatever the servers said.
  static TaskOf<bool> Open(Ptr<GameObject> opener, TagPlace place);

  void Init(const TagPlace& place);
  String ChosenCity() const;  // NoId if none is chosen

 private:
  void GenerateCityBlessList();
  Task Load();
  void OnCityButtonClick(std::int32_t index) const;
  void OnCityButtonLongPress(std::int32_t index) const;
  void ShowRiderList(bool isShown) const;
  Task ChangeCityBless();

  Part<CanvasGroup> _cityMapCanvasGroup{this, "_cityMapCanvasGroup"};
  Part<CityMap> _cityMap{this, "_cityMapController"};
  Part<CityPanel> _cityRiderList{this, "_cityRiderListController"};
  Part<TagBlessingPanel> _tagBlessingPanel{this, "_paramThumbnailController"};
  Part<Button> _okButton{this, "_okButton"}, _helpButton{this, "_helpButton"};
  TagPlace _place;
  String _currentCityBless;
  std::vector<Ref<CityBlessInfo>> _cityBlessList;  // in the order of the map, like the next list
  Array<Ref<Sprite>> _itemPictures;
};

}  // namespace velden
