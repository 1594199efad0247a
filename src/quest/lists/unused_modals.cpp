#include "quest/lists/unused_modals.h"

#include "api/quest/quest_request.h"
#include "economy/shop/shop_common.h"
#include "engine/values/progress.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/questions.h"
#include "frame/screens/send_change.h"
#include "sound/se.h"
#include "state/economy/zuve_points.h"
#include "state/holdings.h"
#include "state/quest/quest_nodes.h"

namespace velden {

VELDEN_COMPONENT(FirstRewardModal, "QuestFirstRewardController")
VELDEN_COMPONENT(BuyPlayModal, "QuestLimitEntrustController")

void FirstRewardModal::Init(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount,
                            const String& message) {
  _rewardThumbnail->SetFitted(itemType, itemId, 0, {});
  _amountText->text = ToText(itemAmount);
  _rewardText->text = message;
}

namespace {

struct PurchaseTexts {
  const char *title, *playsFull, *dailyLimit, *question, *useCount;
};
constexpr PurchaseTexts TicketTexts{
    .title = "闘技大会挑戦券 購入",
    .playsFull = "闘技大会挑戦券が上限に達しているため\n購入できません。",
    .dailyLimit = "１日に購入できる上限回数に達したため\n本日これ以上の購入はできません。",
    .question = "オーブ【{0}】個を使用して\n闘技大会挑戦券を１枚購入しますか？",
    .useCount = "本日の購入回数"};
constexpr PurchaseTexts PlayTexts{
    .title = "受注可能回数 回復",
    .playsFull = "受注可能回数が上限に達しているため\n回復できません。",
    .dailyLimit = "１日に回復できる上限回数に達したため\n本日これ以上の回復はできません。",
    .question = "オーブ【{0}】個を使用して\n受注回数を１回復しますか？",
    .useCount = "本日の回復回数"};

}  // namespace

void BuyPlayModal::Initialize() { OnClick(_okButton, &BuyPlayModal::OnClickedOkButton); }

void BuyPlayModal::Open(const Ref<QuestNodeInfo>& questNodeInfo) {
  const CommonQuestNode& node = *questNodeInfo->NodeInfo;
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _category = questNodeInfo->QuestCategory;
  _nodeId = node.Id;
  _term = {node.StartDate, node.EndDate};

  const PurchaseTexts& texts = _category == EnumQuestCategory::BATTLE_ARENA_QUEST ? TicketTexts : PlayTexts;
  bool isFull = Progress{node.PlaysLeft, node.MaxPlays}.IsDone();
  bool isOffered = !isFull && node.AdditionsLeftToday();
  _popTitleText->text = texts.title;
  _popErrorText->text = isFull ? texts.playsFull : texts.dailyLimit;
  _popErrorText->gameObject().SetActive(!isOffered);
  for (GameObject* offer :
       {&_popMainText->gameObject(), _zuvePointBlock.get(), _heldOrbsBlock.get(), &_okButton->gameObject()})
    offer->SetActive(isOffered);
  _useCountBlock->SetActive(!isFull);
  _useCountBlockTitleText->text = texts.useCount;
  _useCountText->text = Format("{0}/{1}", node.AddedToday, node.MaxAddedToday);
  _closeButton->label->text = isOffered ? "キャンセル" : "閉じる";

  if (isOffered) {
    if (std::uint32_t orbs = Holdings::AllOrbs(); orbs < node.AddPrice)
      return void(StartTask(OfferShop(node.AddPrice - orbs)));
    ShowOffer(node.AddPrice, texts.question);
  }
  SetUsualCloseAction();
  ModalOpen();
}

void BuyPlayModal::ShowOffer(std::uint32_t price, const char* question) const {
  std::uint32_t orbs = Holdings::AllOrbs();
  _popMainText->text = Format(question, price);
  _zuvePointText->text = ToText(ZuvePointCommon::PointsFor(price));
  _heldOrbsText->text = ToText(orbs);
  _orbsAfterText->text = ToText(orbs - price);
}

Task BuyPlayModal::OfferShop(std::uint32_t missing) {
  if (co_await AskYesNo("オーブ不足", Format("オーブが【{0}】不足しています。\n購入しますか？", missing)))
    co_await ShopCommon::OpenShop(ShopMode::LUXURY);
  gameObject().Destroy();
}

// After a failure the window stays open for another try, unless the player has paid or the node has closed.
Task BuyPlayModal::OnClickedOkButton() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  auto recovery = QuestRequest::BuyPlays(static_cast<std::uint32_t>(_category), _nodeId, 1, /*isItem=*/false);
  Refresh refresh = Refresh()
                        .Then(QuestRequest::Lists())
                        .Resources({.BoxItem = true, .BoxEmblem = true, .GameMissionInfo = true, .NewPresent = true});
  std::uint32_t orbs = Holdings::AllOrbs();
  RunOutcome outcome = co_await SendChange({recovery}, refresh, Offer{.window = _term});
  if (outcome.leadsToTitle) co_return;
  *result = outcome || Holdings::AllOrbs() != orbs;
  if (*result || !_term.IsOpen()) ModalClose();
}

}  // namespace velden
