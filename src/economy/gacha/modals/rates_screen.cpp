#include "economy/gacha/modals/rates_screen.h"

#include <cstdio>

#include "api/gacha/gacha.h"
#include "basics/children.h"
#include "economy/gacha/gacha_common.h"
#include "frame/screens/open_list.h"
#include "master/enums/items.h"
#include "master/gacha/gacha_banners.h"
#include "master/riders/riders.h"
#include "sound/se.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(GachaRatesScreen, "GachaProbPopupController")

namespace {

constexpr auto BonusLabel = "おまけ";

GachaRatesScreen::TableKind TableKindOf(const String& label) {
  using enum GachaRatesScreen::TableKind;
  if (label.IsNull()) return NONE;
  if (label.Contains("から")) return RARITY_RANGE;
  if (label.Contains("確定")) return GUARANTEED;
  return label.Contains(BonusLabel) ? BONUS : NONE;
}

void LabelTab(TabBar& tabs, int index, const String& label) {
  GameObject& tab = tabs.Tab(index).gameObject();
  tab.SetActive(!label.IsNull());
  if (label.IsNull()) return;
  tab.name = label;
  ComponentOfPart<TextElement>(&tab)->text = label;
}

String StarsOf(std::uint32_t rarityId) { return "★" + MasterRiderRarity::Instance().Get(rarityId)->DisplayName; }

struct RarityRates {
  std::uint32_t RarityId = 0, PickupRate = 0, NormalRate = 0;
};

}  // namespace

String GachaRatesScreen::RateText(std::uint32_t prob) {
  char text[24];
  std::snprintf(text, sizeof text, "%u.%04u%%", prob / 10000, prob % 10000);
  return std::string(text);
}

void GachaRatesScreen::Initialize() {
  OnClick(_backButton, [this] { OpenList::Leave(gameObject()); });
  OnClick(_leftButton, [this] { TurnPage(-1); });
  OnClick(_rightButton, [this] { TurnPage(1); });
  _tableTabs->onSelected.Add(Guard(this, [this](int index) { OnTableTabSelected(index); }));
  _optionTabs->onSelected.Add(Guard(this, [this](int index) { OnOptionTabSelected(index); }));
}

void GachaRatesScreen::Set(const String& gachaId, const List<OptionRates>& rates, const String& gachaParamId) {
  _gachaNameText->text = MasterGacha::Instance().Get(gachaId)->DisplayName;
  _options = rates;
  bool hasRates = _options.Count() > 0;
  _optionsBlock->SetActive(hasRates);
  _noRatesNotice->SetActive(!hasRates);
  if (!hasRates) return;
  ShowOption(std::max(0, _options.FindIndex([&](auto& option) { return option.gachaParamId == gachaParamId; })));
}

void GachaRatesScreen::ShowOption(int index) {
  _optionIndex = index;
  ShowOptionTabs();
  ShowTableTabs();
  ShowRates();
}

void GachaRatesScreen::ShowOptionTabs() {
  for (int i = 0; i < OptionsPerPage; ++i) {
    int option = FirstOfPage() + i;
    LabelTab(*_optionTabs, i, option < _options.Count() ? _options[option].tabName : String());
  }
  _optionTabs->Select(_optionIndex % OptionsPerPage);
  _leftButton->gameObject().SetActive(FirstOfPage() > 0);
  _rightButton->gameObject().SetActive(FirstOfPage() + OptionsPerPage < _options.Count());
}

void GachaRatesScreen::ShowTableTabs() {
  const OptionRates& option = _options[_optionIndex];
  int tables = std::min(option.tables.Count(), TableTabs);
  _tabLabels = {};
  for (int i = 0; i < tables; ++i) _tabLabels[i] = option.tables[i].tabName;
  if (tables + 1 < TableTabs && option.bonusFrames.Count() > 0) _tabLabels[tables + 1] = BonusLabel;
  for (int i = 0; i < TableTabs; ++i) LabelTab(*_tableTabs, i, _tabLabels[i]);

  auto ofSameKind = std::ranges::find(_tabLabels, _tableKind, TableKindOf);
  bool keepsKind = _tableKind != TableKind::NONE && ofSameKind != _tabLabels.end();
  _tabIndex = keepsKind ? ofSameKind - _tabLabels.begin() : 0;
  _tableKind = TableKindOf(_tabLabels[_tabIndex]);
  _tableTabs->Select(_tabIndex);
}

