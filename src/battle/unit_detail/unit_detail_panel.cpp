#include "battle/unit_detail/unit_detail_panel.h"

#include "basics/children.h"
#include "basics/define.h"
#include "basics/utility.h"
#include "battle/hud/accessory_skill_modal.h"
#include "combat/core/battle_common.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_unit.h"
#include "engine/ui/player_text.h"
#include "frame/resources/message.h"
#include "frame/screens/ui_utility.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"

namespace velden {

VELDEN_COMPONENT(StatusRow)
VELDEN_COMPONENT(AilmentBlock)
VELDEN_COMPONENT(UnitDetailPanel, "UnitDetailPopup")

namespace {

String NumberOr(CommonText placeholder, std::uint32_t number) {
  return number ? ToText(number) : Message::Get(MessageSheet::COMMON, placeholder);
}

void ShowPercent(TextElement& text, int percent) {
  using Define = Common::Define;
  text.text = Format("{0}%", percent);
  text.color = percent > 0 ? Define::BetterColor : percent < 0 ? Define::WorseColor : Define::UnchangedColor;
}

// Until the blast, or until the ailment ends. Below 0: chance decides.
int TurnsLeftOf(const BattleUnitAnomalyState& state) {
  if (state.CurrentAnomaly() == EnumBattleAnomaly::BLAST) return state.TurnsToBlast;
  if (state.IsDisabling() && !state.HoldsNextAction()) return 0;
  return state.TurnsLeftToShow();
}

// Scrolls to the top for the next unit's rows.
void ClearList(GameObject& content) {
  DestroyChildren(content);
  content.transform.anchoredPosition = {};
}

}  // namespace

void StatusRow::SetUp(const BattleIcons::StatusIconLook& look) const {
  _infoText->text = UiUtility::FitEffectText(look.Explanation, _infoText, EffectTextMark::CAN_NOT_REMOVE);
  _turnText->gameObject().SetActive(look.TurnsLeft >= 0);
  _turnText->text = look.TurnsLeft == 0 ? String("この行動まで")
                                        : Message::Get(MessageSheet::INFO_BUFF_EFC, BuffText::TURN_NUM, look.TurnsLeft);
  _statusIcon->ShowStatus(look, /*blinksBeforeEnd=*/false);
}

void AilmentBlock::ShowNone() const {
  _none->SetActive(true);
  _info->SetActive(false);
}

void AilmentBlock::Show(const String& icon, const String& name, const String& detail, int turnsLeft) const {
  _none->SetActive(false);
  _info->SetActive(true);
  _icon->SetSpriteName(icon);
  _nameText->text = name;
  _detailText->text = detail;
  _turnText->gameObject().SetActive(turnsLeft > BattleUnitAnomalyState::NoTurnsToShow);
  _turnText->text = turnsLeft > 0 ? Message::Get(MessageSheet::COMMON, CommonText::REMAINING_TURN, turnsLeft)
                                  : String("次の行動で治る");
}

void UnitDetailPanel::Created() {
  OnClick(_accessoryTotalButton, [this] { OnAccessoryTotalButtonClicked(); });
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    if (!_unit || tab == static_cast<int>(_shownTab)) return;
    ShowTab(static_cast<TAB>(tab));
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  }));
}

void UnitDetailPanel::Show(const BaseBattleUnit& unit) {
  _unit = &unit;
  ShowTab(_shownTab);
  ShowNamesAndLevels();
  ShowParameters();
}

void UnitDetailPanel::ShowTab(TAB type) {
  _shownTab = type;
  _tabs->Select(static_cast<int>(type));
  for (int i = 0; i < _pages.Count(); ++i) _pages[i]->SetActive(i == static_cast<int>(type));
  if (type == TAB::RESISTANCE) ShowResistanceTab();
  if (type == TAB::PASSIVE) ShowPassiveTab();
  if (type == TAB::STATUS) ShowStatusTab();
}

void UnitDetailPanel::ShowNamesAndLevels() const {
  const BaseBattleUnit& unit = *_unit;
  bool hasRider = !unit.IsMonsterOnly(), hasTavrin = !unit.TavrinResourceId.IsNullOrEmpty();
  _tagThumbnail->ShowTag(unit.RiderPerson, unit.TavrinSpecies);
  _riderInfoParent->SetActive(hasRider);
  _riderNameText->text = hasRider ? unit.RiderName : "";
  _riderRarityText->text = NumberOr(CommonText::HATENA_2, hasRider ? unit.RiderRarity : 0);
  _riderLevelText->text = "Lv." + NumberOr(CommonText::HATENA_3, hasRider ? unit.RiderLevel : 0);
  _riderPotentialLevelText->text = NumberOr(CommonText::HATENA_3, hasTavrin ? unit.RiderPotentialLevel : 0);
  _monsterNameText->text = hasTavrin ? PlainText(unit.TavrinName) : "";
  _monsterRarityText->text = NumberOr(CommonText::HATENA_2, hasTavrin ? unit.TavrinRarity : 0);
  _monsterLevelText->text = "Lv." + NumberOr(CommonText::HATENA_3, hasTavrin ? unit.TavrinLevel : 0);
}

