// How tavrins come and go: out of eggs, between a rider's stock and stable, and from one rider to another.
#include "api/box/egg_calls.h"
#include "api/box/tavrin_calls.h"
#include "api/tutorial/tutorial_steps.h"
#include "master/tavrins/tavrins.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/roster.h"
#include "sandbox/rule.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"

namespace velden::sandbox {
namespace {

void RequireFreeSlot(const Player& player, const String& owner, std::uint32_t slot) {
  RiderOfPerson(player, owner);
  Require(slot >= 1 && slot <= StockSlots && !TavrinInSlot(player, owner, slot), "その枠は使えません。");
}

// Parties lose the tags of this tavrin and its rider. Refuses if the tag is the one at home or in an observation team.
void PartFromRider(Player& player, const Tavrin& tavrin) {
  Require(tavrin.owner != player.favoriteRider || tavrin.id != player.favoriteTavrin, "ホームタッグ設定中です。");
  Require(!IsObserving(player, tavrin), "観測隊設定中です。");
  for (auto& party : player.parties)
    for (auto& tag : party->tags)
      if (tag->tavrin == tavrin.id && PersonOf(RiderOf(player, tag->rider)) == tavrin.owner)
        ReplaceTag(*party, *tag, {});
}

bool IsTransferFree(const String& tavrinId) {
  String species = MasterTavrin::Instance().Get(tavrinId)->MasterTavrinCategoryId;
  auto proficiency = Owned::Proficiency(UnitStats::ProficiencySpeciesOf(species));
  return proficiency && proficiency->IsTransferFree;
}

}  // namespace

VELDEN_RULE(BoxEggHatch) {
  const String& owner = in.MasterRiderCategoryId;
  RequireFreeSlot(player, owner, in.StockSlotNo);
  Require(!FindTavrin(player, owner, in.MasterTavrinId), "同じタヴリンがすでに仲間にいます。");
  player.Take({{EnumItemType::TAVRIN_EGG, in.MasterTavrinId}});
  AddTavrin(player, owner, in.MasterTavrinId).slot = in.StockSlotNo;
  NoteDeed(player, Deed::TAVRIN_EGG_HATCH);
  *out.Stock = StockView(player, owner);
}

VELDEN_RULE(TutorialBoxEggHatch) {
  InputBoxEggHatch hatch{in.MasterRiderCategoryId, in.MasterTavrinId, in.StockSlotNo, in.Location};
  out.Stock = RunRule<OutputBoxEggHatch>(player, hatch)->Stock;
  if (player.tutorialStep == Number(EnumTutorialStep::LEVEL_UP_RIDER))
    player.tutorialStep = Number(EnumTutorialStep::TAVRIN_EGG_HATCH);
  out.TutorialStep = player.tutorialStep;
}

VELDEN_RULE(BoxRiderTavrinStable) {
  RiderOfPerson(player, in.RiderCategoryId);
  out.Tavrins->MasterRiderCategoryId = in.RiderCategoryId;
  for (auto& tavrin : player.tavrins)
    if (tavrin->owner == in.RiderCategoryId && !tavrin->slot) Append(out.Tavrins->TavrinsArray, TavrinView(*tavrin));
}

VELDEN_RULE(BoxRiderTavrinSendStable) {
  for (std::uint32_t slot : in.SlotListArray) {
    auto tavrin = slot ? TavrinInSlot(player, in.RiderCategoryId, slot) : nullptr;
    Require(static_cast<bool>(tavrin), "その枠にタヴリンはいません。");
    PartFromRider(player, *tavrin);
    tavrin->slot = 0;
  }
  *out.Stock = StockView(player, in.RiderCategoryId);
}

VELDEN_RULE(BoxRiderTavrinSetStock) {
  RequireFreeSlot(player, in.RiderCategoryId, in.SlotNo);
  Tavrin& tavrin = TavrinOf(player, in.RiderCategoryId, in.TavrinId);
  Require(!tavrin.slot, "そのタヴリンは預り所にいません。");
  tavrin.slot = in.SlotNo;
  *out.Stock = StockView(player, in.RiderCategoryId);
}

// If the other rider has the same tavrin, the two swap places.
VELDEN_RULE(BoxRiderTavrinTransplant) {
  constexpr std::uint32_t IntoStock = 1, IntoStable = 2;
  const String& receiver = in.ToMasterRiderCategoryId;
  RiderOfPerson(player, receiver);
  Require(receiver != in.FromMasterRiderCategoryId, "譲渡元のライダーは選べません。");
  Tavrin& moved = TavrinOf(player, in.FromMasterRiderCategoryId, in.MasterTavrinId);
  if (!IsTransferFree(moved.id))
    player.Take({{EnumItemType::CURRENCY, ConstantTextOf(EnumDefine::ITEM_TAVRIN_TRANSPLANT_ID)}});

  PartFromRider(player, moved);
  if (auto same = FindTavrin(player, receiver, moved.id)) {
    PartFromRider(player, *same);
    std::swap(moved.owner, same->owner);
    std::swap(moved.slot, same->slot);
  } else {
    moved.slot = FreeSlotOf(player, receiver);
    moved.owner = receiver;
  }
  NoteDeed(player, Deed::TAVRIN_TRANSPLANT);
  out.Place = moved.slot ? IntoStock : IntoStable;
}

}  // namespace velden::sandbox
