// A banner's draw options: what they say and cost, and when they are locked.
#include "api/gacha/gacha.h"
#include "api/tutorial/tutorial_steps.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/holdings.h"
#include "economy/zuve/draw_confirmation.h"
#include "engine/values/find_by_id.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "master/quests/quest_families.h"
#include "master/system/user.h"
#include "sound/se.h"
#include "state/belongings.h"
#include "state/economy/draw_options.h"
#include "state/quest/quest_names.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

constexpr int MostButtons = 3;

void CopyOptionRow(DrawOption& option, const MasterGachaRecord& gacha) {
  auto row = GachaOptionRow::Of(gacha, option._gachaParamId);
  if (!row) return;
  option._buttonName = row->DisplayName;
  option._paymentType = static_cast<EnumItemType>(row->PaymentType);
  option._paymentId = row->PaymentId;
  option._limitCount = row->LimitNum;
}

// What the servers say of the option, and the counts of its balloon.
void CopyOffer(DrawOption& option, const MasterGachaRecord& gacha, const CommonGachaInfo& banner,
               const CommonGachaParam& offer) {
  option._zuvePoints = offer.ZuvePoint;
  option._price = offer.Price;
  option._playedCount = offer.PlayedCount;
  option._commentText = offer.CommentText;
  option._term = {.end = banner.EndDate - 1};  // the date itself is past it
  option._hasDrawsLeft = option._limitCount < 1 || option._playedCount < option._limitCount;

  std::int64_t remaining = 0;
  option._limitText = "";
  if (IsStepUp(gacha) && gacha.LoopNum) {
    option._limitText = Format("{0}周限定！", gacha.LoopNum);
    remaining = (std::int64_t{gacha.LoopNum} - banner.LoopCount) * offer.MaxStepNo - offer.PlayedCount;
  } else if (option._limitCount > 0 && static_cast<EnumGachaType>(gacha.Type) != EnumGachaType::RETRY) {
    option._limitText = Format("{0}回限定！", option._limitCount);
    remaining = option._limitCount - option._playedCount;
  }
  option._remainingText = remaining > 0 ? Format("残り{0}回", remaining) : "";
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
    auto option = New<DrawOption>(gacha->Id, offer->GachaParamId, gacha->DisplayName);
    CopyOptionRow(*option, *gacha);
    CopyOffer(*option, *gacha, *banner, *offer);
    options.Add(option);
  }
  return options;
}

Ref<DrawOption> GachaCommon::RefreshLastOption() {
  DrawOption& option = *LastOption;
  auto listed = FindById(VeldenManager::state->shops->GachaList, &CommonGachaInfo::MasterGachaId, option._gachaId);
  if (!listed || listed->ParamsArray.IsNullOrEmpty()) {
    option._isAffordable = option._hasDrawsLeft = false;
    option._commentText = option._limitText = option._remainingText = "";
    return LastOption;
  }

  auto gacha = MasterGacha::Instance().Get(option._gachaId);
  auto type = static_cast<EnumGachaType>(gacha->Type);
  auto& offers = listed->ParamsArray;
  auto same = FindById(offers, &CommonGachaParam::GachaParamId, option._gachaParamId);
  const CommonGachaParam& offer = same && type != EnumGachaType::STEP ? *same : *offers[0];

  bool isTutorialRedraw =
      type == EnumGachaType::RETRY &&
      VeldenManager::state->TutorialStep == static_cast<std::uint32_t>(EnumTutorialStep::GACHA_TEN_DRAWS_RESULT);
  if (type == EnumGachaType::STEP || isTutorialRedraw) {
    if (type == EnumGachaType::STEP || option._gachaParamId.IsNullOrEmpty()) option._gachaParamId = offer.GachaParamId;
    CopyOptionRow(option, *gacha);
  }
  CopyOffer(option, *gacha, *listed, offer);
  if (type == EnumGachaType::RETRY && option._limitCount > 0) {  // which counts the draws until one is kept
    option._limitText = "引き直し";
    option._remainingText = Format("残り{0}回", option._limitCount - option._playedCount);
  }
  if (type == EnumGachaType::STEP)
    option._buttonName = offer.StepNo == 1 ? "初めのステップ" : "次のステップ";
  else
    option._buttonName = type == EnumGachaType::RETRY ? "引き直す" : "再挑戦";
  return LastOption;
}

bool GachaCommon::IsStillOffered(const DrawOption& option) {
  auto now = FindById(OptionsOf(option._gachaId), &DrawOption::_gachaParamId, option._gachaParamId);
  return now && now->_hasDrawsLeft && now->_price == option._price && now->_term == option._term;
}

bool GachaCommon::IsLocked(const String& gachaId) {
  auto banner = BannerOf(gachaId);
  if (!banner) return true;
  if (banner->IsEnable) return false;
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
  if (OrbsFor(paymentId) >= price) return true;
  popupMessage = String(paymentId == "2" ? "有償" : "") + "オーブが不足しています。\nオーブを購入しますか？";
  return false;
}

Task GachaCommon::ConfirmDraw(String titleText, EnumItemType itemType, String itemId, std::int32_t amount,
                              std::int32_t zuvePoint, Func<TaskOf<bool>> draw, std::uint32_t bonusPercent,
                              String warning) {
  SubScreen<DrawConfirmationModal> modal(DrawConfirmationModal::PREFAB);
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  modal->Open(itemType, itemId, titleText, amount, zuvePoint, draw, bonusPercent);
  modal->SetWarning(warning);
  co_await modal.Closed();
}

}  // namespace velden
