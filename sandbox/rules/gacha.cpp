// The gacha: banners with their limits and steps, draws, and redraws that are held until the player keeps them.
#include <algorithm>

#include "api/gacha/gacha_calls.h"
#include "api/tutorial/tutorial_steps.h"
#include "basics/id.h"
#include "master/gacha/gacha_effects.h"
#include "master/riders/riders.h"
#include "master/system/tutorial.h"
#include "master/system/user.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/stored_player.h"
#include "sandbox/player/zuve.h"
#include "sandbox/rules/gacha_pools.h"
#include "sandbox/rules/missions.h"
#include "sandbox/rules/user.h"
#include "state/economy/draw_options.h"
#include "state/economy/zuve_points.h"
#include "state/velden_manager.h"

namespace velden::sandbox {
namespace {

using Step = EnumTutorialStep;

EnumGachaType TypeOf(const MasterGachaRecord& gacha) { return static_cast<EnumGachaType>(gacha.Type); }
bool IsInTutorial(const Player& player) { return player.tutorialStep != Number(Step::TUTORIAL_COMPLETE); }

std::vector<Ref<GachaOptionRow>> OptionsOf(const MasterGachaRecord& gacha) {
  std::vector<Ref<GachaOptionRow>> options;
  for (const String& id : OptionColumnsOf(gacha))
    if (IsId(id)) options.push_back(GachaOptionRow::Of(gacha, id));
  return options;
}

// ---- banners

struct Tally {  // the counter of an option's draws, or of all steps of a banner
  String key;
  Period period;
};
Tally TallyOf(const MasterGachaRecord& gacha, const GachaOptionRow& option) {
  String key = "gacha/" + (TypeOf(gacha) == EnumGachaType::STEP ? gacha.Id : option.Id);
  if (option.LimitReset == EnumGachaLimitReset::DAY) return {key, Period::DAY};
  return {key, option.LimitReset == EnumGachaLimitReset::WEEK ? Period::WEEK : GachaPeriodOf(gacha)};
}
std::uint32_t DrawCountOf(const Player& player, const MasterGachaRecord& gacha, const GachaOptionRow& option) {
  Tally tally = TallyOf(gacha, option);
  return player.Count(tally.key, tally.period);
}
void CountDraw(Player& player, const MasterGachaRecord& gacha, const String& paramId) {
  Tally tally = TallyOf(gacha, *GachaOptionRow::Of(gacha, paramId));
  player.AddCount(tally.key, tally.period);
}
// A redraw is over when a result is kept.
Tally TallyOfKept(const MasterGachaRecord& gacha) { return {"gacha/kept/" + gacha.Id, GachaPeriodOf(gacha)}; }

Item PriceOf(const GachaOptionRow& option) {
  return {static_cast<EnumItemType>(option.PaymentType), option.PaymentId, option.Price};
}

std::uint32_t ZuvePointsOf(const Player& player, const GachaOptionRow& option) {
  if (PriceOf(option).type != EnumItemType::ORB) return 0;
  VeldenManager::state->zuvePointBonusRate = ZuvePointBonus(player);
  return ZuvePointCommon::PointsFor(option.Price);
}

bool IsUnlocked(const Player& player, const MasterGachaRecord& gacha) {
  if (gacha.DisplayCondition != Number(EnumUserConditionType::QUEST)) return true;
  auto condition = MasterUserConditionQuest::Instance().Get(gacha.DisplayConditionParam);
  return player.HasCleared(static_cast<EnumQuestCategory>(condition->QuestCategory), condition->QuestId);
}

// In the tutorial only the banner of the last step reached is offered, and such banners are offered to nobody else.
bool IsOffered(const Player& player, const MasterGachaRecord& gacha) {
  String due;
  bool isOfTutorial = false;
  for (auto& row : MasterTutorialGacha::Instance().Records()) {
    if (row.TutorialStep <= player.tutorialStep) due = row.MasterGachaId;
    if (row.MasterGachaId == gacha.Id) isOfTutorial = true;
  }
  if (IsInTutorial(player)) return gacha.Id == due;
  return !isOfTutorial && (gacha.DisplayWhenLocked || IsUnlocked(player, gacha));
}

// A banner that is used up for the rest of its term has no options. The tutorial's banners keep theirs, which its guide
// still needs.
Ref<CommonGachaInfo> BannerView(const Player& player, const MasterGachaRecord& gacha) {
  TimeWindow term = Current(GachaPeriodOf(gacha));
  auto offers = Records<CommonGachaOption>::Empty();
  auto addOffer = [&](const GachaOptionRow& option, std::uint32_t played) -> CommonGachaOption& {
    return Append(offers, {.GachaOptionId = option.Id,
                           .Price = option.Price,
                           .PlayedCount = played,
                           .CommentText = option.CommentText,
                           .ZuvePoint = ZuvePointsOf(player, option)});
  };

  auto options = OptionsOf(gacha);
  std::uint32_t rounds = 0;
  bool isUsedUp = true;
  if (TypeOf(gacha) == EnumGachaType::STEP) {
    std::uint32_t steps = options.size(), draws = DrawCountOf(player, gacha, *options[0]), done = draws % steps;
    CommonGachaOption& next = addOffer(*options[done], done);
    next.StepNo = done + 1;
    next.MaxStepNo = steps;
    rounds = draws / steps;
    isUsedUp = gacha.MaxRounds && rounds >= gacha.MaxRounds;
  } else if (TypeOf(gacha) == EnumGachaType::RETRY) {
    for (auto& option : options) addOffer(*option, DrawCountOf(player, gacha, *option));
    Tally kept = TallyOfKept(gacha);
    isUsedUp = player.Count(kept.key, kept.period) > 0;
  } else {
    for (auto& option : options) {
      std::uint32_t played = addOffer(*option, DrawCountOf(player, gacha, *option)).PlayedCount;
      bool isRenewed = option->LimitReset != EnumGachaLimitReset::NONE;
      if (!option->LimitNum || played < option->LimitNum || isRenewed) isUsedUp = false;
    }
  }
  if (isUsedUp && !IsInTutorial(player)) offers.Clear();
  return New<CommonGachaInfo>(gacha.Id, gacha.Type, rounds, offers.ToArray(), term.start - 1, term.end + 1,
                              IsUnlocked(player, gacha));
}

Array<Ref<CommonGachaInfo>> BannerViews(const Player& player) {
  auto gachas = MasterGacha::Instance().AllWhere([&](auto& gacha) { return IsOffered(player, gacha); });
  gachas.Sort([](auto& a, auto& b) { return a->SortNumber < b->SortNumber; });
  auto banners = Records<CommonGachaInfo>::Empty();
  for (auto& gacha : gachas)
    if (auto banner = BannerView(player, *gacha); banner->OptionsArray.Count() > 0) banners.Add(banner);
  return banners.ToArray();
}

// ---- draws

Ref<GachaDraw> PayAndDraw(Player& player, const String& gachaId, const String& paramId, bool isRedraw) {
  auto gacha = MasterGacha::Instance().Get(gachaId);
  auto banner = BannerView(player, *gacha);
  auto offer = FindById(banner->OptionsArray, &CommonGachaOption::GachaOptionId, paramId);
  Require(
      offer && banner->IsEnabled && IsOffered(player, *gacha) && isRedraw == (TypeOf(*gacha) == EnumGachaType::RETRY),
      "このガチャは引けません。");
  auto option = GachaOptionRow::Of(*gacha, paramId);
  Tally kept = TallyOfKept(*gacha);
  Require((!option->LimitNum || offer->PlayedCount < option->LimitNum) && !player.Count(kept.key, kept.period),
          "引ける回数の上限に達しています。");
  PayAndEarnZuve(player, {PriceOf(*option)});
  return DrawAtRates(player, gachaId, *RatesOf(player, *gacha, paramId));
}

std::uint32_t EffectScoreOf(const MasterGachaRecord& gacha, const MasterRiderRecord& rider) {
  std::uint32_t isPickup = IsPickupOf(gacha, rider.Id);
  for (auto& row : MasterGachaEffectScore::Instance().Records())
    if (row.RiderRarityId == rider.MasterRiderRarityId && row.IsPickup == isPickup) return row.Score;
  return 0;
}

// A rider whom the player already has becomes gems and a scale.
CommonGachaDrawnItem GiveDrawnRider(Player& player, const Ref<MasterGachaRecord>& gacha, const String& riderId) {
  auto rider = MasterRider::Instance().Get(riderId);
  auto received = player.Give({{EnumItemType::RIDER, riderId}})[0];
  CommonGachaDrawnItem result{.ItemId = riderId,
                              .ItemType = received->ItemType,
                              .ConvertedItemId = NoId,
                              .Amount = 1,
                              .IsNew = received->IsNew,
                              .EffectScore = gacha ? EffectScoreOf(*gacha, *rider) : 0};
  if (received->ConvertedToArray.IsNullOrEmpty()) return result;
  auto& gems = *received->ConvertedToArray[0];
  result.ConvertedItemId = gems.ItemId;
  result.ConvertedItemType = gems.ItemType;
  result.ConvertedAmount = gems.Amount;
  result.AddedScaleAmount = 1;
  player.Give({{EnumItemType::RIDER_SCALE, riderId, result.AddedScaleAmount}});
  return result;
}

// Gives the player what was drawn, and counts the draw. The banner may have left the tables while the draw was held.
template <class Output>
void GiveDraw(Player& player, const GachaDraw& draw, Output& out) {
  auto gacha = MasterGacha::Instance().Find(draw.gachaId);
  for (const String& rider : draw.riders) Append(out.ResultArray, GiveDrawnRider(player, gacha, rider));
  Items bonuses;
  for (auto& bonus : draw.bonuses) bonuses.push_back(*bonus);
  out.BonusArray = player.Give(bonuses);
  if (gacha && TypeOf(*gacha) == EnumGachaType::RETRY) {
    Tally kept = TallyOfKept(*gacha);
    player.AddCount(kept.key, kept.period);
  } else if (gacha && std::ranges::count(OptionColumnsOf(*gacha), draw.paramId)) {
    CountDraw(player, *gacha, draw.paramId);
  }
  NoteDeed(player, Deed::GACHA_EXECUTE, draw.riders.Count());
}

template <class Output>
void AcceptHeldDraw(Player& player, Output& out) {
  Require(player.heldDraw != nullptr, "確定できるガチャの結果がありません。");
  GiveDraw(player, *std::exchange(player.heldDraw, nullptr), out);
}

template <class Output>  // fills the answer as if the result were kept
void ShowHeldDraw(const Player& player, Output& out) {
  Player copy = CopyOf(player);
  AcceptHeldDraw(copy, out);
}

// Replaces the held draw. If that is from another banner, the player gets it first.
template <class Input, class Output>
void HoldDraw(Player& player, const Input& in, Output& out) {
  if (player.heldDraw && player.heldDraw->gachaId != in.MasterGachaId) AcceptHeldDrawIfAny(player);
  player.heldDraw = PayAndDraw(player, in.MasterGachaId, in.GachaOptionId, /*isRedraw=*/true);
  CountDraw(player, *MasterGacha::Instance().Get(in.MasterGachaId), in.GachaOptionId);
  ShowHeldDraw(player, out);
  if (player.tutorialStep == Number(Step::GACHA_TEN_DRAWS_SCENE))
    player.tutorialStep = Number(Step::GACHA_TEN_DRAWS_RESULT);
  out.TutorialStep = player.tutorialStep;
}

void RequireStep(bool isDue) { Require(isDue, "チュートリアルの進行が一致しません。"); }

}  // namespace

// In the tutorial the result stays undecided, and is shown again.
void AcceptHeldDrawIfAny(Player& player) {
  OutputGachaRetryDecide kept;
  if (player.heldDraw && !IsInTutorial(player)) AcceptHeldDraw(player, kept);
}

VELDEN_RULE(GachaList) { out.ResultArray = BannerViews(player); }
VELDEN_RULE(TutorialGachaList) { out.ResultArray = BannerViews(player); }

VELDEN_RULE(GachaProbDetail) {
  auto gacha = MasterGacha::Instance().Get(in.MasterGachaId);
  CommonGachaRates& rates = Append(out.ResultArray, {.MasterGachaId = gacha->Id, .GachaType = gacha->Type});
  for (auto& option : OptionsOf(*gacha)) Append(rates.OptionsArray, *RatesOf(player, *gacha, option->Id));
}

VELDEN_RULE(GachaExecute) {
  std::uint32_t powerBefore = TotalCombatPower(player);
  GiveDraw(player, *PayAndDraw(player, in.MasterGachaId, in.GachaOptionId, /*isRedraw=*/false), out);
  FillCombatPower(player, powerBefore, out);
  for (auto& result : out.ResultArray)
    if (result->IsNew) Append(out.UpdateRidersArray, *RiderView(player, RiderOf(player, result->ItemId)));
  out.UpdateItems = ItemsView(player);
  out.GachaInfo = BannerView(player, *MasterGacha::Instance().Get(in.MasterGachaId));
  out.ZuvePointBonusRate = ZuvePointBonus(player);
}

VELDEN_RULE(TutorialGachaExecute) {
  std::uint32_t powerBefore = TotalCombatPower(player);
  if (player.tutorialStep == Number(Step::GACHA_SCENE)) {
    GiveDraw(player, *PayAndDraw(player, in.MasterGachaId, in.GachaOptionId, /*isRedraw=*/false), out);
    out.TutorialStep = player.tutorialStep = Number(Step::GACHA_TUTORIAL_COMPLETE);
  } else {
    RequireStep(player.tutorialStep == Number(Step::GACHA_TEN_DRAWS_SCENE));
    HoldDraw(player, in, out);
  }
  FillCombatPower(player, powerBefore, out);
}

VELDEN_RULE(GachaRetryExecute) { HoldDraw(player, in, out); }

VELDEN_RULE(GachaRetryDecide) {
  RequireStep(!IsInTutorial(player));
  AcceptHeldDraw(player, out);
}

VELDEN_RULE(TutorialGachaRetryDecide) {
  RequireStep(player.tutorialStep == Number(Step::GACHA_TEN_DRAWS_RESULT));
  AcceptHeldDraw(player, out);
  out.TutorialStep = player.tutorialStep = Number(Step::GACHA_TEN_DRAWS_COMPLETE);
}

VELDEN_RULE(TutorialGachaRetryResult) {
  ShowHeldDraw(player, out);
  out.MasterGachaId = player.heldDraw->gachaId;
}

}  // namespace velden::sandbox