// An enemy's numbers are hidden, except for a raid boss's HP.
void UnitDetailPanel::ShowParameters() const {
  const BaseBattleUnit& unit = *_unit;
  String unknown = Message::Get(MessageSheet::COMMON, CommonText::HATENA_3);
  auto shown = [&](auto number) { return unit.IsEnemy() ? unknown : ToText(number); };
  bool isRaidBoss = unit.IsEnemy() && BattleCommon::QuestManager && BattleCommon::QuestManager->IsRaidBattle();
  String hp = Format("{0}/{1}", unit.Hp, unit.MaxHp());

  _powerText->text = shown(unit.CombatPower);
  _otherFormMark->SetActive(unit.HasChangedForm());
  _parametersBlock->SetActive(!isRaidBoss);
  _raidBossParametersBlock->SetActive(isRaidBoss);
  if (isRaidBoss) _hpTextRaidBoss->text = hp;
  _hpText->text = unit.IsEnemy() ? Format("{0}%", unit.HpPercent()) : hp;
  _spText->text =
      Message::Get(MessageSheet::COMMON, CommonText::SEPARATE_PARAM2, shown(unit.HeldSp()), shown(unit.MaxSp()));
  _atkText->text = shown(unit.Attack());
  _defText->text = shown(unit.Defense());
  _intText->text = shown(unit.Intelligence());
  _spdText->text = shown(unit.Speed());
}

void UnitDetailPanel::ShowResistanceTab() const {
  ShowAilments();
  for (int i = 0; i < ResistanceTable::AttributeCount; ++i) {
    EnumAttribute attribute = ResistanceTable::AttributeAt(i);
    ShowPercent(_resistances->OfAttribute(i), _unit->ResistancePercentTo(attribute));
  }
  for (int i = 0; i < ResistanceTable::AnomalyCount; ++i)
    ShowPercent(_resistances->OfAnomaly(i), _unit->AnomalyState.GuardPercent(AllAnomalies.at(i)));
}

void UnitDetailPanel::ShowAilments() const {
  const BattleUnitAnomalyState& state = _unit->AnomalyState;
  if (state.HasAnomaly()) {
    String icon = BattleIcons::GetCommonAtlasSpriteName(BattleIcons::COMMON_SPRITE_TYPE::ANOMALY,
                                                        static_cast<int>(state.GetCurrentAnomalyType()));
    _anomaly->Show(icon, DisplayText(state.CurrentAnomaly()), state.AnomalyEffect.Description, TurnsLeftOf(state));
  } else {
    _anomaly->ShowNone();
  }
  if (auto icon = BattleIcons::QuasiAnomalyIconOf(*_unit))
    _quasiAnomaly->Show(icon->SpriteName, icon->DisplayName,
                        _unit->LosesAction() ? icon->Explanation : String("次は立ち直って行動できる"),
                        BattleUnitAnomalyState::NoTurnsToShow);
  else
    _quasiAnomaly->ShowNone();
}

void UnitDetailPanel::ShowPassiveTab() const {
  bool hasTotals = Utility::IsAppVersion(VersionComparison::AT_LEAST, "1.01.00");
  _accessoryTotalButton->gameObject().SetActive(hasTotals && _unit->IsPlayerOrFriend());

  ClearList(*_passiveListParent);
  bool isEmpty = _unit->EventBonus.EffectList.empty() && _unit->PassiveSkillList.empty();
  _noPassivesNote->SetActive(isEmpty);
  _passiveScroll->SetActive(!isEmpty);
  auto addRow = [this] {
    return Templates::Create<PassiveRow>(_unit->IsEnemy() ? PassiveRow::EnemyPrefab : PassiveRow::PlayerPrefab,
                                         _passiveListParent.get());
  };
  for (auto& effect : _unit->EventBonus.EffectList) addRow()->SetUp(effect);
  for (auto& skill : _unit->PassiveSkillList) addRow()->SetUp(*skill, _passivePanel, *_unit);
}

void UnitDetailPanel::ShowStatusTab() const {
  ClearList(*_statusListParent);
  auto statuses = BattleIcons::StatusIconsOf(*_unit);
  _noStatusNote->SetActive(statuses.empty());
  _statusScroll->SetActive(!statuses.empty());
  for (auto& status : statuses) _statusRowTemplate.Create(_statusListParent.get())->SetUp(status);
}

void UnitDetailPanel::OnAccessoryTotalButtonClicked() const {
  using Totals = BattleAccessorySkillModal;
  if (!_unit || !_unit->RiderRecord) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (_unit->LentTag)
    Templates::Create<Totals>(Totals::PREFAB)->Open(_unit->LentTag, /*showsStats=*/false);
  else if (_unit->PartyTag)
    Templates::Create<Totals>(Totals::PREFAB)->Open(_unit->PartyTag, /*showsStats=*/false, /*onlyOpenSlots=*/true);
}

}  // namespace velden
