// A banner's published rates: a tab for each draw option, three on a page, and below them a tab for each of the
// option's tables and for its bonus. It is opened as a SubScreen, once GachaCommon has fetched the rates.
#pragma once
#include "economy/gacha/gacha_data.h"
#include "economy/gacha/parts/rate_lines.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/scroll_rect.h"
#include "frame/kit/tab_bar.h"
#include "frame/screens/screen_controller.h"

namespace velden {

class GachaRatesScreen : public ScreenController {
 public:
  static constexpr auto PREFAB = "UI/Gacha/Prefab/GachaProbPopup";
  static constexpr auto PrefabWithoutHeader = "UI/Gacha/Prefab/GachaResultProbPopup";
  enum class TableKind { NONE = -1, RARITY_RANGE, GUARANTEED, BONUS };

  // Opens with that option selected, or else the first.
  void Set(const String& gachaId, const List<OptionRates>& rates, const String& gachaParamId);
  static String RateText(std::uint32_t prob);  // of 1,000,000: "3.0000%"
  void Initialize() override;

 private:
  static constexpr int OptionsPerPage = 3, TableTabs = 4;

  void ShowOption(int index);
  void ShowOptionTabs();
  void ShowTableTabs();
  void ShowRates();
  void AddBonusRows(const List<BonusFrame>& frames);
  void AddSummaryRows(const RateTable& table);
  void AddRarityRows(const CommonGachaRarityRates& rarity, bool isFirst);
  void ShowMessage(const String& message) const;
  void OnTableTabSelected(int index);
  void OnOptionTabSelected(int index);
  void TurnPage(int pages);
  int FirstOfPage() const { return _optionIndex - _optionIndex % OptionsPerPage; }

  Part<TabBar> _tableTabs{this, "_toggleArray"}, _optionTabs{this, "_underToggleArray"};
  Part<TextElement> _gachaNameText{this, "_gachaNameText"}, _messageText{this, "_messageText"};
  Part<GameObject> _messageBlock{this, "_messageBlock"}, _content{this, "_contentObj"};
  Part<GameObject> _optionsBlock{this, "_blockOptions"}, _noRatesNotice{this, "_noRatesNotice"};
  Part<Button> _backButton{this, "_closeButton"};
  Part<Button> _leftButton{this, "_leftButton"}, _rightButton{this, "_rightButton"};
  Part<ScrollRect> _scrollRect{this, "_scrollRect"};
  Template<GameObject> _rarityLabel{this, "_rarityLabel", "UI/Parts/Prefab/GachaRarityLabel"};
  Template<GachaRateSummary> _summaryRow{this, "_summaryRow", "UI/Parts/Prefab/GachaRateSummary"};
  Template<GachaRateLabel> _tableLabel{this, "_tableLabel", "UI/Parts/Prefab/GachaRateLabel"};
  Template<GachaRateRow> _rateRow{this, "_rateRow", "UI/Parts/Prefab/GachaRateRow"};

  List<OptionRates> _options = List<OptionRates>::Empty();
  std::array<String, TableTabs> _tabLabels;  // null: that tab is hidden
  int _optionIndex = 0, _tabIndex = 0;
  TableKind _tableKind = TableKind::NONE;  // stays the same when the option changes
};

}  // namespace velden
