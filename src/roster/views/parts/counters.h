// Amounts that the player chooses. The owner does the counting. The templates are in UI/Parts/Prefab.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/input/slider.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

struct AccessoryMaterial;
struct CommonAllItem;

// Whole numbers.
class CountSlider : public Component {
 public:
  Action<std::uint32_t> OnSliderValueChanged;  // also called when code changes the value after Set

  void Set(std::uint32_t lowestCount, std::uint32_t maxCount);  // `lowestCount` is also the lowest that can be chosen
  std::uint32_t NowValue() const { return static_cast<std::uint32_t>(_slider->Value()); }
  void SetNowValue(std::uint32_t value) const { _slider->SetValue(static_cast<float>(value)); }
  void UpdateSlider(std::uint32_t minCount, std::uint32_t lowestCount, std::uint32_t maxCount) const;
  void FixAtOne() const;  // shows 1 and a full bar

 private:
  Part<Slider> _slider{this, "_slider"};
};

// An item, how many of it are chosen, and the buttons that change that.
class ItemCounter : public Component {
 public:
  // Changes to these take effect with the next Set.
  Action<> OnResetButtonClicked, OnMinusButtonClicked, OnPlusButtonClicked, OnMaxButtonClicked;

  // Both begin with none chosen; only the first writes the name.
  void Set(const AccessoryMaterial& material);
  void Set(const CommonAllItem& material);
  void SetAmount(std::uint32_t amount) const { _itemAmountText->text = ToText(amount); }
  void SetItemNameText(const String& text) const { _itemNameText->text = text; }
  void SetResetButtonInteractable(bool interactable) const { _resetButton->interactable = interactable; }
  void SetMinusButtonInteractable(bool interactable) const { _minusButton->interactable = interactable; }
  void SetPlusButtonInteractable(bool interactable) const { _plusButton->interactable = interactable; }
  void SetMaxButtonInteractable(bool interactable) const { _maxButton->interactable = interactable; }

 private:
  OptionalPart<AnyThumbnail> _thumbnail{this, "_thumbnailController"};
  Part<Button> _resetButton{this, "_resetButton"}, _minusButton{this, "_minusButton"};
  Part<Button> _plusButton{this, "_plusButton"}, _maxButton{this, "_maxButton"};
  Part<TextElement> _itemNameText{this, "_itemNameText"}, _itemAmountText{this, "_itemAmountText"};
};

}  // namespace velden
