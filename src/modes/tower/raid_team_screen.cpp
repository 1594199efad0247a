#include "modes/tower/raid_team_screen.h"

#include "api/ranking/combat_power.h"
#include "api/ranking/combat_power_calls.h"
#include "api/shared/page_info.h"
#include "engine/objects/templates.h"
#include "frame/popups/loading_holds.h"
#include "net/call.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(RaidTeamScreen, "UICanvasTeamTopController")

void RaidTeamScreen::Open() {
  OnClick(_howToButton, [] { PlaySe(Se::SND_SYSTEM_CURSOR); });
  OnClick(_createTeamButton, [] { Log::Debug("チーム作成"); });
  _createTeamButton->interactable = !TEST_IS_MINE_TEAM;
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    _matchingGroup->SetActive(tab == 0);
    _mutualFollow->SetActive(tab == 1);
  }));
  _mutualFollow->SetActive(false);
  StartTask(Load());
}

Task RaidTeamScreen::Load() {
  using enum TeamAction;
  constexpr TeamAction Offers[] = {INVITE, JOIN, ACCEPT};  // in turn
  LoadingHold loading;
  auto ranking = co_await Send(MakeCall<OutputCombatPowerList>(InputCombatPowerList{TEST_PAGE_INDEX}));
  if (!ranking) co_return;
  _own = ranking->OwnEntry;
  AddRow(*_matchingGroup->FindDeep("content"), {.isLeader = true, .floor = TEST_NOW_STRATUM_NUM});
  for (std::uint32_t i = 0; i < TEST_MEMBER_NUM; ++i)
    AddRow(*_matchingGroup->FindDeep("content"), {.actions = {REMOVE}});
  for (std::uint32_t i = 0; i < TEST_MUTUAL_FOLLOW_NUM; ++i)
    AddRow(*_mutualFollow->FindDeep("content"),
           {.floor = TEST_NOW_STRATUM_NUM, .actions = {Offers[i % std::size(Offers)]}});
}

void RaidTeamScreen::AddRow(GameObject& parent, const TeamRow::Options& options) {
  auto rowOptions = options;
  rowOptions.opener = &gameObject();
  _rowTemplate.Create(&parent)->Set(_own, rowOptions);
}

}  // namespace velden
