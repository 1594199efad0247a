// A temporary bonus for the riders of a city. Its template is UI/Parts/Prefab/CityBonusLine.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

struct EventEffect;

class CityBonusLine : public Component {
 public:
  static constexpr int TextLines = 3, MaxTextLineLength = 20;
  static constexpr auto AbbreviatedMark = "...";

  struct EffectText {
    String text;
    bool isCut = false;  // there is more to read
  };

  void Set(const EventEffect& bonus);
  // Exactly TextLines lines; with `showsWholeText` all of the text, and at least as many lines.
  static EffectText FittingText(const String& sourceText, bool showsWholeText);
  static String GetCityIconName(const String& cityId);

 private:
  Part<TextElement> _ridersText{this, "_ridersText"};  // whom it strengthens
  Part<TextElement> _timeText{this, "_timeText"}, _effectText{this, "_effectText"};
  Part<AtlasImage> _atlasCityIcon{this, "_atlasCityIcon"};
  LatestSprite _icon;
};

}  // namespace velden
