// Giving and taking: items, stamina and experience.
#include "api/box/items.h"
#include "api/box/presents.h"
#include "api/shared/item.h"
#include "basics/id.h"
#include "master/accessories/accessories.h"
#include "master/items/emblems.h"
#include "master/riders/riders.h"
#include "master/system/user.h"
#include "master/tavrins/tavrins.h"
#include "sandbox/player/limits.h"
#include "sandbox/player/paid_orbs.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/stamina.h"
#include "sandbox/rule.h"
#include "state/economy/zuve_points.h"

namespace velden::sandbox {
namespace {

// Tables call orbs "1" (free) and "2" (paid). A player's orbs are also separated by platform; new ones are for this
// platform.
constexpr auto FreeOrbs = "1--1", PaidOrbs = "1--2", FreeOrbsFromElsewhere = "2--1", PaidOrbsFromElsewhere = "2--2";
String HeldId(EnumItemType type, const String& id) {
  if (type != EnumItemType::ORB) return id;
  return id.EndsWith("2") ? PaidOrbs : FreeOrbs;
}

Item* FindHeld(const Player& player, EnumItemType type, const String& id) {
  auto* found = player.items.Find([&](auto& item) { return item->type == type && item->id == id; });
  return found ? found->get() : nullptr;
}

// Everything that the player has of an item, in the order in which it is spent.
std::vector<Item*> AllHeld(const Player& player, EnumItemType type, const String& id) {
  String first = HeldId(type, id);
  std::vector<Item*> held{FindHeld(player, type, first)};
  if (type == EnumItemType::ORB)
    held.push_back(FindHeld(player, type, first == PaidOrbs ? PaidOrbsFromElsewhere : FreeOrbsFromElsewhere));
  std::erase(held, nullptr);
  return held;
}

String OverflowMessage() { return ConstantTextOf(EnumConfig::PRESENT_BOX_LIMIT_OVER_SENT_MESSAGE); }

// Returns how many of the gift the player has room for, and sends the rest to the present box.
std::uint32_t SendOverflow(Player& player, const Item& gift) {
  std::uint32_t fitting = std::min(gift.amount, RoomFor(player, gift.type, gift.id));
  if (fitting < gift.amount) player.SendPresent({{gift.type, gift.id, gift.amount - fitting}}, OverflowMessage());
  return fitting;
}

void AddHeld(Player& player, const Item& gift) {
  String id = HeldId(gift.type, gift.id);
  Item* held = FindHeld(player, gift.type, id);
  if (!held) held = &Append(player.items, {gift.type, id, 0});
  std::uint32_t fitting = SendOverflow(player, gift);
  held->amount += fitting;
  if (held->id == PaidOrbs && fitting) Append(player.paidOrbs, {fitting, Now() + PaidOrbsLifetime});
}

// Returns what is still owed.
std::uint32_t TakeHeld(Player& player, const Item& price) {
  std::uint32_t owed = price.amount;
  for (Item* held : AllHeld(player, price.type, price.id)) {
    std::uint32_t taken = std::min(held->amount, owed);
    held->amount -= taken;
    owed -= taken;
  }
  return owed;
}

// Zuve points that expire are spent before the ordinary ones. Returns what is still owed.
std::uint32_t TakeLimitedPoints(Player& player, std::uint32_t owed) {
  for (auto& pool : player.items)
    if (pool->type == EnumItemType::ZUVE_POINT && ZuvePointCommon::IsLimited(pool->id))
      owed = TakeHeld(player, {pool->type, pool->id, owed});
  return owed;
}

void GiveRider(Player& player, const Item& gift, CommonBoxReceivedItem& received) {
  auto row = MasterRider::Instance().Get(gift.id);
  auto rarity = MasterRiderRarity::Instance().Get(row->MasterRiderRarityId);
  received.IsNew = !FindById(player.riders, &Rider::id, gift.id);
  if (received.IsNew) {
    std::uint32_t trust = TrustOf(player, row->MasterRiderCategoryId);
    Append(player.riders, {.id = gift.id, .maxLevel = rarity->InitMaxLevel, .trust = trust});
    String tavrin = MasterRiderCategory::Instance().Get(row->MasterRiderCategoryId)->MasterTavrinId;
    if (IsId(tavrin) && !FindTavrin(player, row->MasterRiderCategoryId, tavrin))
      AddTavrin(player, row->MasterRiderCategoryId, tavrin);
  }
  if (std::uint32_t gems = (gift.amount - received.IsNew) * rarity->RiderGemAmount) {
    AddHeld(player, {EnumItemType::RIDER_GEM, gift.id, gems});
    Append(received.ConvertedToArray, {gift.id, Number(EnumItemType::RIDER_GEM), gems});
  }
}

String DrawFirstSkill(Player& player, const String& accessoryKind) {
  String skill = MasterAccessory::Instance().Get(accessoryKind)->DefaultPassiveSkill;
  return IsId(skill) ? skill : DrawAccessorySkill(player, accessoryKind);
}

void GiveOne(Player& player, const Item& gift, CommonBoxReceivedItem& received) {
  using enum EnumItemType;
  if (gift.type == RIDER) {
    GiveRider(player, gift, received);
  } else if (gift.type == ACCESSORY) {
    received.IsNew = !FindById(player.accessories, &Accessory::masterId, gift.id);
    for (std::uint32_t remaining = SendOverflow(player, gift); remaining > 0; --remaining)
      Append(player.accessories, {player.NewId(ConstantTextOf(EnumDefine::ACCESSORY_UNIQUE_ID_HEADER)), gift.id,
                                  DrawFirstSkill(player, gift.id), Now()});
  } else if (gift.type == EMBLEM) {
    received.IsNew = !FindById(player.emblems, &CommonBoxEmblem::MasterEmblemId, gift.id);
    if (received.IsNew) Append(player.emblems, {MasterItemEmblem::Instance().Get(gift.id)->Id});
  } else {
    received.IsNew = AllHeld(player, gift.type, gift.id).empty();
    AddHeld(player, gift);
    if (gift.type == EVENT_POINT) player.AddCount("points/" + gift.id, Period::EVER, gift.amount);
  }
}

}  // namespace

Array<Ref<CommonAllItem>> ItemViews(const Items& items) {
  auto views = Array<Ref<CommonAllItem>>::Empty();
  for (const Item& item : items) Append(views, {Number(item.type), item.id, item.amount});
  return views;
}

Item Kurel(std::uint32_t amount) { return {EnumItemType::CURRENCY, ConstantTextOf(EnumDefine::ITEM_KUREL_ID), amount}; }
Item Orbs(std::uint32_t amount) { return {EnumItemType::ORB, "1", amount}; }

Array<Ref<CommonBoxReceivedItem>> Player::Give(const Items& gifts) {
  auto received = Array<Ref<CommonBoxReceivedItem>>::Empty();
  for (const Item& gift : gifts)
    if (gift.type != EnumItemType::NONE && gift.amount)
      GiveOne(*this, gift, Append(received, {.ItemId = gift.id, .ItemType = Number(gift.type), .Amount = gift.amount}));
  return received;
}

void Player::Take(const Items& price) {
  for (const Item& item : price) {
    if (item.type == EnumItemType::NONE) continue;
    std::uint32_t owed = item.type == EnumItemType::ZUVE_POINT ? TakeLimitedPoints(*this, item.amount) : item.amount;
    Require(item.type != EnumItemType::ORB, "orbs are paid with PayAndEarnZuve");
    Require(!TakeHeld(*this, {item.type, item.id, owed}), "アイテムが足りません。");
  }
}

void TakeOrbs(Player& player, const Item& orbs) {
  std::uint32_t owed = TakeHeld(player, orbs);
  Require(!TakeHeld(player, {orbs.type, PaidOrbs, owed}), "オーブが足りません。");
}

std::uint32_t Player::AmountOf(EnumItemType type, const String& itemId) const {
  std::uint32_t amount = 0;
  for (Item* held : AllHeld(*this, type, itemId)) amount += held->amount;
  return amount;
}

void Player::SendPresent(const Items& gifts, const String& message) {
  constexpr std::uint64_t Kept = 30 * Day;
  for (const Item& gift : gifts)
    Append(presents, {NewId("present_"), Number(gift.type), gift.id, gift.amount, message, Now() + Kept});
}

int Player::OverflowCount() const {
  int count = 0;
  for (auto& present : presents) count += present->Message == OverflowMessage();
  return count;
}

StaminaState Player::Stamina() const {
  return StaminaNow({stamina, MasterUserLevelExp::Instance().Get(Level())->Stamina, staminaAt},
                    ConstantOf(EnumDefine::STAMINA_LIMIT));
}

void Player::GiveStamina(std::uint32_t amount) {
  StaminaState before = Stamina();
  stamina = std::min<std::uint64_t>(std::uint64_t{before.amount} + amount, ConstantOf(EnumDefine::STAMINA_LIMIT));
  staminaAt = before.at;
}

void Player::TakeStamina(std::uint32_t amount) {
  StaminaState remaining = Spend(Stamina(), amount);
  stamina = remaining.amount;
  staminaAt = remaining.at;
}

std::uint32_t Player::Level() const {
  std::uint32_t level = 0, needed = 0;
  for (auto& row : MasterUserLevelExp::Instance().Records()) {
    if (exp < needed) break;
    level = row.Id;
    needed += row.Exp;
  }
  return level;
}

void Player::GiveExp(std::uint32_t amount) {
  GiveStamina(0);  // what has recovered so far did so at the old maximum's pace
  std::uint32_t level = Level();
  exp += amount;
  while (level < Level()) GiveStamina(MasterUserLevelExp::Instance().Get(++level)->Stamina);
}

}  // namespace velden::sandbox
