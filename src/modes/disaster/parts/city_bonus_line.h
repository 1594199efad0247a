// What strengthens the riders of a city for a while. Its template is UI/Parts/Prefab/CityBonusLine.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

struct EventEffect;

// Formerly UIParts095Controller.
class CityBonusLine : public Component {
 public:
  static constexpr int TextLines = 3, MaxTextLineLength = 20;
  static constexpr auto AbbreviatedMark = "...";

  struct EffectText {
    String text;
    bool isCut = false;  // there is more to read
  };

  void Set(const EventEffect& bonus);
  // At least TextLines lines, and no more unless all of it is asked for.
  static EffectText FittingText(const String& sourceText, bool isWhole);
  static String GetCityIconName(const String& cityId);

 private:
  Layout<TextElement> _ridersText{this, "_ridersText"};  // whom it strengthens
  Layout<TextElement> _timeText{this, "_timeText"}, _effectText{this, "_effectText"};
  Layout<AtlasImage> _atlasCityIcon{this, "_atlasCityIcon"};
  LatestSprite _icon;
};

}  // namespace velden
