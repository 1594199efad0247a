// A banner's draw options: what they say and cost, and when they are locked.
#include "state/economy/draw_options.h"

#include "api/gacha/gacha.h"
#include "api/tutorial/tutorial_steps.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/holdings.h"
#include "economy/zuve/draw_confirm_modal.h"
#include "engine/values/find_by_id.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "master/quests/quest_families.h"
#include "master/system/user.h"
#include "sound/se.h"
#include "state/economy/shop_item.h"
#include "state/holdings.h"
#include "state/quest/quest_names.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

constexpr int MostButtons = 3;

void CopyOptionRow(DrawOption& option, const MasterGachaRecord& gacha) {
  auto row = GachaOptionRow::Of(gacha, option.gachaParamId);
  if (!row) return;
  option.buttonName = row->DisplayName;
  option.paymentType = static_cast<EnumItemType>(row->PaymentType);
  option.paymentId = row->PaymentId;
  option.limitCount = row->LimitNum;
}

// The servers' comment on the option, and the counts in its balloon.
void CopyOffer(DrawOption& option, const MasterGachaRecord& gacha, const CommonGachaInfo& banner,
               const CommonGachaOption& offer) {
  option.zuvePoints = offer.ZuvePoint;
  option.price = offer.Price;
  option.playedCount = offer.PlayedCount;
  option.commentText = offer.CommentText;
  option.term = {.end = banner.EndDate - 1};  // EndDate is the first moment after it
  // The tutorial's redraws have no limit, and end when one is kept.
  bool isDecided =
      VeldenManager::state->tutorialStep == static_cast<std::uint32_t>(EnumTutorialStep::GACHA_TEN_DRAWS_COMPLETE);
  option.hasDrawsLeft = !isDecided && (option.limitCount < 1 || option.playedCount < option.limitCount);

  std::int64_t remaining = 0;
  option.limitText = "";
  if (IsStepUp(gacha) && gacha.MaxRounds) {
    option.limitText = Format("{0}周限定！", gacha.MaxRounds);
    remaining = (std::int64_t{gacha.MaxRounds} - banner.RoundsPlayed) * offer.MaxStepNo - offer.PlayedCount;
  } else if (option.limitCount > 0 && static_cast<EnumGachaType>(gacha.Type) != EnumGachaType::RETRY) {
    option.limitText = Format("{0}回限定！", option.limitCount);
    remaining = option.limitCount - option.playedCount;
  }
  option.remainingText = remaining > 0 ? Format("残り{0}回", remaining) : "";
}

String NameOfQuest(const MasterUserConditionQuestRecord& condition) {
  auto category = static_cast<EnumQuestCategory>(condition.QuestCategory);
  if (category < EnumQuestCategory::STORY_QUEST || category > EnumQuestCategory::COMMISSION_QUEST) return "";
  const QuestFamily& family = QuestFamily::Of(category);
  auto quest = family.GetQuest(condition.QuestId);
  if (!quest) return "";
  return category == EnumQuestCategory::STORY_QUEST ? StoryQuestName(quest->Id) : quest->DisplayName;
}

}  // namespace

List<Ref<DrawOption>> GachaCommon::OptionsOf(const String& gachaId) {
  auto options = List<Ref<DrawOption>>::Empty();
  auto banner = BannerOf(gachaId);
  auto gacha = banner ? GetMasterGacha(gachaId) : nullptr;
  if (!gacha) return options;
  for (auto& offer : OffersOf(*gacha, *banner)) {
    if (options.Count() == MostButtons) break;
    auto option = New<DrawOption>(gacha->Id, offer->GachaOptionId, gacha->DisplayName);
    CopyOptionRow(*option, *gacha);
    CopyOffer(*option, *gacha, *banner, *offer);
    options.Add(option);
  }
  return options;
}

