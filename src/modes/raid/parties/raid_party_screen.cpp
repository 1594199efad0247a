#include "modes/raid/parties/raid_party_screen.h"

#include "api/party/party.h"
#include "api/tower/raid.h"
#include "engine/objects/templates.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/help_pages.h"
#include "modes/raid/parties/support_detail.h"
#include "modes/raid/parties/support_list.h"
#include "sound/se.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_stats.h"

namespace velden {

VELDEN_COMPONENT(RaidPartyScreen, "UICanvasRaidPartyController")

void RaidPartyScreen::Initialize() {
  OnClick(_raidPartyEditButton, &RaidPartyScreen::EditParty);
  OnClick(_supportPartyChangeButton, &RaidPartyScreen::ChangeSupportParty);
  OnClick(_howToButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    HelpPages::Show(EnumTutorialFirstViewScene::RAID_PARTY);
  });
}

void RaidPartyScreen::ShowParties() {
  String tower = TowerCommon::CurrentTowerId();
  auto own = RaidParties::GetRaidParty();
  _raidPartyEditButton->interactable = bool(own);
  if (!own) own = New<CommonPartyInfo>(CommonPartyInfo{.TagListArray = Array<Ref<CommonPartyTag>>::Empty()});
  auto support = RaidParties::GetRaidSupportParty();
  std::uint32_t power = TowerStats::PartyPower(tower, own->TagListArray);
  if (support) power += TowerStats::SupportPartyPower(tower, support->TagListArray);
  _teamBonus->Set(tower, static_cast<std::int32_t>(power), /*paramBonus=*/0);

  _myParty->Set(own);
  _myParty->SetDetailsAction({});
  _myParty->SetDeleteAction({});
  _supportParty->Set(support, /*showsSpecialEffects=*/true);
  _supportParty->SetDetailsAction(support ? Guard(this, [this] { StartTask(OpenSupportParty()); }) : Action<>());
  _supportParty->SetDeleteAction({});
  _supportPartyChangeButton->interactable = TowerCommon::state->SupportPartyList.Count() > 0;
  HelpPages::ShowOnce(EnumTutorialFirstViewScene::RAID_PARTY);
}

// The way back leads to the present scene, which opens this screen again.
void RaidPartyScreen::EditParty() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  auto reopening = New<SceneOpening>(SceneOpening{.page = ScenePage::RAID_PARTY});
  LoadScene(this, SceneName::TowerParty, {.isInHistory = true, .onReturn = reopening});
}

Task RaidPartyScreen::ChangeSupportParty() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<SupportPartySelectScreen> parties(SupportPartySelectScreen::PREFAB, {.opener = &gameObject()});
  parties->Open();
  co_await parties.Closed();
  ShowParties();
}

Task RaidPartyScreen::OpenSupportParty() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<SupportPartyDetailScreen> detail(SupportPartyDetailScreen::PREFAB, {.opener = &gameObject()});
  detail->Set(RaidParties::GetRaidSupportParty());
  co_await detail.Closed();
}

}  // namespace velden
