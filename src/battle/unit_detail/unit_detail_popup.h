// One unit of a battle in depth: who it is, its parameters, and tabs for resistances, passive skills and statuses.
#pragma once
#include "battle/gauges/status_icon.h"
#include "battle/unit_detail/passive_rows.h"
#include "battle/unit_detail/resistance_table.h"
#include "frame/kit/tab_bar.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

// A row of the statuses. Formerly UiParts032Controller.
class StatusRow : public Component {
 public:
  void SetUp(const BattleIcons::StatusIconLook& statusIconData) const;

 private:
  Layout<TextElement> infoText{this, "infoText"}, turnText{this, "turnText"};
  Layout<StatusIcon> statusIcon{this, "statusIcon"};
};

// An ailment with its explanation, or the note that there is none. Its template is UI/Battle/Prefab/AilmentBlock.
class AilmentBlock : public Component {
 public:
  void ShowNone() const;
  void Show(const String& icon, const String& name, const String& detail, int turnsLeft) const;  // below 0: no limit

 private:
  Layout<GameObject> _none{this, "_none"}, _info{this, "_info"};
  Layout<AtlasImage> _icon{this, "_icon"};
  Layout<TextElement> _nameText{this, "_nameText"}, _detailText{this, "_detailText"}, _turnText{this, "_turnText"};
};

// Formerly Package059Controller.
class UnitDetailPopup : public Component {
 public:
  static constexpr auto PREFAB = "UI/Battle/Prefab/UnitDetailPopup";

  void Show(const BaseBattleUnit& unit);  // on the tab last shown; the unit lives as long as this is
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

  using Text = Layout<TextElement>;
  Layout<GameObject> RiderInfoParent{this, "RiderInfoParent"};
  Text RiderNameText{this, "RiderNameText"}, RiderRarityText{this, "RiderRarityText"};
  Text RiderLevelText{this, "RiderLevelText"}, RiderPotentialLevelText{this, "RiderPotentialLevelText"};
  Text MonsterNameText{this, "MonsterNameText"}, MonsterRarityText{this, "MonsterRarityText"};
  Text MonsterLevelText{this, "MonsterLevelText"}, PotentialText{this, "PotentialText"};  // the combat power
  Layout<AnyThumbnailController> tagThumbnail{this, "tagThumbnail"};
  Layout<GameObject> PotentialIconObj{this, "PotentialIconObj"};  // it has changed its form
  Layout<GameObject> BlockStatus2{this, "BlockStatus2"}, BlockStatus2RaidBoss{this, "BlockStatus2RaidBoss"};
  Text HpText{this, "HpText"}, SpText{this, "SpText"}, HpTextRaidBoss{this, "HpTextRaidBoss"};
  Text AtkText{this, "AtkText"}, DefText{this, "DefText"}, IntText{this, "IntText"}, SpdText{this, "SpdText"};

  Layout<TabBar> _tabs{this, "_tabs"};
  Layouts<GameObject> blockDetailList{this, "blockDetailList", static_cast<int>(TAB::MAX)};
  Layout<AilmentBlock> _anomaly{this, "_anomaly"}, _subAnomaly{this, "_subAnomaly"};
  Layout<ResistanceTable> _resistances{this, "_resistances"};
  Layout<Button> AccessoryTotalButton{this, "AccessoryTotalButton"};
  Layout<GameObject> NonPassiveObj{this, "NonPassiveObj"}, PassiveScrollObj{this, "PassiveScrollObj"};
  Layout<GameObject> PassiveListParent{this, "PassiveListParent"};
  Layout<PassivePanel> passivePanel{this, "passivePanel"};
  Layout<GameObject> NonStatusObj{this, "NonStatusObj"}, StatusScrollObj{this, "StatusScrollObj"};
  Layout<GameObject> statusListParent{this, "statusListParent"};
  Template<StatusRow> statusDetailObj{this, "statusDetailObj", "UI/Battle/Prefab/StatusRow"};
  TAB _shownTab = TAB::RESISTANCE;
  const BaseBattleUnit* _unit = nullptr;
};

}  // namespace velden
