#include "api/tower/raid.h"
#include "api/tower/tower_checks.h"
#include "basics/id.h"
#include "combat/skills/sp_bonuses.h"
#include "master/accessories/accessories.h"
#include "master/cities/cities.h"
#include "master/enums/skills.h"
#include "master/riders/riders.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/roster.h"
#include "sandbox/rule.h"
#include "state/modes/tower_stats.h"
#include "state/roster/skill_lists.h"

namespace velden::sandbox {
namespace {

template <class Rows>
const auto& Pick(const Rows& rows, Player& dice) {
  return *rows[static_cast<int>(dice.Draw(static_cast<std::uint32_t>(rows.Count())))];
}

String SkillAt(const List<String>& learned, int index) { return index < learned.Count() ? learned[index] : NoId; }

// Fills three of four open slots with accessories that fit.
void Equip(CommonRaidPartyTag& tag, Player& dice) {
  auto slots = MasterAccessorySlotFrame::Instance().Records();
  for (auto& slot : slots) {
    auto category = MasterAccessoryFrame::Instance().Get(slot.Frame)->Category;
    auto kinds = MasterAccessory::Instance().AllWhere([&](auto& row) { return !category || row.Category == category; });
    const MasterAccessoryRecord& kind = Pick(kinds, dice);
    bool isWorn = slot.Level <= tag.Rider->Level && dice.Draw(4);
    String skill = IsId(kind.DefaultPassiveSkill) ? kind.DefaultPassiveSkill : DrawAccessorySkill(dice, kind.Id);
    Append(tag.AccessoryArray, isWorn ? CommonRaidPartyAccessory{kind.Id, 1 + dice.Draw(5), skill, slot.SlotNo}
                                      : CommonRaidPartyAccessory{NoId, 0, NoId, slot.SlotNo});
  }
}

CommonRaidPartyTag MakeTag(std::uint32_t order, const MasterRiderRecord& rider, std::uint32_t level, Player& dice) {
  auto person = MasterRiderCategory::Instance().Get(rider.MasterRiderCategoryId);
  std::uint32_t riderLevel =
      std::min(level, MasterRiderRarity::Instance().Get(rider.MasterRiderRarityId)->InitMaxLevel);
  auto riderSkills = SkillLists::GetLearnedRiderActiveSkillList(rider.Id, riderLevel);
  auto tavrinSkills = SkillLists::GetLearnedTavrinActiveSkillList(person->MasterTavrinId, riderLevel);
  auto tagSkills = SkillLists::GetLearnedTagActiveSkillList(person->MasterTavrinId, riderLevel);
  CommonRaidPartyTag tag{.Order = order,
                         .Rider = New<CommonRaidPartyRider>(rider.Id, riderLevel, 1 + dice.Draw(6),
                                                            SkillAt(riderSkills, 0), 1 + dice.Draw(5)),
                         .Tavrin = New<CommonRaidPartyTavrin>(person->MasterTavrinId, riderLevel, 1 + dice.Draw(10),
                                                              SkillAt(tavrinSkills, 0), SkillAt(tavrinSkills, 1)),
                         .TagActiveSkill = SkillAt(tagSkills, 0),
                         .CityBless = New<CommonRaidPartyCityBless>(
                             IsId(person->MasterCityId) ? person->MasterCityId : NoId, 1 + dice.Draw(5))};
  std::uint32_t freeSlots = SpBonuses::FreeSkillSlotCount(tag.Rider->PotentialLevel);
  for (std::uint32_t slot = 1; slot <= freeSlots; ++slot)
    Append(tag.FreeSkillListArray,
           {slot, Number(EnumBattleActiveSkillType::RIDER), SkillAt(riderSkills, static_cast<int>(slot))});
  Equip(tag, dice);
  return tag;
}

}  // namespace

Ref<CommonRaidSupportParty> SupportPartyOf(PlayerNo who) {
  constexpr std::uint32_t SmallPartyEvery = 6;
  auto party = New<CommonRaidSupportParty>(CommonRaidSupportParty{
      .TagListArray = Array<Ref<CommonRaidPartyTag>>::Empty(), .PartyName = NameOf(who), .UserId = UserIdOf(who)});
  auto riders = MasterRider::Instance().AllWhere([](auto& rider) { return !rider.EnemyFlag; });
  Player dice{.seed = who};  // only for its Draw
  std::uint32_t first = dice.Draw(static_cast<std::uint32_t>(riders.Count())), level = 10 + PowerOf(who) / 1'000;
  for (std::uint32_t order = 1; order <= (who % SmallPartyEvery ? 3u : 2u); ++order)
    Append(party->TagListArray,
           MakeTag(order, *riders[static_cast<int>((first + order * 3) % riders.Count())], level, dice));
  if (who == odd::WithUnknownRider) {
    party->TagListArray[0]->Rider->RiderId = NotYetKnown;
    party->TagListArray[1]->AccessoryArray[0]->AccessoryId = NotYetKnown;
  }
  return party;
}

std::uint32_t SupportPowerOf(const String& tower, PlayerNo who) {
  auto party = SupportPartyOf(who);
  KeepKnown(party);
  return TowerStats::SupportPartyPower(tower, party->TagListArray);
}

}  // namespace velden::sandbox
