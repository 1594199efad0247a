// Asks once for the player's year and month of birth, which decide how much real money the servers let him spend a
// month.
#pragma once
#include "economy/shop/parts/age_choice.h"
#include "economy/shop/shop_modal.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/scroll_rect.h"

namespace velden {

// Lets the player choose a year or a month.
class ShopAgeSelectModal : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopAgeApprovalSelectModal";
  Ref<std::uint32_t> result = New<std::uint32_t>(0u);  // 0: none was chosen

  void Open(const String& headerText, const String& confirmText, const String& unitText,
            const std::vector<std::uint32_t>& values, std::uint32_t defaultValue);
  void Initialize() override;

 private:
  void ScrollTo(std::uint32_t index) const;

  Part<TextElement> _titleText{this, "_titleText"}, _confirmText{this, "_confirmText"};
  Part<ScrollRect> _scrollRect{this, "_scrollRect"};
  Part<ToggleGroup> _content{this, "_contentObj"};
  Part<Button> _confirmButton{this, "_confirmButton"};
  Template<AgeChoice> _choiceTemplate{this, "_selectPrefab", "UI/Parts/Prefab/AgeChoice"};
  std::vector<std::uint32_t> _values;
  std::uint32_t _chosenIndex = 0;
};

// Shows the age and its limit, and registers the date.
class ShopAgeConfirmModal : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopAgeApprovalConfirmModal";
  Ref<bool> result = New<bool>(false);  // true: it is registered

  void Open(const String& headerText, std::uint32_t year, std::uint32_t month);
  void Initialize() override;

 private:
  Task RegisterAge();

  Part<TextElement> _titleText{this, "_titleText"}, _yearText{this, "_yearText"}, _monthText{this, "_monthText"};
  Part<TextElement> _limitDetailText{this, "_limitDetailText"};
  Part<Button> _confirmButton{this, "_confirmButton"};
  std::uint32_t _year = 0, _month = 0;
};

struct BirthMonth {
  std::uint32_t year = 0, month = 0;  // 0: not chosen
};

// The first of the three modals: the two fields, and the limits by age.
class ShopAgeSettingModal : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopAgeApprovalSettingModal";
  static constexpr std::uint32_t FirstYear = 1905;
  Ref<BirthMonth> result = New<BirthMonth>();  // the registered date

  void Open(const String& headerText);
  void Initialize() override;

 private:
  Task PickYear();
  Task PickMonth();
  Task OnConfirmButtonClicked();
  void OnCanceled() override;

  Part<TextElement> _titleText{this, "_titleText"}, _yearText{this, "_yearText"}, _monthText{this, "_monthText"};
  Part<TextElement> _limitUnder16Text{this, "_limitUnder16Text"};
  Part<TextElement> _limit16Between20Text{this, "_limit16Between20Text"};
  Part<Button> _yearButton{this, "_yearButton"}, _monthButton{this, "_monthButton"};
  Part<Button> _confirmButton{this, "_confirmButton"};
  std::uint32_t _lastYear = 0, _usualYear = 0;
  BirthMonth _chosen;
};

}  // namespace velden
