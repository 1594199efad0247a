#include "quest/result/result_backdrop.h"

#include "api/party/party.h"
#include "basics/id.h"
#include "basics/kept_objects.h"
#include "engine/objects/templates.h"
#include "master/battle/player_parties.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "state/quest/quest_manager.h"
#include "state/roster/party_records.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(ResultBackdrop)

void ResultBackdrop::Created() {
  if (KeptObjects::Instance()->gameObject().Find("ScreenShotCamera"))
    gameObject().SetActive(false);
  else
    ShowLeader();
}

void ResultBackdrop::ShowLeader() {
  if (!VeldenManager::state->roster->partyList.Count()) {  // the prologue's first story: Aoi and Homura
    _riderSprite.Load(_leaderRiderImage, ResourceCommon::GetRiderFull2DPath("001_001", 0));
    _tavrinSprite.Load(_leaderTavrinImage, ResourceCommon::GetTavrinFull2DPath("0001", 0));
    return;
  }
  Ptr<QuestManager> quest = QuestManager::Current();
  auto lent = quest ? MasterBattlePlayerParty::LentFor(quest->QuestCategory, quest->QuestId) : nullptr;
  auto party = lent ? PartyRecords::CreateLentPartyInfo(*lent) : VeldenManager::SelectedParty();
  auto* leader = party->TagListArray.Find(
      [](auto& tag) { return tag && tag->Rider && tag->Tavrin && IsId(tag->Tavrin->TavrinId); });
  if (!leader) return;
  if (auto rider = LookOfRider((*leader)->Rider->RiderId))
    _riderSprite.Load(_leaderRiderImage,
                      ResourceCommon::GetRiderFull2DPath(rider->ResourceId, rider->MasterRiderColorId));
  auto tavrin = MasterTavrin::Instance().Find((*leader)->Tavrin->TavrinId);
  if (auto species = tavrin ? MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId) : nullptr)
    _tavrinSprite.Load(_leaderTavrinImage,
                       ResourceCommon::GetTavrinFull2DPath(species->ResourceId, species->MasterTavrinColorId));
}

}  // namespace velden
