#include "api/tower/tower_checks.h"

#include "api/shared/known_ids.h"
#include "api/tower/raid.h"
#include "api/tower/raid_groups.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_passives.h"
#include "master/battle/active_skills.h"
#include "master/cities/cities.h"
#include "master/raid/guardian_dragons.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"

namespace velden {
namespace {

bool IsKnown(const CommonRaidPartyTag& tag) {
  return !IsGone<MasterRider>(tag.Rider->RiderId) && !IsGone<MasterTavrin>(tag.Tavrin->TavrinId);
}

void ForgetGoneIn(CommonRaidPartyTag& tag) {
  ForgetGone<MasterBattleActiveSkillRider>(tag.Rider->SelectedActiveSkill);
  ForgetGone<MasterBattleActiveSkillTavrin>(tag.Tavrin->SelectedActiveSkill1);
  ForgetGone<MasterBattleActiveSkillTavrin>(tag.Tavrin->SelectedActiveSkill2);
  ForgetGone<MasterBattleActiveSkillTag>(tag.TagActiveSkill);
  if (tag.CityBless) ForgetGone<MasterCityBless>(tag.CityBless->CityBlessId);
  if (!tag.FreeSkillListArray.IsNull())
    for (auto& skill : tag.FreeSkillListArray)
      ForgetGone<MasterBattleActiveSkillRider, MasterBattleActiveSkillTavrin, MasterBattleActiveSkillTag>(
          skill->SkillId);
  if (!tag.AccessoryArray.IsNull())
    for (auto& accessory : tag.AccessoryArray) {
      ForgetGone<MasterAccessory>(accessory->AccessoryId);
      ForgetGone<MasterAccessoryPassiveSkill>(accessory->PassiveSkill);
    }
}

}  // namespace

void KeepKnown(const Ref<CommonRaidSupportParty>& party) {
  if (!party) return;
  auto known = List<Ref<CommonRaidPartyTag>>::Empty();
  if (!party->TagListArray.IsNull())
    for (auto& tag : party->TagListArray)
      if (IsKnown(*tag)) known.Add(tag);
  for (auto& tag : known) ForgetGoneIn(*tag);
  party->TagListArray = known.ToArray();
}

void KeepKnown(Array<Ref<CommonRaidSupportParty>>& parties) {
  auto known = List<Ref<CommonRaidSupportParty>>::Empty();
  for (auto& party : parties) {
    bool hadTags = !party->TagListArray.IsNullOrEmpty();
    KeepKnown(party);
    if (!hadTags || party->TagListArray.Count()) known.Add(party);
  }
  parties = known.ToArray();
}

void KeepKnown(Array<Ref<CommonRaidBossInfo>>& bosses) {
  bosses = WithoutGone<MasterRaidGuardianDragon>(bosses, &CommonRaidBossInfo::MasterRaidBossId);
}

}  // namespace velden
