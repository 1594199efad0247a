#include "roster/cards/resistance_panel.h"

#include "basics/define.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/battle/resistances.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "state/roster/roster.h"
#include "state/roster/roster_texts.h"

namespace velden {

VELDEN_COMPONENT(ResistancePanel)

void ResistancePanel::Set(const Ref<MasterTavrinRecord>& tavrinRecord) const {
  if (!tavrinRecord || !IsId(tavrinRecord->Id)) return SetNotSelected();
  auto rateOf = [](const String& resistanceId) -> std::uint32_t {
    auto resistance = RowOf<MasterBattleAttributeResistance>(resistanceId);
    return resistance ? resistance->Rate : 10000;
  };
  const MasterTavrinRecord& row = *tavrinRecord;
  SetRates({rateOf(row.ResistFire), rateOf(row.ResistWater), rateOf(row.ResistThunder), rateOf(row.ResistIce),
            rateOf(row.ResistDragon)});
}

void ResistancePanel::Set(const Ref<TavrinProficiencyInfo>& proficiencyInfo) const {
  auto rates = proficiencyInfo ? proficiencyInfo->ResistParam : nullptr;
  if (!rates || !rates->IsKnown) return SetNotSelected();
  SetRates({rates->ResistFire, rates->ResistWater, rates->ResistThunder, rates->ResistIce, rates->ResistDragon});
}

void ResistancePanel::SetRates(const std::array<std::uint32_t, ElementCount>& rates) const {
  if (_tavrinNotSelect) _tavrinNotSelect->SetActive(false);
  for (int element = 0; element < ElementCount; ++element) {
    _numTexts[element]->text = RosterTexts::ResistanceText(rates[element]);
    _numTexts[element]->color = RosterTexts::ResistanceColor(rates[element]);
    _icons[element]->isGray = false;
  }
}

void ResistancePanel::SetNotSelected() const {
  if (_tavrinNotSelect) _tavrinNotSelect->SetActive(true);
  for (int element = 0; element < ElementCount; ++element) {
    _numTexts[element]->text = "---";
    _numTexts[element]->color = Common::Define::UnchangedColor;
    _icons[element]->isGray = true;
  }
}

}  // namespace velden
