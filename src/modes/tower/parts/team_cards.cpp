#include "modes/tower/parts/team_cards.h"

#include "api/party/party.h"
#include "api/shared/stats.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "frame/popups/questions.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "master/tower/towers.h"
#include "roster/cards/button_actions.h"
#include "sound/se.h"
#include "state/modes/tower_stats.h"
#include "state/quest/event_effects.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(RaidTagCard)
VELDEN_COMPONENT(TeamTagCard)
VELDEN_COMPONENT(TeamBonus)

namespace {

String PowerText(std::int64_t power, std::int64_t bonus) {
  return bonus > 0 ? Format("{0}<color=raised> (+{1})</color>", power, bonus) : Format("{0}", power);
}

void Explain(const char* title, const char* text) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  Tell(title, text, {.okText = "閉じる", .yesSe = Se::SND_SYSTEM_CANCEL});
}

}  // namespace

void RaidTagCard::Set(const Ref<CommonPartyTag>& tag, const String& towerId) {
  bool isWhole = UnitStats::IsWholeTag(tag) && IsId(towerId);
  _infoBlock->SetActive(isWhole);
  _emptyBlock->SetActive(!isWhole);
  if (!isWhole) return;
  std::int64_t power = TowerStats::TagPower(towerId, tag);
  ShowTag(tag, towerId, power, power - std::int64_t{UnitStats::GetTagCombatPower(tag)});
}

void RaidTagCard::ShowTag(const Ref<CommonPartyTag>& tag, const String& towerId, std::int64_t power,
                          std::int64_t bonus) {
  const String &rider = tag->Rider->RiderId, &tavrin = tag->Tavrin->TavrinId;
  _tagThumbnail->Set(rider, tag->Tavrin->CategoryId);
  _tagThumbnail->ShowEventMarks(rider, tavrin);
  _tagProfile->SetWithTrustAndProficiency(tag);
  _typePanel->SetTowerBonus(towerId);
  _typePanel->Set(tag->Rider->CategoryId, tag->Tavrin->CategoryId);
  _combatPowerText->text = PowerText(power, bonus);

  auto effects = EventEffects::KindsForTagInTower(towerId, rider, tavrin);
  _eventMarks->gameObject().SetActive(effects.Count() > 0);
  _eventMarks->ShowEffects(effects);
  ReplaceAction(_buildupButton->onClick, OnClickedBuildupButton);
}

void TeamTagCard::Set(const TeamTag& entry) {
  bool isSub = !entry.isSpecial && entry.order > entry.countedTags;
  _specialBackground->SetActive(entry.isSpecial);
  _regularBackground->SetActive(!entry.isSpecial && !isSub);
  _subBackground->SetActive(isSub);
  _specialIndexText->text = Format("特別枠 {0}", entry.order);
  _regularIndexText->text = Format("通常枠 {0}", entry.order);
  OnClickedBuildupButton = entry.onBuildup;
  ShowTag(entry.tag, entry.towerId, entry.power, entry.bonus);
}

void TeamBonus::Created() {
  OnClick(_regularTagBonusInfoButton, [] {
    Explain("探索隊ボーナス",
            "探索隊ボーナスとは、探索隊の戦力に応じて\n守護竜戦パーティの能力値が強化されるボーナスです。\n\n"
            "探索隊に属するタッグの能力値から計算された値が\n守護竜戦パーティの各タッグに加算されます。");
  });
  OnClick(_typeBonusInfoButton, [] {
    Explain("タイプボーナス",
            "タイプボーナスとは、塔のイベントごとに\n設定される能力値ボーナスです。\n\n"
            "イベントに設定された値が、対象のタイプを持つ\nライダー、タヴリンにそれぞれ加算されます。");
  });
}

void TeamBonus::Set(const String& towerId, std::int32_t combatPower, std::int32_t paramBonus) const {
  _combatPowerText->text = Format("{0}", combatPower);
  _bonusParamText->text = paramBonus >= 1 ? Format("(+{0})", paramBonus) : "";
  auto bonus = TowerStats::RegularTagBonus(towerId);
  _towerTagBonusHpText->text = Format("+{0}", bonus->Vitality);
  _towerTagBonusAtkText->text = Format("+{0}", bonus->Attack);
  _towerTagBonusDefText->text = Format("+{0}", bonus->Defense);
  _towerTagBonusIntText->text = Format("+{0}", bonus->Intelligence);
  _towerTagBonusSpdText->text = Format("+{0}", bonus->Speed);

  auto tower = RowOf<MasterTower>(towerId);
  auto rates = tower ? RowOf<MasterTowerAbilityRate>(tower->MasterTowerAbilityRateId) : nullptr;
  if (!rates) return;
  _attributeIcon->SetAttribute(rates->AttributeId);
  _attributeBonusRateText->text = TowerBonusPanel::GainText(rates->AttributeRate);
  _roleIcon->SetRole(rates->RoleType);
  _roleBonusRateText->text = TowerBonusPanel::GainText(rates->RoleRate);
}

}  // namespace velden
