// One rider with stats, trust, city, attribute and role. Its template is UI/Parts/Prefab/RiderDetailPanel: as wide
// as its column (950 to 1000) and 460 high, as the tag card is.
#pragma once
#include "frame/sprites/latest_sprite.h"
#include "roster/cards/stat_texts.h"
#include "roster/cards/tag_profile.h"
#include "roster/cards/type_panel.h"

namespace velden {

class RiderDetailPanel : public Component {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/RiderDetailPanel";
  String TowerId = "";  // set before a fill: the stats are rated for this tower

  // The colors compare the stats with those of `beforeInfo`. Without `info` the panel says that nobody is chosen,
  // or that `beforeInfo` will be taken out of the party. Also works out the `Param` of a rider whom the player
  // owns.
  void Set(const Ref<RiderInfo>& info, const Ref<RiderInfo>& beforeInfo, bool hidesStats = false,
           bool isUnowned = false);
  void SetTrust(const Ref<RiderInfo>& info);  // shows what trust adds, instead of the stats
  void Clear();                               // also hides the notice that nobody is chosen
  bool IsDone() const { return !_isCityIconLoading && _riderPicture->IsDone(); }

  void Created() override;

 private:
  void ShowNobody(bool willLeaveParty);
  void SetRider(const Ref<RiderInfo>& info, bool isNameOnly);
  void SetCity(const RiderInfo& info);
  Ref<CommonAllParameter> StatsOf(const RiderInfo& info) const;
  std::uint32_t PowerOf(const RiderInfo& info, const CommonAllParameter& param) const;
  void ColorStats(const RiderInfo& info, const RiderInfo& beforeInfo) const;

  Part<GameObject> _parameterCanvas{this, "_parameterCanvas"}, _trustCityInfo{this, "_trustCityInfo"};
  Part<TagImage> _riderPicture{this, "_characterRider"};
  Part<TagProfile> _tagProfile{this, "_tagProfileController"};
  StatTexts _stats{this};
  Part<TextElement> _trustLevelText{this, "_trustLvNumText"}, _cityNameText{this, "_cityNameText"};
  Part<AtlasImage> _cityInfoImage{this, "_cityInfoImage"};
  Part<GameObject> _unselectedNote{this, "_unselectedObj"};
  Part<TextElement> _unselectedText{this, "_unselectedText"};
  Part<TypePanel> _typePanel{this, "_typePanel"};
  Part<GameObject> _typeHeading{this, "_proofAttr"};  // the heading over attribute and role
  LatestSprite _cityIcon;
  Color _plainColor;
  bool _isUnowned = false, _isCityIconLoading = false;
};

}  // namespace velden
