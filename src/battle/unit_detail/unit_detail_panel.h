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
  Part<TextElement> infoText{this, "infoText"}, turnText{this, "turnText"};
  Part<StatusIcon> statusIcon{this, "iconController"};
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
  Part<GameObject> RiderInfoParent{this, "RiderInfoParent"};
  Text RiderNameText{this, "RiderNameText"}, RiderRarityText{this, "RiderRarityText"};
  Text RiderLevelText{this, "RiderLevelText"}, RiderPotentialLevelText{this, "RiderPotentialLevelText"};
  Text MonsterNameText{this, "MonsterNameText"}, MonsterRarityText{this, "MonsterRarityText"};
  Text MonsterLevelText{this, "MonsterLevelText"}, PotentialText{this, "PotentialText"};  // the combat power
  Part<AnyThumbnail> tagThumbnail{this, "allThumbnailController"};
  Part<GameObject> PotentialIconObj{this, "PotentialIconObj"};  // shown while the unit has another form
  Part<GameObject> BlockStatus2{this, "BlockStatus2"}, BlockStatus2RaidBoss{this, "BlockStatus2RaidBoss"};
  Text HpText{this, "HpText"}, SpText{this, "SpText"}, HpTextRaidBoss{this, "HpTextRaidBoss"};
  Text AtkText{this, "AtkText"}, DefText{this, "DefText"}, IntText{this, "IntText"}, SpdText{this, "SpdText"};

  Part<TabBar> _tabs{this, "_tabs"};
  PartList<GameObject> blockDetailList{this, "blockDetailList", static_cast<int>(TAB::MAX)};
  Part<AilmentBlock> _anomaly{this, "_anomaly"}, _quasiAnomaly{this, "_subAnomaly"};
  Part<ResistanceTable> _resistances{this, "_resistances"};
  Part<Button> AccessoryTotalButton{this, "AccessoryTotalButton"};
  Part<GameObject> NonPassiveObj{this, "NonPassiveObj"}, PassiveScrollObj{this, "PassiveScrollObj"};
  Part<GameObject> PassiveListParent{this, "PassiveListParent"};
  Part<PassivePanel> passivePanel{this, "passiveSkillDetailController"};
  Part<GameObject> NonStatusObj{this, "NonStatusObj"}, StatusScrollObj{this, "StatusScrollObj"};
  Part<GameObject> statusListParent{this, "statusListParent"};
  Template<StatusRow> statusDetailObj{this, "statusDetailObj", "UI/Battle/Prefab/StatusRow"};
  TAB _shownTab = TAB::RESISTANCE;
  const BaseBattleUnit* _unit = nullptr;
};

}  // namespace velden
