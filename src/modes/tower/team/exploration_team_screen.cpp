#include "modes/tower/team/exploration_team_screen.h"

#include "api/party/party.h"
#include "api/tower/tower.h"
#include "engine/objects/world.h"
#include "engine/ui/theme.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/help_pages.h"
#include "roster/build_up/parts/buildup_menu_modal.h"
#include "sound/se.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_stats.h"
#include "state/roster/unit_stats.h"

namespace velden {
namespace {

constexpr auto Explanation = EnumTutorialFirstViewScene::TOWER_PARTY;

}  // namespace

class ExplorationTeamListCell : public ListCellOf<TeamTag> {
  void ShowItem(const TeamTag& data) override { Get<TeamTagCard>()->Set(data); }
};
VELDEN_COMPONENT(ExplorationTeamListCell)
VELDEN_COMPONENT(ExplorationTeamList, "TowerTagVerticalViewController")
VELDEN_COMPONENT(ExplorationTeamScreen, "UICanvasTowerTagController")

void ExplorationTeamList::PrepareCell(GameObject& cell) { cell.GetOrAdd<ExplorationTeamListCell>(); }

void ExplorationTeamScreen::Initialize() { OnClick(_howToButton, &ExplorationTeamScreen::OnClickedHowToButton); }

void ExplorationTeamScreen::Open(const String& raisedRiderId) {
  ShowTeam();
  int index = _tags.FindIndex([&](auto& tag) { return tag.tag->Rider->RiderId == raisedRiderId; });
  if (index >= 0) _tagList->ShowFromIndex(index);
  ShowFloor();
  HelpPages::ShowOnce(Explanation);
}

void ExplorationTeamScreen::ShowTeam() {
  ListTeam();
  _tagList->Set(_tags);
}

// A tag whose rider or tavrin has left the roster counts, but can't be shown. Negative bonuses add nothing.
void ExplorationTeamScreen::ListTeam() {
  const TowerState& tower = *TowerCommon::state;
  _tags.Clear();
  std::int32_t power = 0, bonus = 0;
  auto add = [&](const CommonTowerRegularTag& entry, std::uint32_t order, bool isSpecial) {
    auto tag = RaidParties::CreatePartyTagInfo(entry);
    bool isThere = UnitStats::IsWholeTag(tag), counts = isSpecial || order <= tower.MaxTagNum;
    std::int32_t own = isThere ? static_cast<std::int32_t>(UnitStats::GetTagCombatPower(tag, /*excludesBlessing=*/false,
                                                                                        /*excludesAccessories=*/true))
                               : entry.CombatPower;
    std::int32_t gain = entry.CombatPower - own;
    if (counts) {
      power += entry.CombatPower;
      bonus += std::max(gain, 0);
    }
    if (!isThere) return;
    _tags.Add({.tag = tag,
               .towerId = TowerCommon::CurrentTowerId(),
               .order = order,
               .countedTags = tower.MaxTagNum,
               .power = entry.CombatPower,
               .bonus = gain,
               .isSpecial = isSpecial,
               .onBuildup = Guard(this, [this, tag] { StartTask(OnClickedBuildupButton(tag)); })});
  };
  std::uint32_t order = 0;
  for (auto& tag : tower.SpecialRegularTagList) add(*tag, ++order, /*isSpecial=*/true);
  order = 0;
  for (auto& tag : tower.RegularTagList) add(*tag, ++order, /*isSpecial=*/false);
  _teamBonus->Set(TowerCommon::CurrentTowerId(), power, bonus);
  _tagNumText->text = Format("{0}/{1}", std::min(order, tower.MaxTagNum), tower.MaxTagNum);
  int specialCount = tower.SpecialRegularTagList.Count();
  _specialTagNumText->text = specialCount ? Format("特別枠 {0}　＋　", specialCount) : "";
}

void ExplorationTeamScreen::ShowFloor() const {
  const TowerState& tower = *TowerCommon::state;
  bool isWeak = TowerStats::ExplorationPower() < static_cast<std::int64_t>(tower.RecomCombatPower);
  _recommendedPowerText->text = Format("{0}", tower.RecomCombatPower);
  _recommendedPowerText->color = isWeak ? theme::Crimson : theme::Navy;
  _floorNumText->text = Format("{0}", tower.Floor);
  _lowPowerNote->SetActive(isWeak);
  _highPowerNote->SetActive(!isWeak);
  _progressPerStepText->text = TowerFloors::ProgressPerStepText();
}

Task ExplorationTeamScreen::OnClickedBuildupButton(Ref<CommonPartyTag> tag) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<BuildupMenuModal> menu(BuildupMenuModal::PREFAB);
  EditorPlace place{.riderId = tag->Rider->RiderId, .tavrinId = tag->Tavrin->TavrinId};
  menu->Open(place, {.page = ScenePage::TOWER_TEAM, .party = place});
  co_await menu.Closed();
}

void ExplorationTeamScreen::OnClickedHowToButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  HelpPages::Show(Explanation);
}

}  // namespace velden
