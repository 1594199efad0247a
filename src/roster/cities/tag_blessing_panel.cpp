#include "roster/cities/tag_blessing_panel.h"

#include "api/party/party.h"
#include "basics/define.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "engine/ui/player_text.h"
#include "roster/party/pickers/tag_pick.h"
#include "state/modes/tower_stats.h"
#include "state/roster/owned.h"
#include "state/roster/roster_texts.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(BlessingStatRow, "BlessParamRow")
VELDEN_COMPONENT(TagBlessingPanel)

namespace {

std::array<std::uint32_t, 5> SharesOfBlessing(const String& cityBlessId) {
  return FiveStatsOf(*UnitStats::BlessingStats(cityBlessId, 0));
}

}  // namespace

void TagBlessingPanel::Set(const TagPlace& place) {
  IsDone = false;
  _tagInfo = place.Tag();
  _towerId = place.towerId;
  _tagProfileText->text = Format(
      "{0}：タッグ{1}", place.partyType == EnumPartyType::TOWER ? "守護竜戦パーティ" : PlainText(place.Party()->Name),
      place.order);
  ShowPresentValues();

  bool isWholeTag = UnitStats::IsWholeTag(_tagInfo);
  _tagProfile->gameObject().SetActive(isWholeTag);
  _nobodyNote->SetActive(!isWholeTag);
  if (isWholeTag) _tagProfile->Set(Owned::Rider(_tagInfo->Rider->RiderId), nullptr);
  _riderPicture->Set(isWholeTag ? _tagInfo->Rider->RiderId : NoId, isWholeTag ? _tagInfo->Tavrin->CategoryId : NoId);
  _riderPicture->ShowEventMarks(_tagInfo->Rider->RiderId, _tagInfo->Tavrin->TavrinId);
  StartTask(WaitForPictures());
}

Task TagBlessingPanel::WaitForPictures() {
  while (!_riderPicture->IsDone()) co_await NextFrame();
  IsDone = true;
}

std::array<std::uint32_t, 6> TagBlessingPanel::ValuesWith(const String& cityBlessId) const {
  if (!UnitStats::IsWholeTag(_tagInfo)) return {};
  auto tag = New<CommonPartyTag>(*_tagInfo);
  tag->CityBless = cityBlessId;
  auto param = _towerId.IsNullOrEmpty() ? UnitStats::TagStats(tag) : TowerStats::TagStats(_towerId, tag);
  std::array<std::uint32_t, 6> values{UnitStats::GetCombatPower(*param)};
  std::ranges::copy(FiveStatsOf(*param), values.begin() + 1);
  return values;
}

void TagBlessingPanel::ShowPresentValues() const {
  const String& blessing = _tagInfo->CityBless;
  auto values = ValuesWith(blessing);
  auto shares = SharesOfBlessing(blessing);
  for (int row = 0; row < _paramRows.Count(); ++row) {
    bool hasShare = row > 0 && IsId(blessing);
    _paramRows[row]->_nowText->text = UnitStats::IsWholeTag(_tagInfo) ? ToText(values[row]) : "-";
    _paramRows[row]->_nowShareText->text = hasShare ? "（" + RosterTexts::BonusText(shares[row - 1]) + "）" : "";
  }
  ShowAfterValues(false);
}

void TagBlessingPanel::Preview(const String& cityBlessId) const {
  if (!_tagInfo) return;
  ShowAfterValues(cityBlessId != _tagInfo->CityBless);
  auto values = ValuesWith(cityBlessId);
  for (int row = 0; row < _paramRows.Count(); ++row)
    _paramRows[row]->_afterText->text = UnitStats::IsWholeTag(_tagInfo) ? ToText(values[row]) : "-";
  Color plain = _paramRows[0]->_nowText->color;
  RosterTexts::ColorByChange(_paramRows[0]->_afterText, ValuesWith(_tagInfo->CityBless)[0], values[0], plain);

  auto before = SharesOfBlessing(_tagInfo->CityBless), after = SharesOfBlessing(cityBlessId);
  for (int stat = 0; stat < static_cast<int>(after.size()); ++stat) {
    TextElement& share = *_paramRows[stat + 1]->_afterShareText;
    share.text = Format("（{0}）", after[stat] ? RosterTexts::BonusText(after[stat]) : "0");
    RosterTexts::ColorByChange(&share, before[stat], after[stat], plain);
  }
}

void TagBlessingPanel::ShowAfterValues(bool isShown) const {
  for (auto& row : _paramRows) row->_after->alpha = isShown ? 1 : 0;
}

}  // namespace velden
