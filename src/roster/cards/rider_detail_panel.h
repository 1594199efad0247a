// One rider with stats, trust, city, attribute and role. Its template is UI/Parts/Prefab/RiderDetailPanel: as wide
// as its column (950 to 1000) and 460 high, as the tag card is.
#pragma once
#include "frame/sprites/latest_sprite.h"
#include "roster/cards/stat_texts.h"
#include "roster/cards/tag_profile.h"
#include "roster/cards/type_panel.h"

namespace velden {

// Formerly Package054Controller.
class RiderDetailPanel : public Component {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/RiderDetailPanel";
  String TowerId = "";  // set before a fill: the stats are rated for this tower

  // The stats are colored against those of `beforeInfo`. Without `info` it says that nobody is chosen, or that
  // `beforeInfo` will be taken out. It brings the `Param` of a rider in the box up to date.
  void Set(const Ref<RiderInfo>& info, const Ref<RiderInfo>& beforeInfo, bool hidesStats = false,
           bool isUnowned = false);
  void SetTrust(const Ref<RiderInfo>& info);  // what trust adds, instead of the stats
  void Clear();                               // not even the notice
  bool IsDone() const { return !_isCityIconLoading && _characterRider->IsDone(); }

  void Created() override;

 private:
  void ShowNobody(bool willLeaveParty);
  void SetRider(const Ref<RiderInfo>& info, bool isNameOnly);
  void SetCity(const RiderInfo& info);
  Ref<CommonAllParameter> StatsOf(const RiderInfo& info) const;
  std::uint32_t PowerOf(const RiderInfo& info, const CommonAllParameter& param) const;
  void ColorStats(const RiderInfo& info, const RiderInfo& beforeInfo) const;

  Layout<GameObject> _parameterCanvas{this, "_parameterCanvas"}, _trustCityInfo{this, "_trustCityInfo"};
  Layout<TagImage> _characterRider{this, "_characterRider"};
  Layout<TagProfile> _tagProfileController{this, "_tagProfileController"};
  StatTexts _stats{this};
  Layout<TextElement> _trustLvNumText{this, "_trustLvNumText"}, _cityNameText{this, "_cityNameText"};
  Layout<AtlasImage> _cityInfoImage{this, "_cityInfoImage"};
  Layout<GameObject> _unselectedObj{this, "_unselectedObj"};
  Layout<TextElement> _unselectedText{this, "_unselectedText"};
  Layout<TypePanel> _typePanel{this, "_typePanel"};
  Layout<GameObject> _typeHeading{this, "_typeHeading"};  // the heading over attribute and role
  LatestSprite _cityIcon;
  Color _plainColor;
  bool _isUnowned = false, _isCityIconLoading = false;
};

}  // namespace velden