Ref<DrawOption> GachaCommon::RefreshLastOption() {
  DrawOption& option = *LastOption;
  auto listed = FindById(VeldenManager::state->shops->gachaBanners, &CommonGachaInfo::MasterGachaId, option.gachaId);
  if (!listed || listed->OptionsArray.IsNullOrEmpty()) {
    option.isAffordable = option.hasDrawsLeft = false;
    option.commentText = option.limitText = option.remainingText = "";
    return LastOption;
  }

  auto gacha = MasterGacha::Instance().Get(option.gachaId);
  auto type = static_cast<EnumGachaType>(gacha->Type);
  auto& offers = listed->OptionsArray;
  auto same = FindById(offers, &CommonGachaOption::GachaOptionId, option.gachaParamId);
  const CommonGachaOption& offer = same && type != EnumGachaType::STEP ? *same : *offers[0];

  bool isTutorialRedraw =
      type == EnumGachaType::RETRY &&
      VeldenManager::state->tutorialStep == static_cast<std::uint32_t>(EnumTutorialStep::GACHA_TEN_DRAWS_RESULT);
  if (type == EnumGachaType::STEP || isTutorialRedraw) {
    if (type == EnumGachaType::STEP || option.gachaParamId.IsNullOrEmpty()) option.gachaParamId = offer.GachaOptionId;
    CopyOptionRow(option, *gacha);
  }
  CopyOffer(option, *gacha, *listed, offer);
  if (type == EnumGachaType::RETRY && option.limitCount > 0) {  // the limit counts draws until one is kept
    option.limitText = "引き直し";
    option.remainingText = Format("残り{0}回", option.limitCount - option.playedCount);
  }
  if (type == EnumGachaType::STEP)
    option.buttonName = offer.StepNo == 1 ? "初めのステップ" : "次のステップ";
  else
    option.buttonName = type == EnumGachaType::RETRY ? "引き直す" : "再挑戦";
  return LastOption;
}

bool GachaCommon::IsStillOffered(const DrawOption& option) {
  auto offered = FindById(OptionsOf(option.gachaId), &DrawOption::gachaParamId, option.gachaParamId);
  return offered && offered->hasDrawsLeft && offered->price == option.price && offered->term == option.term;
}

bool GachaCommon::IsLocked(const String& gachaId) {
  auto banner = BannerOf(gachaId);
  if (!banner) return true;
  if (banner->IsEnabled) return false;
  return static_cast<EnumUserConditionType>(GetMasterGacha(gachaId)->DisplayCondition) == EnumUserConditionType::QUEST;
}

String GachaCommon::GetGachaLockMessage(const String& gachaId) {
  auto row = IsLocked(gachaId) ? GetMasterGacha(gachaId) : nullptr;
  if (!row) return "";
  auto condition = MasterUserConditionQuest::Instance().Get(row->DisplayConditionParam);
  return condition ? OpensAfter(NameOfQuest(*condition)) : "";
}

bool GachaCommon::CanPay(EnumItemType paymentType, const String& paymentId, std::int32_t price, String& popupMessage) {
  if (paymentType != EnumItemType::ORB) {
    Log::Warning(UnsupportedPaymentWarning);
    return true;
  }
  if (HeldFor(paymentType, paymentId) >= price) return true;
  popupMessage =
      String(paymentId == ShopPrice::PaidOrbsId ? "有償" : "") + "オーブが不足しています。\nオーブを購入しますか？";
  return false;
}

Task GachaCommon::ConfirmDraw(String titleText, EnumItemType itemType, String itemId, std::int32_t amount,
                              std::int32_t zuvePoint, Func<TaskOf<bool>> draw, std::uint32_t bonusPercent,
                              String warning) {
  SubScreen<DrawConfirmModal> modal(DrawConfirmModal::PREFAB);
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  modal->Open(itemType, itemId, titleText, amount, zuvePoint, draw, bonusPercent);
  modal->SetWarning(warning);
  co_await modal.Closed();
}

}  // namespace velden
