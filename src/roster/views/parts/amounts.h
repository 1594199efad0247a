// Amounts that are only shown: an item's, a progress, a batch of orbs. The templates are in UI/Parts/Prefab.
#pragma once
#include "engine/ui/input/slider.h"
#include "engine/ui/text_element.h"
#include "frame/screens/screen_controller.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

enum class EnumItemType : std::int32_t;

// An icon, a caption and a number.
class HeldAmount : public ScreenController {
 public:
  // With `showsType`, orbs say whether they are free or paid.
  void Set(EnumItemType itemType, const String& itemId, std::int32_t itemAmount, bool showsType);
  void Set(std::uint32_t nowAmount, std::uint32_t maxAmount, const String& amountName);  // an empty name is ignored
  void Set(const String& text) const;
  void SetAddableCount(std::uint32_t amount) const;
  void Show() const { _iconImage->gameObject().SetActive(true); }
  void Hide() const { _iconImage->gameObject().SetActive(false); }
  void SetActive(bool isShown) const { gameObject().SetActive(isShown); }

  void Initialize() override;

 private:
  void SetCaption(const String& text, Color color) const;

  Part<AtlasImage> _iconImage{this, "_iconImage"};
  Part<TextElement> _amountText{this, "_textNum"}, _typeText{this, "_typeText"};
  OptionalPart<TextElement> _addableCountText{this, "_textNum2"};
  Color _typeTextColor;  // as in the template, for paid orbs
  LatestSprite _icon;
};

// "3/5" on a bar, or the mark of completion.
class ProgressBar : public Component {
 public:
  void Setup(std::uint32_t progress, std::uint32_t progressMax, std::uint32_t sliderMin = 0);

 private:
  Part<TextElement> _progressText{this, "_progressText"}, _progressMaxText{this, "_progressMaxText"};
  Part<GameObject> _progressBlock{this, "_progressBlock"}, _completeIcon{this, "_completeIcon"};
  Part<Slider> _slider{this, "_slider"};
  Setting<bool> _keepsNumbers{this, "_keepsNumbers", false};  // also at the goal, where the mark would replace them
};

// Orbs that expire together.
class LimitedOrbRow : public ScreenController {
 public:
  void Set(std::uint64_t expiry, std::int32_t count, std::int32_t rowNumber);  // odd and even rows differ in color

 private:
  Part<Image> _image{this, "_image"};
  Part<TextElement> _dayText{this, "_dayText"}, _timeText{this, "_timeText"};
  Part<TextElement> _nameText{this, "_nameText"}, _countText{this, "_countText"};
};

}  // namespace velden
