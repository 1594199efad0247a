// One unit of a battle in depth: who it is, its parameters, and tabs for resistances, passive skills and statuses.
#pragma once
#include "battle/gauges/status_icon.h"
#include "battle/unit_detail/passive_rows.h"
#include "battle/unit_detail/resistance_table.h"
#include "frame/kit/tab_bar.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

// A row of the statuses.
class StatusRow : public Component {
 public:
  void SetUp(const BattleIcons::StatusIconLook& look) const;

 private:
  Part<TextElement> _infoText{this, "infoText"}, _turnText{this, "turnText"};
  Part<StatusIcon> _statusIcon{this, "iconController"};
};

// An ailment with its explanation, or the note that there is none. Its template is UI/Battle/Prefab/AilmentBlock.
class AilmentBlock : public Component {
 public:
  void ShowNone() const;
  void Show(const String& icon, const String& name, const String& detail, int turnsLeft) const;  // below 0: no limit

 private:
  Part<GameObject> _none{this, "_none"}, _info{this, "_info"};
  Part<AtlasImage> _icon{this, "_icon"};
  Part<TextElement> _nameText{this, "_nameText"}, _detailText{this, "_detailText"}, _turnText{this, "_turnText"};
};

class UnitDetailPanel : public Component {
 public:
  static constexpr auto PREFAB = "UI/Battle/Prefab/UnitDetailPopup";

  void Show(const BaseBattleUnit& unit);  // on the tab that was shown last; the unit must outlive the popup
  void Created() override;

 private:
  enum class TAB { RESISTANCE, PASSIVE, STATUS, MAX };
  void ShowTab(TAB type);
  void ShowNamesAndLevels() const;
  void ShowParameters() const;
  void ShowResistanceTab() const;
  void ShowAilments() const;
  void ShowPassiveTab() const;
  void ShowStatusTab() const;
  void OnAccessoryTotalButtonClicked() const;

  using Text = Part<TextElement>;
  Part<GameObject> _riderInfoParent{this, "RiderInfoParent"};
  Text _riderNameText{this, "RiderNameText"}, _riderRarityText{this, "RiderRarityText"};
  Text _riderLevelText{this, "RiderLevelText"}, _riderPotentialLevelText{this, "RiderPotentialLevelText"};
  Text _monsterNameText{this, "MonsterNameText"}, _monsterRarityText{this, "MonsterRarityText"};
  Text _monsterLevelText{this, "MonsterLevelText"}, _powerText{this, "PotentialText"};  // the combat power
  Part<AnyThumbnail> _tagThumbnail{this, "allThumbnailController"};
  Part<GameObject> _otherFormMark{this, "PotentialIconObj"};  // shown while the unit has another form
  Part<GameObject> _parametersBlock{this, "BlockStatus2"}, _raidBossParametersBlock{this, "BlockStatus2RaidBoss"};
  Text _hpText{this, "HpText"}, _spText{this, "SpText"}, _hpTextRaidBoss{this, "HpTextRaidBoss"};
  Text _atkText{this, "AtkText"}, _defText{this, "DefText"}, _intText{this, "IntText"}, _spdText{this, "SpdText"};

  Part<TabBar> _tabs{this, "_tabs"};
  PartList<GameObject> _pages{this, "blockDetailList", static_cast<int>(TAB::MAX)};
  Part<AilmentBlock> _anomaly{this, "_anomaly"}, _quasiAnomaly{this, "_subAnomaly"};
  Part<ResistanceTable> _resistances{this, "_resistances"};
  Part<Button> _accessoryTotalButton{this, "AccessoryTotalButton"};
  Part<GameObject> _noPassivesNote{this, "NonPassiveObj"}, _passiveScroll{this, "PassiveScrollObj"};
  Part<GameObject> _passiveListParent{this, "PassiveListParent"};
  Part<PassivePanel> _passivePanel{this, "passiveSkillDetailController"};
  Part<GameObject> _noStatusNote{this, "NonStatusObj"}, _statusScroll{this, "StatusScrollObj"};
  Part<GameObject> _statusListParent{this, "statusListParent"};
  Template<StatusRow> _statusRowTemplate{this, "statusDetailObj", "UI/Battle/Prefab/StatusRow"};
  TAB _shownTab = TAB::RESISTANCE;
  const BaseBattleUnit* _unit = nullptr;
};

}  // namespace velden
