#include "roster/views/parts/small_parts.h"

#include "api/tower/raid_calls.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/slider.h"
#include "engine/ui/text_element.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_state.h"

namespace velden {

VELDEN_COMPONENT(RaidBossGauge)
VELDEN_COMPONENT(NameRateRow)
VELDEN_COMPONENT(PersonToBlock, "BlockButton")

void RaidBossGauge::Init() {
  const OutputRaidBattleEnd& battle = *TowerCommon::state->LastRaidBattleEnd;
  _hpText->text = Format("{0}/{1}", battle.CurrentHp, battle.MaxHp);
  _hpSliderFront->maxValue = _hpSliderBefore->maxValue = static_cast<float>(battle.MaxHp);
  _hpSliderBefore->SetValue(static_cast<float>(battle.CurrentHp) + static_cast<float>(battle.Damage));
  _hpSliderFront->SetValue(static_cast<float>(battle.CurrentHp));
}

void NameRateRow::Set(const String& name, const String& rate) {
  _nameText->text = name;
  _chanceText->text = rate;
}

void PersonToBlock::Set(const String& id, std::uint32_t relation, Action<std::uint32_t> onFinished) {
  friendId = id;
  Relation = relation;
  OnFinished = std::move(onFinished);
}

}  // namespace velden
