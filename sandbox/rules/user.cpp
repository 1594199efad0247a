// The player's resources, stamina and profile.
#include "sandbox/rules/user.h"

#include "api/box/eggs.h"
#include "api/box/presents.h"
#include "api/user/item_arrays.h"
#include "master/items/tickets.h"
#include "master/tavrins/tavrins.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/zuve.h"
#include "sandbox/rules/missions.h"
#include "sandbox/rules/orders.h"

namespace velden::sandbox {
namespace {

// Of all kinds that the player has met: those that have hatched to the last egg are listed with none.
Array<Ref<CommonBoxEggInfo>> EggViews(const Player& player) {
  auto nests = Array<Ref<CommonBoxEggInfo>>::Empty();
  for (auto& tavrin : MasterTavrin::Instance().Records()) {
    std::uint32_t amount = player.AmountOf(EnumItemType::TAVRIN_EGG, tavrin.Id);
    if (!amount && !FindBy(player.tavrins, &Tavrin::id, tavrin.Id)) continue;
    auto found = FindBy(nests, &CommonBoxEggInfo::MasterTavrinCategoryId, tavrin.MasterTavrinCategoryId);
    CommonBoxEggInfo& nest = found ? *found : Append(nests, {.MasterTavrinCategoryId = tavrin.MasterTavrinCategoryId});
    Append(nest.EggsArray, {tavrin.Id, tavrin.MasterTavrinRarityId, amount});
    nest.NestRarity = std::max(nest.NestRarity, tavrin.MasterTavrinRarityId);
  }
  return nests;
}

void RequireRoomForStamina(const Player& player) {
  Require(player.Stamina().amount < Define(EnumDefine::STAMINA_LIMIT), "これ以上、スタミナを回復できません。");
}

CommonBoxEmblem& EmblemOf(const Player& player, const String& id) {
  auto emblem = FindBy(player.emblems, &CommonBoxEmblem::MasterEmblemId, id);
  Require(static_cast<bool>(emblem), "そのエンブレムは持っていません。");
  return *emblem;
}

}  // namespace

Ref<CommonUserParam> UserParamOf(const Player& player) {
  StaminaState stamina = player.Stamina();
  return New<CommonUserParam>(player.Level(), player.exp, stamina.max, stamina.amount, stamina.at);
}

Ref<CommonResourceItems> ItemsView(const Player& player) {
  auto view = New<CommonResourceItems>();
  ForEachItemArray(*view, [&](EnumItemType type, auto& array) {
    for (auto& item : player.items)
      if (item->type == type) Append(array, {item->id, item->amount});
  });
  return view;
}

// Angle brackets would be taken for markup, and control characters can't be shown.
Ref<CommonAllWordCheckResult> CheckWords(const String& text, EnumConfig shortest, EnumConfig longest) {
  std::uint32_t length = text.Length();
  Require(length >= Config(shortest) && length <= Config(longest), "文字数が正しくありません。");
  std::string checked = text.str();
  std::ranges::replace_if(checked, [](unsigned char c) { return c == '<' || c == '>' || (c < ' ' && c != '\n'); }, '*');
  auto errors = checked == text.view() ? Array<std::int32_t>::Empty() : Array<std::int32_t>{1};
  return New<CommonAllWordCheckResult>(errors, String(checked));
}

VELDEN_RULE(UserResource) {
  StaminaState stamina = player.Stamina();
  if (in.Header)
    Append(out.HeaderArray, {.Level = player.Level(),
                             .Experience = player.exp,
                             .Stamina = stamina.amount,
                             .StaminaMax = stamina.max,
                             .StaminaLastRecoverTime = stamina.at,
                             .EmblemResource = player.emblem,
                             .MaxCombatPower = static_cast<std::int32_t>(player.bestPower)});
  if (in.Header) out.HeaderArray[0]->ZuvePointValue = ZuvePointBonus(player);
  if (in.GameMissionInfo) out.GameMissionInfo = MissionSummary(player);
  if (in.QuestOrder) out.QuestOrderInfo = OrderSummary(player);
  if (in.BoxRider) {
    out.BoxRiderArray = {RiderViews(player)};
    out.BoxRiderStockTavrinsArray = StockViews(player);
  }
  if (in.BoxItem) out.BoxItemArray = {ItemsView(player)};
  if (in.BoxEgg) out.BoxEggArray = {EggViews(player)};
  if (in.BoxCityBless) out.BoxCityBlessArray = {CityViews(player)};
  if (in.BoxEmblem) out.BoxEmblemArray = {player.emblems.ToArray()};
  if (in.Accessory) out.BoxAccessoryArray = {AccessoryViews(player)};
  if (in.TavrinProficiency) out.TavrinProficiencyInfo->ProficiencyArray = ProficiencyViews(player);
  for (auto& present : player.presents) out.NewPresentNum += in.NewPresent && present->ExpireAt >= Now();
}

// ---- stamina

VELDEN_RULE(UserStaminaBuy) {
  Require(in.Amount > 0, "回復する回数が正しくありません。");
  for (std::uint32_t i = 0; i < in.Amount; ++i) {
    RequireRoomForStamina(player);
    player.GiveStamina(player.Stamina().max);
  }
  PayAndEarnZuve(player, {Orbs(Config(EnumConfig::STAMINA_BUY_VALUE) * in.Amount)});
  out.UserParam = UserParamOf(player);
}

VELDEN_RULE(UserStaminaItemUse) {
  auto remedy = MasterItemStamina::Instance().Get(in.MasterStaminaId);
  Require(in.Amount > 0 && remedy->End >= Now(), "そのアイテムは使えません。");
  RequireRoomForStamina(player);
  player.Take({{EnumItemType::STAMINA, remedy->Id, in.Amount}});
  player.GiveStamina(remedy->Effect * in.Amount);
  out.UserParam = UserParamOf(player);
}

// ---- the profile

VELDEN_RULE(UserProfile) {
  out.PlayerName = player.name;
  out.PlayerLevel = player.Level();
  out.GameId = out.FriendId = GameId;
  out.CommentMessage = player.comment;
  out.Trophy = TrophiesOf(player);
  out.MaxTotalCombatPower = player.bestPower;
}

VELDEN_RULE(UserSetName) {
  out.CheckResult = CheckWords(in.Name, EnumConfig::USER_NAME_LENGTH_MIN, EnumConfig::USER_NAME_LENGTH_MAX);
  player.name = out.CheckResult->Checked;
}

VELDEN_RULE(UserSetCommentMessage) {
  out.CheckResult =
      CheckWords(in.CommentMessage, EnumConfig::USER_COMMENT_LENGTH_MIN, EnumConfig::USER_COMMENT_LENGTH_MAX);
  player.comment = out.CheckResult->Checked;
  NoteDeed(player, Deed::PROFILE_COMMENT_SET);
}

VELDEN_RULE(UserFavoriteTag) { out = {player.favoriteRider, player.favoriteTavrin}; }

VELDEN_RULE(UserSetFavoriteTag) {
  Require(static_cast<bool>(FindTavrin(player, in.RiderCategoryId, in.TavrinId)), "そのタッグは選べません。");
  player.favoriteRider = in.RiderCategoryId;
  player.favoriteTavrin = in.TavrinId;
  NoteDeed(player, Deed::FAVORITE_TAG_SET);
}

VELDEN_RULE(UserEmblem) {
  Require(in.TargetUserId == player.id, "プレイヤーが見つかりません。");
  out.BoxEmblemArray = player.emblems.ToArray();
}

VELDEN_RULE(UserSetEmblem) { player.emblem = EmblemOf(player, in.MasterEmblemId).MasterEmblemId; }

VELDEN_RULE(BoxEmblemCheck) {
  for (const String& id : in.MasterEmblemIdListArray) EmblemOf(player, id).IsChecked = true;
}

}  // namespace velden::sandbox