void GachaRatesScreen::OnTableTabSelected(int index) {
  if (index == _tabIndex) return;
  PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  _tabIndex = index;
  _tableKind = TableKindOf(_tabLabels[index]);
  ShowRates();
}

void GachaRatesScreen::OnOptionTabSelected(int index) {
  if (FirstOfPage() + index == _optionIndex) return;
  PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  ShowOption(FirstOfPage() + index);
}

void GachaRatesScreen::TurnPage(int pages) {
  ShowOption(std::clamp(FirstOfPage() + pages * OptionsPerPage, 0, _options.Count() - 1));
  PlaySe(Se::SND_SYSTEM_CURSOR);
}

void GachaRatesScreen::ShowRates() {
  ShowMessage("");
  DestroyChildren(*_content);
  const OptionRates& option = _options[_optionIndex];
  if (_tabLabels[_tabIndex] == BonusLabel) {
    AddBonusRows(option.bonusFrames);
  } else if (_tabIndex < option.tables.Count()) {
    const RateTable& table = option.tables[_tabIndex];
    ShowMessage(table.messageText);
    AddSummaryRows(table);
    for (int i = 0; i < table.rarityDetailArray.Count(); ++i) AddRarityRows(*table.rarityDetailArray[i], i == 0);
  } else {
    Log::Warning(Format("指定されたインデックス：{0}がガチャ提供割合リストの上限を超えています！！！", _tabIndex));
  }
  _scrollRect->StopMovement();
  _scrollRect->content->transform.anchoredPosition.y = 0;
}

void GachaRatesScreen::ShowMessage(const String& message) const {
  _messageBlock->SetActive(!message.IsNullOrEmpty());
  _messageText->text = message;
}

void GachaRatesScreen::AddBonusRows(const List<BonusFrame>& frames) {
  for (int i = 0; i < frames.Count(); ++i) {
    if (i == 0) ShowMessage(frames[i].messageText);
    GachaRateLabel* label = _tableLabel.Create(_content.get());
    label->Set(Format("{0}枠目", frames[i].frameIndex), /*isFirstGroup=*/i == 0);
    for (auto& item : frames[i].items) {
      String name = ResourceCommon::GetItemName(static_cast<EnumItemType>(item->ItemType), item->ItemId);
      _rateRow.Create(&label->gameObject())->Set(Format("{0}×{1}", name, item->Amount), RateText(item->Chance));
    }
  }
}

void GachaRatesScreen::AddSummaryRows(const RateTable& table) {
  std::vector<RarityRates> totals;
  for (auto& rarity : table.rarityDetailArray) {
    auto total = std::ranges::find(totals, rarity->RarityId, &RarityRates::RarityId);
    if (total == totals.end()) total = totals.insert(total, {rarity->RarityId});
    (rarity->IsPickup ? total->PickupRate : total->NormalRate) = rarity->Chance;
  }
  auto unlessNone = [](std::uint32_t prob) { return prob ? RateText(prob) : ""; };
  GameObject* summary = _rarityLabel.Create(_content.get());
  for (auto [rarityId, pickup, normal] : totals)
    _summaryRow.Create(summary)->Set(StarsOf(rarityId), "合計：" + RateText(pickup + normal), unlessNone(pickup),
                                     unlessNone(normal));
}

void GachaRatesScreen::AddRarityRows(const CommonGachaRarityRates& rarity, bool isFirst) {
  GachaRateLabel* label = _tableLabel.Create(_content.get());
  label->Set(StarsOf(rarity.RarityId) + (rarity.IsPickup ? "ピックアップ" : "") + "ライダー", isFirst);
  auto& prizes = rarity.PrizeDetailsArray;
  auto isOwned = [](auto& prize) { return prize->IsOwned; };
  bool anyOwned = prizes.Any(isOwned), allOwned = prizes.All(isOwned);
  for (auto& prize : prizes)
    _rateRow.Create(&label->gameObject())
        ->Set(MasterRider::Instance().Get(prize->ItemId)->DisplayName, RateText(prize->Chance),
              {.isPickup = prize->IsPickup, .isOwned = prize->IsOwned, .isAnyOwned = anyOwned, .isAllOwned = allOwned});
}

}  // namespace velden
