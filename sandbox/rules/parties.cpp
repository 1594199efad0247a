// Parties, and what they may be given.
#include <set>

#include "api/box/tavrin_calls.h"
#include "api/party/party_calls.h"
#include "api/party/party_skills.h"
#include "api/tutorial/tutorial_steps.h"
#include "basics/define.h"
#include "basics/id.h"
#include "combat/skills/sp_bonuses.h"
#include "master/enums/skills.h"
#include "master/party_skills/party_skills.h"
#include "master/riders/riders.h"
#include "sandbox/player/progress.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/rules/user.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"
#include "state/roster/roster.h"
#include "state/roster/skill_lists.h"

namespace velden::sandbox {
namespace {

// The id, or "なし" if nothing is chosen. Refuses one that isn't allowed.
String AllowedChoice(const String& id, bool isAllowed, const char* refusal) {
  if (!IsId(id)) return NoId;
  Require(isAllowed, refusal);
  return id;
}

String AllowedCity(const Player& player, const String& id) {
  auto city = FindById(CityBlessViews(player), &CommonBoxCityBless::MasterCityId, id);
  return AllowedChoice(id, city && city->IsActive, "その加護はまだ受けられません。");
}

String AllowedPartySkill(const Player& player, const String& id) {
  return AllowedChoice(id, static_cast<bool>(FindById(player.partySkills, &LearnedPartySkill::id, id)),
                       "そのパーティ特性はまだ覚えていません。");
}

bool CanUse(const Tag& tag, EnumBattleActiveSkillType type, const String& id) {
  Ref<RiderInfo> rider = Owned::Rider(tag.rider);
  Ref<TavrinInfo> tavrin = rider ? Owned::Tavrin(rider->MasterRiderCategoryId, tag.tavrin) : nullptr;
  using enum EnumBattleActiveSkillType;
  return !IsId(id) || (type == RIDER && rider && rider->LearnedActiveSkillsList.Contains(id)) ||
         (type == TAVRIN && tavrin && tavrin->LearnedActiveSkillsList.Contains(id)) ||
         (type == TAG && tavrin && tavrin->LearnedTagSkillsList.Contains(id));
}

bool CanUseItsSkills(const Tag& tag) {
  using enum EnumBattleActiveSkillType;
  return CanUse(tag, RIDER, tag.riderSkill) && CanUse(tag, TAVRIN, tag.tavrinSkill1) &&
         CanUse(tag, TAVRIN, tag.tavrinSkill2) && CanUse(tag, TAG, tag.tagSkill) && tag.freeSkills.All([&](auto& free) {
           return CanUse(tag, static_cast<EnumBattleActiveSkillType>(free->SkillType), free->SkillId);
         });
}

std::uint32_t FreeSkillSlotsOf(const Tag& tag) {
  Ref<RiderInfo> rider = Owned::Rider(tag.rider);
  return rider ? SpBonuses::FreeSkillSlotCount(rider->PotentialLevel) : 0;
}

void SetSkills(Tag& tag, const InputPartySetActiveSkills& skills) {
  using enum EnumBattleActiveSkillType;
  std::set<std::pair<EnumBattleActiveSkillType, std::string>> taken;
  auto take = [&](EnumBattleActiveSkillType type, const String& id) {
    Require(!IsId(id) || taken.emplace(type, id.str()).second, "同じ技は重ねてセットできません。");
    return AllowedChoice(id, CanUse(tag, type, id), "その技はまだ覚えていません。");
  };
  tag.riderSkill = take(RIDER, skills.RiderActiveSkillId);
  tag.tavrinSkill1 = take(TAVRIN, skills.TavrinActiveSkill1Id);
  tag.tavrinSkill2 = take(TAVRIN, skills.TavrinActiveSkill2Id);
  tag.tagSkill = take(TAG, skills.TagActiveSkillId);
  tag.freeSkills = Records<CommonPartyFreeSkill>::Empty();
  if (!skills.FreeSkillListArray.IsNull())
    for (auto& free : skills.FreeSkillListArray) {
      Require(free->SlotNo >= 1 && free->SlotNo <= FreeSkillSlotsOf(tag), "その自由技枠はまだ解放されていません。");
      Append(tag.freeSkills, {free->SlotNo, free->SkillType,
                              take(static_cast<EnumBattleActiveSkillType>(free->SkillType), free->SkillId)});
    }
}

// A tag that comes back gets its old skills again. New members start with the first skills they learned, and a rider
// who stays keeps his own.
void SetMembers(const Player& player, const Party& party, Tag& tag, const String& riderId, const String& tavrinId) {
  if (!IsId(riderId)) return ReplaceTag(party, tag, {});
  Tag next;
  Ref<TavrinInfo> tavrin = Owned::Tavrin(PersonOf(RiderOf(player, riderId)), tavrinId);
  next.rider = riderId;
  next.tavrin = AllowedChoice(tavrinId, static_cast<bool>(tavrin), "そのタヴリンとはタッグを組めません。");
  if (next.rider == tag.rider && next.tavrin == tag.tavrin) return;
  if (auto chosen = ChosenSkillsOf(player, party, next.rider, next.tavrin); chosen && CanUseItsSkills(*chosen))
    return ReplaceTag(party, tag, *chosen);
  auto first = PartyRecords::CreatePartyTagInfo(1, Owned::Rider(riderId), tavrin);
  next.riderSkill = first->Rider->SelectedActiveSkill;
  next.tavrinSkill1 = first->Tavrin->SelectedActiveSkill1;
  next.tavrinSkill2 = first->Tavrin->SelectedActiveSkill2;
  next.tagSkill = first->TagActiveSkill;
  if (riderId == tag.rider) {
    next.riderSkill = tag.riderSkill;
    for (auto& skill : tag.freeSkills)
      if (skill->SkillType == static_cast<std::uint32_t>(EnumBattleActiveSkillType::RIDER)) next.freeSkills.Add(skill);
  }
  ReplaceTag(party, tag, next);
}

void RequireDifferentPeople(const Party& party) {
  std::set<std::string> people;
  for (auto& tag : party.tags) {
    if (!IsId(tag->rider)) continue;
    String person = MasterRider::Instance().Get(tag->rider)->MasterRiderCategoryId;
    Require(people.insert(person.str()).second, "同じライダーは編成できません。");
  }
}

// Whether the party is still as the player got it: his first riders in order, each with his own tavrin, without
// blessings and accessories.
bool IsUnchangedSinceStart(const Player& player, const Party& party) {
  for (int i = 0; i < party.tags.Count(); ++i) {
    const Tag& tag = *party.tags[i];
    if (IsId(tag.cityBless) || tag.accessories.Count()) return false;
    if (!IsId(tag.rider)) continue;
    if (i >= player.riders.Count() || tag.rider != player.riders[i]->id) return false;
    auto tavrin = FindById(player.tavrins, &Tavrin::owner, PersonOf(*player.riders[i]));
    if (!tavrin || tag.tavrin != tavrin->id) return false;
  }
  return true;
}

// When the tower opens to the player, his strongest tags form the party against its dragons: once, and only if that
// party has an empty place and he has never changed it.
void FormDragonParty(Player& player) {
  constexpr auto Formed = "party/against_dragons";
  auto tower = CurrentTower();
  if (!tower || !IsContentOpen(player, Common::Define::TowerContentOpenKey) || player.Count(Formed)) return;
  player.AddCount(Formed);
  Party& party = PartyOf(player, Number(EnumPartyType::TOWER), 1);
  if (party.tags.All([](auto& tag) { return IsId(tag->rider); }) || !IsUnchangedSinceStart(player, party)) return;

  Explorers team = ExplorersOf(player, *tower);
  auto strongest = Records<CommonTowerRegularTag>(team.regular);
  strongest.AddRange(team.special);
  strongest.Sort([](auto& a, auto& b) { return a->CombatPower > b->CombatPower; });
  std::set<std::string> people;
  int filled = 0;
  for (auto& tag : party.tags) *tag = {};
  for (auto& tag : strongest)
    if (filled < party.tags.Count() && people.insert(PersonOf(RiderOf(player, tag->RiderId)).str()).second)
      SetMembers(player, party, *party.tags[filled++], tag->RiderId, tag->TavrinId);
}

}  // namespace

VELDEN_RULE(PartyList) {
  if (in.PartyType == Number(EnumPartyType::TOWER)) FormDragonParty(player);
  for (auto& party : player.parties)
    if (party->type == in.PartyType) Append(out.PartyListArray, *PartyView(player, *party));
  Require(out.PartyListArray.Count(), "パーティが見つかりません。");
}

VELDEN_RULE(PartyGet) { out.Party = PartyView(player, PartyOf(player, in.PartyType, in.PartySetNo)); }

VELDEN_RULE(PartySetParty) {
  Party& party = PartyOf(player, in.PartyType, in.PartySetNo);
  out.CheckResult = CheckWords(in.Name, EnumConfig::PARTY_NAME_LENGTH_MIN, EnumConfig::PARTY_NAME_LENGTH_MAX);
  party.name = out.CheckResult->Checked;
  party.memoryStone = AllowedChoice(in.MemoryStone, player.AmountOf(EnumItemType::MEMORY_STONE, in.MemoryStone),
                                    "その記憶石は持っていません。");
  party.partySkill = AllowedPartySkill(player, in.PartySkill);
  out.Party = PartyView(player, party);
}

// A rider who is already elsewhere in the party swaps places with the tag that is here.
VELDEN_RULE(PartySetTag) {
  Party& party = PartyOf(player, in.PartyType, in.PartySetNo);
  Tag& tag = TagOf(party, in.TagOrder);
  if (auto other = FindById(party.tags, &Tag::rider, in.RiderId); other && IsId(in.RiderId)) std::swap(*other, tag);
  SetMembers(player, party, tag, in.RiderId, in.TavrinId);
  RequireDifferentPeople(party);
  out.Party = PartyView(player, party);
}

VELDEN_RULE(TutorialPartySetTag) {
  using enum EnumTutorialStep;
  InputPartySetTag tag{in.PartyType, in.PartySetNo, in.TagOrder, in.RiderId, in.TavrinId, nullptr};
  out.Party = RunRule<OutputPartySetTag>(player, tag)->Party;
  if (player.tutorialStep == Number(PARTY_EDIT_SCENE)) player.tutorialStep = Number(PARTY_EDIT_COMPLETE);
  if (player.tutorialStep == Number(PARTY_EDIT_SCENE_2)) player.tutorialStep = Number(PARTY_EDIT_COMPLETE_2);
  out.TutorialStep = player.tutorialStep;
}

VELDEN_RULE(PartySetActiveSkills) {
  Party& party = PartyOf(player, in.PartyType, in.PartySetNo);
  SetSkills(TagOf(party, in.TagOrder), in);
  out.Party = PartyView(player, party);
}

VELDEN_RULE(PartySetCityBless) {
  Party& party = PartyOf(player, in.PartyType, in.PartySetNo);
  TagOf(party, in.TagOrder).cityBless = AllowedCity(player, in.CityBless);
  out.Party = PartyView(player, party);
}

VELDEN_RULE(PartySetBulk) {
  Party& party = PartyOf(player, in.Party->Type, in.Party->SetNo);
  for (auto& sent : in.Party->TagListArray) {
    Tag& tag = TagOf(party, sent->Order);
    SetMembers(player, party, tag, sent->Rider->RiderId, sent->Tavrin->TavrinId);
    SetSkills(tag, {.RiderActiveSkillId = sent->Rider->SelectedActiveSkill,
                    .TavrinActiveSkill1Id = sent->Tavrin->SelectedActiveSkill1,
                    .TavrinActiveSkill2Id = sent->Tavrin->SelectedActiveSkill2,
                    .TagActiveSkillId = sent->TagActiveSkill,
                    .FreeSkillListArray = sent->FreeSkillListArray});
    tag.cityBless = AllowedCity(player, sent->CityBless);
  }
  RequireDifferentPeople(party);
  party.partySkill = AllowedPartySkill(player, in.Party->PartySkill);
  out.Party = PartyView(player, party);
}

}  // namespace velden::sandbox
