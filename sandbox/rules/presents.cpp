// The present box: waiting presents, the first to expire first, and received ones.
#include "api/box/presents.h"

#include "api/box/items.h"
#include "sandbox/player/gone_content.h"
#include "sandbox/player/limits.h"
#include "sandbox/rule.h"

namespace velden::sandbox {
namespace {

using Presents = Records<CommonBoxPresent>;

constexpr int LongestPresentList = 100;

constexpr auto HasEndedText = "終了したアイテムは受け取れません。";

// The first to expire comes first: in the list, and when there isn't room to receive all.
Presents AllWaiting(const Player& player) {
  auto waiting = Presents::Empty();
  for (auto& present : player.presents)
    if (present->ExpireAt >= Now()) waiting.Add(present);
  waiting.Sort([](auto& one, auto& other) { return one->ExpireAt < other->ExpireAt; });
  return waiting;
}

// How much of it can be received.
std::uint32_t FittingAmount(const Player& player, const CommonBoxPresent& present) {
  Item gift = ItemOf(present);
  return IsGone(gift) ? 0 : std::min(gift.amount, RoomFor(player, gift.type, gift.id));
}

// The first hundred. If more are waiting, those that can't be received come last, so that they don't hide the others.
Array<Ref<CommonBoxPresent>> PresentsToList(const Player& player) {
  Presents waiting = AllWaiting(player);
  if (waiting.Count() <= LongestPresentList) return waiting.ToArray();
  std::stable_partition(waiting.data(), waiting.dataEnd(),
                        [&](auto& present) { return FittingAmount(player, *present) > 0; });
  auto listed = Presents::Empty();
  for (int i = 0; i < LongestPresentList; ++i) listed.Add(waiting[i]);
  return listed.ToArray();
}

template <class Output>
void ListPresents(const Player& player, Output& out) {
  out.ReceivablesArray = PresentsToList(player);
  out.HistoriesArray = player.receivedPresents.ToArray();
}

// What has no room stays in the box.
template <class Output>
void OpenPresents(Player& player, const Sequence<Ref<CommonBoxPresent>>& presents, Output& out) {
  for (auto& present : presents) {
    Item gift = ItemOf(*present);
    gift.amount = FittingAmount(player, *present);
    out.LeftSomeBehind |= gift.amount < present->Amount;
    if (!gift.amount) continue;
    for (auto& item : player.Give({gift})) Append(out.ResultItemsArray, {item, present->Message});
    player.receivedPresents.Insert(
        0, New<CommonBoxPresentReceived>(present->BoxPresentId, present->ItemType, present->ItemId, gift.amount,
                                         present->Message, Now()));
    present->Amount -= gift.amount;
    if (!present->Amount) player.presents.Remove(present);
  }
  while (player.receivedPresents.Count() > LongestPresentList) player.receivedPresents.RemoveAt(LongestPresentList);
  out.ReceivedAt = Now();
  ListPresents(player, out);
}

}  // namespace

VELDEN_RULE(BoxPresentList) { ListPresents(player, out); }

VELDEN_RULE(BoxPresentListOpen) {
  Presents waiting = AllWaiting(player);
  auto chosen = Presents::Empty();
  for (const String& id : in.BoxPresentIdsArray) {
    auto present = FindById(waiting, &CommonBoxPresent::BoxPresentId, id);
    Require(present && !chosen.Contains(present), "そのプレゼントは受け取れません。");
    Require(!IsGone(ItemOf(*present)), HasEndedText);
    chosen.Add(present);
  }
  OpenPresents(player, chosen, out);
}

VELDEN_RULE(BoxPresentFullOpen) {
  Presents all = AllWaiting(player);
  bool hasEnded = all.RemoveAll([](auto& present) { return IsGone(ItemOf(*present)); }) > 0;
  Require(all.Count() || !hasEnded, HasEndedText);
  OpenPresents(player, all, out);
}

}  // namespace velden::sandbox
