// The present box: what waits, newest first, and what was received.
#include "api/box/presents.h"

#include "master/items/currencies.h"
#include "master/items/emblems.h"
#include "master/items/tickets.h"
#include "roster/accessories/accessory_common.h"
#include "sandbox/player/roster.h"
#include "sandbox/rule.h"

namespace velden::sandbox {
namespace {

constexpr int LongestPresentList = 100;

// TODO: the limits of the other kinds of items, which no present holds so far.
bool HasRoomFor(const Player& player, const Item& gift) {
  std::uint64_t after = std::uint64_t{player.AmountOf(gift.type, gift.id)} + gift.amount;
  switch (gift.type) {
    case EnumItemType::ACCESSORY:
      return std::int64_t{player.accessories.Count()} + gift.amount <= AccessoryCommon::GetAccessoryPoachCapacity();
    case EnumItemType::CURRENCY:
      return after <= MasterItemCurrency::Instance().Get(gift.id)->MaxAmount;
    case EnumItemType::MISC:
      return after <= MasterItemMisc::Instance().Get(gift.id)->MaxAmount;
    case EnumItemType::STAMINA:
      return after <= MasterItemStamina::Instance().Get(gift.id)->MaxAmount;
    case EnumItemType::GACHA_TICKET:
      return after <= MasterItemGachaTicket::Instance().Get(gift.id)->MaxAmount;
    default:
      return true;
  }
}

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
    if (!HasRoomFor(player, ItemOf(*present))) {
      out.HasError = true;
      continue;
    }
    for (auto& item : player.Give({ItemOf(*present)})) Append(out.ResultItemsArray, {item, present->Message});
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
    auto present = FindBy(Receivables(player), &CommonBoxPresent::BoxPresentId, id);
    Require(present && !chosen.Contains(present), "そのプレゼントは受け取れません。");
    chosen.Add(present);
  }
  OpenPresents(player, chosen, out);
}

VELDEN_RULE(BoxPresentFullOpen) { OpenPresents(player, Receivables(player), out); }

}  // namespace velden::sandbox
