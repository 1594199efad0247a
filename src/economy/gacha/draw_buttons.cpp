// A banner's draw buttons: what they say and cost, and when they are locked.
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

void CopyOptionRow(DrawOption& button, const MasterGachaRecord& gacha) {
  auto option = GachaOptionRow::Of(gacha, button._gachaParamId);
  if (!option) return;
  button._buttonName = option->DisplayName;
  button._paymentType = static_cast<EnumItemType>(option->PaymentType);
  button._paymentId = option->PaymentId;
  button._limitCount = option->LimitNum;
}

// What the servers say of the option, and the counts of its balloon.
void CopyOffer(DrawOption& button, const MasterGachaRecord& gacha, const CommonGachaInfo& banner,
               const CommonGachaParam& offer) {
  button._zuvePoints = offer.ZuvePoint;
  button._price = offer.Price;
  button._playedCount = offer.PlayedCount;
  button._commentText = offer.CommentText;
  button._term = {.end = banner.EndDate - 1};  // the date itself is past it
  button._hasDrawsLeft = button._limitCount < 1 || button._playedCount < button._limitCount;

  std::int64_t left = 0;
  button._limitText = "";
  if (IsStepUp(gacha) && gacha.LoopNum) {
    button._limitText = Format("{0}周限定！", gacha.LoopNum);
    left = (std::int64_t{gacha.LoopNum} - banner.LoopCount) * offer.MaxStepNo - offer.PlayedCount;
  } else if (button._limitCount > 0 && static_cast<EnumGachaType>(gacha.Type) != EnumGachaType::RETRY) {
    button._limitText = Format("{0}回限定！", button._limitCount);
    left = button._limitCount - button._playedCount;
  }
  button._leftText = left > 0 ? Format("残り{0}回", left) : "";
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
  auto buttons = List<Ref<DrawOption>>::Empty();
  auto banner = BannerOf(gachaId);
  auto gacha = banner ? GetMasterGacha(gachaId) : nullptr;
  if (!gacha) return buttons;
  for (auto& offer : OffersOf(*gacha, *banner)) {
    if (buttons.Count() == MostButtons) break;
    auto button = New<DrawOption>(gacha->Id, offer->GachaParamId, gacha->DisplayName);
    CopyOptionRow(*button, *gacha);
    CopyOffer(*button, *gacha, *banner, *offer);
    buttons.Add(button);
  }
  return buttons;
}

Ref<DrawOption> GachaCommon::RefreshLastOption() {
  DrawOption& button = *LastOption;
  auto listed = FindById(VeldenManager::state->shops->GachaList, &CommonGachaInfo::MasterGachaId, button._gachaId);
  if (!listed || listed->ParamsArray.IsNullOrEmpty()) {
    button._isAffordable = button._hasDrawsLeft = false;
    button._commentText = button._limitText = button._leftText = "";
    return LastOption;
  }

  auto gacha = MasterGacha::Instance().Get(button._gachaId);
  auto type = static_cast<EnumGachaType>(gacha->Type);
  auto& offers = listed->ParamsArray;
  auto same = FindById(offers, &CommonGachaParam::GachaParamId, button._gachaParamId);
  const CommonGachaParam& offer = same && type != EnumGachaType::STEP ? *same : *offers[0];

  bool isTutorialRedraw =
      type == EnumGachaType::RETRY &&
      VeldenManager::state->TutorialStep == static_cast<std::uint32_t>(EnumTutorialStep::GACHA_RESULT_10REN);
  if (type == EnumGachaType::STEP || isTutorialRedraw) {
    if (type == EnumGachaType::STEP || button._gachaParamId.IsNullOrEmpty()) button._gachaParamId = offer.GachaParamId;
    CopyOptionRow(button, *gacha);
  }
  CopyOffer(button, *gacha, *listed, offer);
  if (type == EnumGachaType::RETRY && button._limitCount > 0) {  // which counts the draws until one is kept
    button._limitText = "引き直し";
    button._leftText = Format("残り{0}回", button._limitCount - button._playedCount);
  }
  if (type == EnumGachaType::STEP)
    button._buttonName = offer.StepNo == 1 ? "初めのステップ" : "次のステップ";
  else
    button._buttonName = type == EnumGachaType::RETRY ? "引き直す" : "再挑戦";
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
  SubScreen<ZuveModalController> modal(ZuveModalController::PREFAB);
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  modal->Open(itemType, itemId, titleText, amount, zuvePoint, draw, bonusPercent);
  modal->SetWarning(warning);
  co_await modal.Closed();
}

}  // namespace velden
