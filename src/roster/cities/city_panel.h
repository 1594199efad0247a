// One city: how far its blessing has come, and the player's riders who live there.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"

namespace velden {

class CityPanel : public Component {
 public:
  Action<> OnClosed;  // the player has gone back
  void Set(const String& masterCityId, const Ref<Sprite>& emblemSprite, const Ref<Sprite>& blessItemSprite);

 private:
  void SetRiders(const String& masterCityId) const;
  void ShowBlessing(const String& masterCityId) const;
  void GoBack();

  Part<GameObject> _content{this, "_contentObj"}, _noRiders{this, "_noRiders"};
  Part<Image> _cityEmblem{this, "_atlEmblem"}, _itemIconImage{this, "_itemIconImage"}, _cityView{this, "_cityView"};
  Part<TextElement> _cityNameText{this, "_cityNameText"}, _cityLevelText{this, "_cityLvText"};
  PartList<TextElement> _bonusTexts{this, "_differenceText", 5};
  Part<TextElement> _pointsText{this, "_sumNumLvText"}, _missingPointsText{this, "_nextNumLvText"};
  Part<TextElement> _riderPointsText{this, "_riderNumLvText"}, _itemPointsText{this, "_itemNumLvText"};
};

}  // namespace velden
