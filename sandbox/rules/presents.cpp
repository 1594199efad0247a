// The present box: what waits, newest first, and what was received.
#include "api/box/presents.h"

#include "api/box/items.h"
#include "sandbox/player/gone.h"
#include "sandbox/player/limits.h"
#include "sandbox/rule.h"

namespace velden::sandbox {
namespace {

constexpr int LongestPresentList = 100;

constexpr auto HasEndedText = "終了したアイテムは受け取れません。";

Array<Ref<CommonBoxPresent>> Receivables(const Player& player) {
  auto listed = Records<CommonBoxPresent>::Empty();
  for (int i = player.presents.Count() - 1; i >= 0 && listed.Count() < LongestPresentList; --i)
    if (player.presents[i]->ExpireAt >= Now()) listed.Add(player.presents[i]);
  return listed.ToArray();
}

template <class Output>
void ListPresents(const Player& player, Output& out) {
  out.ReceivablesArray = Receivables(player);
  out.HistoriesArray = player.receivedPresents.ToArray();
}

// What has no room stays in the box.
template <class Output>
void OpenPresents(Player& player, const Sequence<Ref<CommonBoxPresent>>& presents, Output& out) {
  for (auto& present : presents) {
    Item gift = ItemOf(*present);
    if (gift.amount > RoomFor(player, gift.type, gift.id)) {
      out.HasError = true;
      continue;
    }
    for (auto& item : player.Give({gift})) Append(out.ResultItemsArray, {item, present->Message});
    player.receivedPresents.Insert(
        0, New<CommonBoxPresentRecieved>(present->BoxPresentId, present->ItemType, present->ItemId, present->Amount,
                                         present->Message, Now()));
    player.presents.Remove(present);
  }
  while (player.receivedPresents.Count() > LongestPresentList) player.receivedPresents.RemoveAt(LongestPresentList);
  out.ReceivedAt = Now();
  ListPresents(player, out);
}

}  // namespace

VELDEN_RULE(BoxPresentList) { ListPresents(player, out); }

VELDEN_RULE(BoxPresentListOpen) {
  auto chosen = Records<CommonBoxPresent>::Empty();
  for (const String& id : in.BoxPresentIdsArray) {
    auto present = FindById(Receivables(player), &CommonBoxPresent::BoxPresentId, id);
    Require(present && !chosen.Contains(present), "そのプレゼントは受け取れません。");
    Require(!HasEnded(ItemOf(*present)), HasEndedText);
    chosen.Add(present);
  }
  OpenPresents(player, chosen, out);
}

VELDEN_RULE(BoxPresentFullOpen) {
  Records<CommonBoxPresent> all(Receivables(player));
  bool hasEnded = all.RemoveAll([](auto& present) { return HasEnded(ItemOf(*present)); }) > 0;
  Require(all.Count() || !hasEnded, HasEndedText);
  OpenPresents(player, all, out);
}

}  // namespace velden::sandbox
