// Asks once for the player's year and month of birth, from which the servers take the monthly limit of real money.
#pragma once
#include "economy/shop/parts/age_choice.h"
#include "economy/shop/shop_modal.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/scroll_rect.h"

namespace velden {

// One of many years, or of the months.
class ShopAgeApprovalSelectModalController : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopAgeApprovalSelectModal";
  Action<std::int32_t> OnNextScreenSelectAction;  // -1: canceled

  void Set(const String& headerText, const String& confirmText, const String& unitText,
           const std::vector<std::uint32_t>& displayList, std::uint32_t defaultValue);
  void Initialize() override;
  void OnModalCloseAction() override;

 private:
  void SetCenterItem(std::uint32_t index) const;

  Layout<TextElement> _titleText{this, "_titleText"}, _confirmText{this, "_confirmText"};
  Layout<ScrollRect> _scrollRect{this, "_scrollRect"};
  Layout<ToggleGroup> _contentObj{this, "_contentObj"};
  Layout<Button> _confirmButton{this, "_confirmButton"};
  Template<AgeChoice> _selectPrefab{this, "_selectPrefab", "UI/Parts/Prefab/AgeChoice"};
  std::vector<std::uint32_t> _selectList;
  std::uint32_t _selectIdx = 0;
  bool _isConfirm = false;
};

// Tells the age and its limit, and registers the date.
class ShopAgeApprovalConfirmModalController : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopAgeApprovalConfirmModal";
  Action<bool> OnConfirmAction;  // true: it is registered

  void Set(const String& headerText, std::uint32_t year, std::uint32_t month);
  void Initialize() override;
  void OnModalCloseAction() override;

 private:
  Task AgeSettingRequest();

  Layout<TextElement> _titleText{this, "_titleText"}, _yearText{this, "_yearText"}, _monthText{this, "_monthText"};
  Layout<TextElement> _limitDetailText{this, "_limitDetailText"};
  Layout<Button> _confirmButton{this, "_confirmButton"};
  std::uint32_t _year = 0, _month = 0;
  bool _isConfirm = false;
};

// The first of the three: the two fields, and the limits by age.
class ShopAgeApprovalSettingModalController : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopAgeApprovalSettingModal";
  static constexpr std::uint32_t YEAR_SELECT_MIN = 1905;
  Action<bool, std::uint32_t, std::uint32_t> OnDestroyAction;  // registered; then the year and the month

  void Set(const String& headerText);
  void Initialize() override;
  void OnModalCloseAction() override;

 private:
  enum class SELECT_MODE { YEAR, MONTH };
  void OpenPicker(SELECT_MODE mode);
  void OnNextScreenSelectAction(SELECT_MODE mode, std::int32_t selected);
  void OnConfirmButtonClicked();
  void OnNextScreenDestroyAction(bool result);
  void OnCanceled() override;

  Layout<TextElement> _titleText{this, "_titleText"}, _yearText{this, "_yearText"}, _monthText{this, "_monthText"};
  Layout<TextElement> _limitUnder16Text{this, "_limitUnder16Text"};
  Layout<TextElement> _limit16Between20Text{this, "_limit16Between20Text"};
  Layout<Button> _yearButton{this, "_yearButton"}, _monthButton{this, "_monthButton"};
  Layout<Button> _confirmButton{this, "_confirmButton"};
  std::uint32_t _yearSelectMax = 0, _yearDefault = 0;
  std::uint32_t _year = 0, _month = 0;  // 0: not chosen
  bool _isConfirm = false;
};

}  // namespace velden
