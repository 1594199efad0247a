#include "roster/views/parts/tag_data_panel.h"

#include "api/party/party.h"
#include "api/tower/raid.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/roster_texts.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(TagDataPanel)

void TagDataPanel::Set(const Ref<CommonPartyTag>& tagInfo) {
  _riderData->SetActive(false);
  _tavrinData->SetActive(false);
  if (!tagInfo) return;
  if (auto rider = tagInfo->Rider; rider && IsId(rider->CategoryId)) {
    auto own = Owned::Rider(rider->RiderId);
    ShowRider({rider->RiderId, rider->RarityId, rider->Level, own ? Format("{0}", own->Trust) : ""});
  }
  if (auto tavrin = tagInfo->Tavrin; tavrin && IsId(tavrin->CategoryId)) {
    auto own = Owned::Proficiency(UnitStats::ProficiencySpeciesOf(tavrin->CategoryId));
    ShowTavrin(
        {tavrin->CategoryId, tavrin->RarityId, tavrin->Level, own ? Format("{0}", own->Level) : "", tavrin->NickName});
  }
}

void TagDataPanel::Set(const Ref<CommonRaidPartyTag>& tagInfo) {
  _riderData->SetActive(false);
  _tavrinData->SetActive(false);
  if (!tagInfo) return;
  if (auto rider = tagInfo->Rider; rider && IsId(rider->RiderId))
    if (auto row = MasterRider::Instance().Find(rider->RiderId))
      ShowRider({row->Id, row->MasterRiderRarityId, rider->Level, Format("{0}", rider->TrustLevel)});
  if (auto tavrin = tagInfo->Tavrin; tavrin && IsId(tavrin->TavrinId))
    if (auto row = MasterTavrin::Instance().Find(tavrin->TavrinId))
      ShowTavrin({row->MasterTavrinCategoryId, row->MasterTavrinRarityId, tavrin->Level,
                  Format("{0}", tavrin->ProficiencyLevel)});
}

void TagDataPanel::ShowRider(const Member& rider) {
  auto rarity = MasterRiderRarity::Instance().Get(rider.rarityId);
  auto look = LookOfRider(rider.id);
  _riderData->SetActive(true);
  _riderRarityText->text = rarity ? rarity->DisplayName : "";
  _riderLevelText->text = Format("Lv.{0}", rider.level);
  _riderTrustLevelText->text = rider.bond;
  _riderNameText->text = look ? RosterTexts::GetRiderName(look->DisplayName, look->Epithet) : "";
}

void TagDataPanel::ShowTavrin(const Member& tavrin) {
  auto rarity = MasterTavrinRarity::Instance().Get(tavrin.rarityId);
  auto category = MasterTavrinCategory::Instance().Find(tavrin.id);
  _tavrinData->SetActive(true);
  _tavrinRarityText->text = rarity ? rarity->DisplayName : "";
  _tavrinLevelText->text = Format("Lv.{0}", tavrin.level);
  _tavrinProficiencyLevelText->text = tavrin.bond;
  _tavrinNameText->text =
      category ? RosterTexts::GetTavrinName(category->DisplayName, category->Epithet, tavrin.nickName) : "";
}

}  // namespace velden
