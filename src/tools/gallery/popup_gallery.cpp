// Every popup, indicator and fade, to be looked at: ./run PopupGallery
#include "api/box/accessories.h"
#include "economy/stamina/support_request_notice.h"
#include "engine/objects/templates.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/picture_pages_modal.h"
#include "frame/popups/questions.h"
#include "frame/scenes/fade.h"
#include "master/enums/items.h"
#include "master/items/tickets.h"
#include "master/table_define.h"
#include "modes/tower/results/floor_modals.h"
#include "quest/lists/unused_modals.h"
#include "quest/orders/order_difficulty_modal.h"
#include "quest/tickets/ticket_modals.h"
#include "roster/accessories/modals/confirm_modals.h"
#include "roster/accessories/skill_ranks.h"
#include "sound/se.h"
#include "state/quest/quest_nodes.h"
#include "storage/assets/asset_bundle_manager.h"
#include "tools/gallery/gallery.h"

namespace velden {
namespace {

void Show(Popup popup) { popup.CloseWhenAnswered(); }

constexpr const char* Picture = "UI/Title/Image/hills_far";
constexpr const char* LongText =
    "谷の朝は早い。\n鶏が鳴く前に、ライダーたちは寝床を出て、相棒のタヴリンに水をやる。\n風の向きを読み、鞍の革を"
    "確かめ、昨日の傷に薬草を当てる。\n「今日は東へ行こう」と誰かが言えば、みんながうなずく。\n東の森には、まだ"
    "名前のない鳥がいる。\n北の丘には、古い見張り台が残っている。\nそこから見える海は、季節ごとに色を変える。\n"
    "春は若草、夏は空、秋は琥珀、冬は鉛の色だ。\nそして夜になると、たき火のまわりで、また新しい物語が始まる。"
    "\n\n谷の夜は長い。\n年寄りは竜の話をし、\n子どもたちは続きをせがむ。\n火が小さくなるころ、\n誰かが子守歌をうたう"
    "。";

void ShowFirstReward() {
  FillFromFile(MasterItemStamina::Instance());
  auto* panel = Templates::Create<FirstRewardModal>(FirstRewardModal::PREFAB);
  panel->Init(EnumItemType::STAMINA, "stamina_bread", 1200, "初めてのクリア、おめでとう！");
}

void ShowLimitEntrust() {
  auto node = New<QuestNodeInfo>(EnumQuestCategory::DAILY_QUEST);
  *node->NodeInfo = {.PlaysLeft = 1, .MaxPlays = 3, .AddedToday = 2, .MaxAddedToday = 2};
  Templates::Create<BuyPlayModal>(BuyPlayModal::PREFAB)->Open(node);
}

void ShowTicketUse() {
  Templates::Create<QuestTicketUseModal>(QuestTicketUseModal::PREFAB)
      ->Open("遺跡の鍵", 12, 1, "UI/Item/ruins_key", 1'800'000'000, /*isAuto=*/false);
}

void ShowSkillChange() {
  for (const TableEntry* table : AllTables()) FillFromFile(table->Instance());
  CommonBoxAccessory fang{
      .AccessoryId = "acc_1", .MasterAccessoryId = "wolf_fang", .Level = 1, .PassiveSkill = "attack_1"};
  Templates::Create<AccessorySkillChangeConfirmModal>(AccessorySkillChangeConfirmModal::PREFAB)
      ->Init(fang, nullptr, AccessorySkillRanks::SkillItemOf(fang));
}

// The tower's pages that nothing in the game opens.
void ShowTowerPage(const char* name) {
  Templates::Create(String("UI/Tower/Prefab/") + name)->Get<TowerPageModal>()->Open();
}

template <class Notice>
void ShowSupportRequest() {
  Templates::Create<Notice>(Notice::PREFAB)->Open();
}

struct Sample {
  const char* name;
  void (*show)();
};
constexpr Sample Samples[] = {
    {"OK", [] { Tell("お知らせ", "たまごがかえりました。"); }},
    {"はい・いいえ",
     [] {
       Show(
           Popup::YesNo("確認", "このタヴリンを手放しますか？\n手放したタヴリンは戻りません。", {.yesText = "手放す"}));
     }},
    {"三つの答え",
     [] {
       Show(Popup::YesNoCancel("編成の変更", "変更した編成を保存しますか？", {.yesText = "保存", .noText = "破棄"}));
     }},
    {"長い文", [] { Tell("物語", LongText); }},
    {"エラー",
     [] {
       Show(Popup::YesNo("通信エラー", "通信に失敗しました。\n電波の良い場所で、\nもう一度お試しください。",
                         {.yesText = "リトライ", .noText = "タイトル", .isError = true}));
     }},
    {"機能の解放",
     [] {
       Show(Popup::WithPicture("闘技場", "闘技場に挑戦できるようになりました！", Picture, /*asksYesNo=*/true,
                               {.yesText = "見に行く", .noText = "あとで"}));
     }},
    {"機能の解放 (絵なし)",
     [] { Show(Popup::WithPicture("闘技場", "闘技場に挑戦できるようになりました！", "", /*asksYesNo=*/false)); }},
    {"遅れるボタン", [] { Tell("お願い", "最後まで読んでください。", {.buttonDelay = 2}); }},
    {"自動で閉じる", [] { Tell("お知らせ", "二秒後に閉じます。", {.closesItself = true, .closeDelay = 2}); }},
    {"絵つきの説明",
     [] {
       auto* popup = Templates::Create<PicturePagesModal>("UI/Common/Prefab/PopupWithImage");
       popup->ShowPages(
           {{.Title = "たまご", .Text = "冒険で見つけたたまごは、町でかえすことができます。", .ImagePath = Picture},
            {.Title = "タヴリン", .Text = "かえったタヴリンは、ライダーの相棒になります。", .ImagePath = Picture}});
     }},
    {"一覧のある窓",
     [] { Templates::Create<PlainModal>("UI/Developer/Gallery/PresentModal")->Open(Se::SND_SYSTEM_INFOMENU); }},
    {"初回報酬", ShowFirstReward},
    {"受注回数の回復", ShowLimitEntrust},
    {"挑戦券の使用", ShowTicketUse},
    {"オーダーの難易度",
     [] { Templates::Create<QuestOrderDifficultyModal>(QuestOrderDifficultyModal::PREFAB)->Open(); }},
    {"装飾品の能力変更", ShowSkillChange},
    {"塔：守護竜特効", [] { ShowTowerPage("BlessInfoModal"); }},
    {"塔：出会い", [] { ShowTowerPage("EncountInfoModal"); }},
    {"塔：突破報酬", [] { ShowTowerPage("RewardInfoModal"); }},
    {"塔：守護竜との遭遇", [] { ShowTowerPage("DragonEncountModal"); }},
    {"順位報酬", [] { ShowTowerPage("RaidDamageRankRewardModal"); }},
    {"フォローボーナス", [] { ShowTowerPage("FollowBonusModal"); }},
    {"塔：チームの登録", [] { ShowTowerPage("FriendEntryTeamModal"); }},
    {"塔：フレンドとの別れ", [] { ShowTowerPage("FriendReleaseModal"); }},
    {"応援依頼 (探索)", ShowSupportRequest<ExplorationHelpRequestNotice>},
    {"応援依頼 (守護竜戦)", ShowSupportRequest<GuardianHelpRequestNotice>},
    {"中央の読み込み",
     [] {
       LoadingIndicators::IsCenterLoadingShown() ? LoadingIndicators::HideCenterLoading()
                                                 : LoadingIndicators::ShowCenterLoading();
     }},
    {"暗転",
     [] {
       constexpr auto Time = FadeInOut::FADE_TIME::SHORT;
       FadeInOut::Instance()->FadeOut(0, 0, 0, Time, /*fadesMusic=*/false,
                                      [] { FadeInOut::Instance()->FadeIn(0, 0, 0, Time); });
     }},
};

}  // namespace

class PopupGallery : public Component {
 public:
  void Created() override {
    _readContentBefore = std::exchange(AssetBundleManager::readsContent, true);  // nothing has been downloaded
    if (!LoadingIndicators::state->_miniLoading) Templates::Create("UI/Loading/Prefab/LoadingDisp");
    for (const Sample& sample : Samples) OnClick(&AddGalleryButton(*_buttons, sample.name), sample.show);
    OnClick(&AddGalleryButton(*_buttons, "小さな読み込み"),
            [this] { _loading ? _loading.reset() : void(_loading.emplace(/*blocksTouches=*/false)); });
  }
  void Destroyed() override { AssetBundleManager::readsContent = _readContentBefore; }

 private:
  Part<GameObject> _buttons{this, "Buttons"};
  std::optional<LoadingHold> _loading;
  bool _readContentBefore = false;
};
VELDEN_COMPONENT(PopupGallery)

}  // namespace velden
