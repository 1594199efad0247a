// The player's resources, stamina and profile.
#include "sandbox/rules/user.h"

#include "api/box/eggs.h"
#include "api/box/presents.h"
#include "api/mission/missions.h"
#include "api/shared/relation.h"
#include "api/user/item_arrays.h"
#include "basics/id.h"
#include "engine/ui/player_text.h"
#include "master/items/emblems.h"
#include "master/items/tickets.h"
#include "master/tavrins/tavrins.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/zuve.h"
#include "sandbox/rules/missions.h"
#include "sandbox/rules/orders.h"

namespace velden::sandbox {
namespace {

// Includes tavrins of which the player has no egg left, if he has hatched one.
Array<Ref<CommonBoxEggInfo>> EggViews(const Player& player) {
  auto nests = Array<Ref<CommonBoxEggInfo>>::Empty();
  for (auto& tavrin : MasterTavrin::Instance().Records()) {
    std::uint32_t amount = player.AmountOf(EnumItemType::TAVRIN_EGG, tavrin.Id);
    if (!amount && !FindById(player.tavrins, &Tavrin::id, tavrin.Id)) continue;
    auto found = FindById(nests, &CommonBoxEggInfo::MasterTavrinCategoryId, tavrin.MasterTavrinCategoryId);
    CommonBoxEggInfo& nest = found ? *found : Append(nests, {.MasterTavrinCategoryId = tavrin.MasterTavrinCategoryId});
    Append(nest.EggsArray, {tavrin.Id, tavrin.MasterTavrinRarityId, amount});
    nest.HighestRarity = std::max(nest.HighestRarity, tavrin.MasterTavrinRarityId);
  }
  return nests;
}

bool HasRoomForStamina(const Player& player) { return player.Stamina().amount < ConstantOf(EnumDefine::STAMINA_LIMIT); }
void RequireRoomForStamina(const Player& player) {
  Require(HasRoomForStamina(player), "これ以上、スタミナを回復できません。");
}

CommonBoxEmblem& EmblemOf(const Player& player, const String& id) {
  auto emblem = FindById(player.emblems, &CommonBoxEmblem::MasterEmblemId, id);
  Require(static_cast<bool>(emblem), "その称号は持っていません。");
  return *emblem;
}

}  // namespace

Ref<CommonUserLevelAndStamina> UserParamOf(const Player& player) {
  StaminaState stamina = player.Stamina();
  return New<CommonUserLevelAndStamina>(player.Level(), player.exp, stamina.max, stamina.amount, stamina.at);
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
  Require(length >= ConstantOf(shortest) && length <= ConstantOf(longest), "文字数が正しくありません。");
  Require(!ConstantOf(shortest) || !IsBlankText(text), "空白だけでは登録できません。");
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
                             .WornEmblemId = player.emblem,
                             .MaxCombatPower = static_cast<std::int32_t>(player.bestPower)});
  if (in.Header) out.HeaderArray[0]->ZuvePointBonusRate = ZuvePointBonus(player);
  if (in.GameMissionInfo) out.GameMissionInfo = MissionSummary(player);
  if (in.QuestOrder) out.QuestOrderInfo = DrawAndCountOrders(player);
  if (in.BoxRider) {
    out.BoxRiderArray = {RiderViews(player)};
    out.BoxRiderStockTavrinsArray = StockViews(player);
  }
  if (in.BoxItem) out.BoxItemArray = {ItemsView(player)};
  if (in.BoxEgg) out.BoxEggArray = {EggViews(player)};
  if (in.BoxCityBless) out.BoxCityBlessArray = {CityBlessViews(player)};
  if (in.BoxEmblem) out.BoxEmblemArray = {player.emblems.ToArray()};
  if (in.Accessory) out.BoxAccessoryArray = {AccessoryViews(player)};
  if (in.TavrinProficiency) out.TavrinProficiencyInfo->ProficiencyArray = ProficiencyViews(player);
  for (auto& present : player.presents) out.NewPresentCount += in.NewPresent && present->ExpireAt >= Now();
}

// ---- stamina

VELDEN_RULE(UserStaminaBuy) {
  Require(in.Amount > 0, "回復する回数が正しくありません。");
  for (std::uint32_t i = 0; i < in.Amount; ++i) {
    RequireRoomForStamina(player);
    player.GiveStamina(player.Stamina().max);
  }
  PayAndEarnZuve(player, {Orbs(ConstantOf(EnumConfig::STAMINA_BUY_VALUE) * in.Amount)});
  out.UserParam = UserParamOf(player);
}

VELDEN_RULE(UserStaminaItemUse) {
  auto remedy = MasterItemStamina::Instance().Get(in.MasterStaminaId);
  Require(in.Amount > 0 && remedy->End >= Now(), "そのアイテムは使えません。");
  RequireRoomForStamina(player);
  for (std::uint32_t i = 0; i < in.Amount && HasRoomForStamina(player); ++i) {  // items that would add nothing are kept
    player.Take({{EnumItemType::STAMINA, remedy->Id}});
    player.GiveStamina(remedy->Effect);
  }
  out.UserParam = UserParamOf(player);
}

// ---- the profile

VELDEN_RULE(UserProfile) {
  out.PlayerName = player.name;
  out.PlayerLevel = player.Level();
  out.GameId = GameId;
  out.FriendId = FriendId;
  out.CommentMessage = player.comment;
  out.Trophy = TrophiesOf(player);
  out.MaxTotalCombatPower = player.bestPower;
  AddNewLikesAndFollowers(player);
  out.FollowCount = static_cast<std::uint32_t>(FollowedPlayers(player).size());
  out.FollowerCount = static_cast<std::uint32_t>(FollowersOf(player).size());
  out.TotalLikedCount = player.likeCount;
}

VELDEN_RULE(UserOtherProfile) {
  using enum EnumRelation;
  PlayerNo who = PlayerByUserId(player, in.TargetUserId);
  out = ViewOf<OutputUserOtherProfile>(player, who, out);
  auto count = [&](std::uint32_t occasion, std::uint32_t most) { return FixedRandom(who, occasion, most); };
  std::uint32_t level = out.PlayerLevel;
  *out.Trophy = {level * 3 + count(1, 10), level + count(2, 10), level / 3 + count(3, 3), level / 20};
  auto isRelated = [&](EnumRelation side) { return out.Relation == Number(side) || out.Relation == Number(PAIR); };
  out.FollowCount = count(4, 100) + isRelated(FOLLOWER);
  out.FollowerCount = count(5, level * 20) + isRelated(FOLLOW);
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
  auto tavrin = FindTavrin(player, in.RiderCategoryId, in.TavrinId);
  Require(tavrin && tavrin->slot, "そのタッグは選べません。");
  player.favoriteRider = in.RiderCategoryId;
  player.favoriteTavrin = in.TavrinId;
  NoteDeed(player, Deed::FAVORITE_TAG_SET);
}

VELDEN_RULE(UserEmblem) {
  PlayerNo who = PlayerByUserId(player, in.TargetUserId);
  if (who == Self)
    out.BoxEmblemArray = player.emblems.ToArray();
  else
    for (const String& id : EmblemsOf(who)) Append(out.BoxEmblemArray, {id, true});
}

VELDEN_RULE(UserSetEmblem) { player.emblem = EmblemOf(player, in.MasterEmblemId).MasterEmblemId; }

VELDEN_RULE(BoxEmblemCheck) {
  for (const String& id : in.MasterEmblemIdListArray) EmblemOf(player, id).IsChecked = true;
}

}  // namespace velden::sandbox
