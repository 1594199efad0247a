#include "home/ranking/power_ranking_modal.h"

#include "api/friend/friend_calls.h"
#include "api/shared/shared.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/fade.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "home/menu/menu_manager.h"
#include "net/answer_check.h"
#include "net/request_task.h"
#include "net/web_request_manager.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(PowerRankingModalController)

using enum POWER_RANKING_TYPE;

namespace {

constexpr POWER_RANKING_TYPE Tabs[] = {ALL, GROUP, FRIEND};
bool IsOfGroup(POWER_RANKING_TYPE type) { return type == GROUP || type == GROUP_PRE; }

}  // namespace

void PowerRankingModalController::Open() {
  if (auto menu = MenuManager::Kept()) {
    _isFromHome = menu->IsDirectCombatGroupRankingPage;
    menu->gameObject().Destroy();
  }
  FadeInOut::Instance()->ForceOut(0, 0, 0);
  if (_isFromHome) OpenList::Of(gameObject()).way = [this] { return GoToSceneBefore(this); };
  _package077Controller->gameObject().SetActive(false);
  DispObjectReset();
  if (_isFromHome) _tabs->Select(1);
  BindButtons();
  BindGroupHeader();
  OpenTab(_isFromHome ? GROUP : ALL);
}

void PowerRankingModalController::BindButtons() {
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    OpenTab(Tabs[tab]);
  }));
  constexpr auto Step = Se::SND_SYSTEM_CURSOR, Leap = Se::SND_SYSTEM_RESET;
  auto pageInfo = [this] { return _powerRankingListInfo.PageInfo; };
  OnClick(_btn013, [this, pageInfo] { OnPageButton(Step, static_cast<std::uint32_t>(pageInfo()->Prev)); });
  OnClick(_btn014, [this, pageInfo] { OnPageButton(Step, static_cast<std::uint32_t>(pageInfo()->Next)); });
  OnClick(_btn075, [this] { OnPageButton(Leap, DEFAULT_PAGE_NO); });
  OnClick(_btn076, [this] { OnPageButton(Leap, _powerRankingListInfo.LastPage()); });
  OnClick(_btn015, &PowerRankingModalController::OnJumpButton);
}

void PowerRankingModalController::OpenTab(POWER_RANKING_TYPE type) {
  StartTask(type == GROUP ? OnGroupUserRankClicked() : DataLoad(type, _pageNo));
}

void PowerRankingModalController::OnPageButton(std::int32_t se, std::uint32_t pageNo) {
  PlaySe(se);
  StartTask(DataLoad(ALL, pageNo));
}

Task PowerRankingModalController::OnJumpButton() {
  PlaySe(Se::SND_SYSTEM_RESET);
  bool isElsewhere = _currentRankingTab == ALL && _pageNo != _powerRankingListInfo.MyPage();
  if (isElsewhere && !co_await Load(ALL, CombatPowerListAtMeRequestTask())) co_return;
  _verticalController->ChangeMyPlayer(_powerRankingListInfo.MyData->UserId);
}

// ---- loading

Ref<RequestTask> PowerRankingModalController::CombatPowerAllListRequestTask(std::uint32_t pageNo) {
  return MakeRequest<OutputCombatPowerList>(
      InputCombatPowerList{pageNo},
      Guard(this, [this, pageNo](const Ref<OutputCombatPowerList>& answer) { KeepAll(*answer, pageNo); }));
}

Ref<RequestTask> PowerRankingModalController::CombatPowerListAtMeRequestTask() {
  return MakeRequest<OutputCombatPowerListAtMe>(
      InputCombatPowerListAtMe{},
      Guard(this, [this](const Ref<OutputCombatPowerListAtMe>& answer) { KeepAll(*answer, answer->MyPage()); }));
}

Ref<RequestTask> PowerRankingModalController::CombatPowerFriendListRequestTask() {
  return MakeRequest<OutputFriendFollowsRanking>(
      InputFriendFollowsRanking{},
      Guard(this, [this](const Ref<OutputFriendFollowsRanking>& answer) { KeepFriends(answer); }));
}

void PowerRankingModalController::KeepAll(const OutputCombatPowerList& answer, std::uint32_t pageNo) {
  answer.Check();
  _powerRankingListInfo = {answer};
  _pageNo = pageNo;
}

void PowerRankingModalController::KeepFriends(const Ref<OutputFriendFollowsRanking>& answer) {
  CheckWhole(answer);
  auto* own = answer->RankingInfosArray.Find(
      [](auto& entry) { return static_cast<EnumRelation>(entry->Relation) == EnumRelation::OWN; });
  CheckThat(own, "the player is missing among his friends");
  _powerRankingListInfo = {{.MyData = *own, .RankingInfosArray = answer->RankingInfosArray}};
}

Task PowerRankingModalController::DataLoad(POWER_RANKING_TYPE type, std::uint32_t pageNo) {
  auto request = type == ALL      ? CombatPowerAllListRequestTask(pageNo)
                 : type == FRIEND ? CombatPowerFriendListRequestTask()
                                  : CombatPowerGroupListRequestTask(/*isPre=*/type == GROUP_PRE);
  co_await Load(type, request).IgnoringResult();
}

// After a failure, which the player has been shown, all is as it was and can be loaded again.
TaskOf<bool> PowerRankingModalController::Load(POWER_RANKING_TYPE type, Ref<RequestTask> request) {
  while (LoadingDisp::IsShowMiniLoading()) co_await NextFrame();
  LoadingHold loading;
  bool hasCome = co_await WebRequestManager::OrderExecute(this, {request});
  if (FadeInOut::Instance()->IsFadeOutEnd())
    FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
  if (hasCome) {
    _currentRankingTab = type;
    UpdateItem();
  } else {
    ShowFailure(type);
  }
  co_return hasCome;
}

// What is shown stays, unless it belongs under another tab.
void PowerRankingModalController::ShowFailure(POWER_RANKING_TYPE type) {
  bool isOfShownTab = type == _currentRankingTab || (IsOfGroup(type) && IsOfGroup(_currentRankingTab));
  if (isOfShownTab && _powerRankingListInfo.MyData) return;
  _currentRankingTab = type;
  _powerRankingListInfo = {};
  DispObjectReset();
  _noRankingText->text = "読み込めませんでした。";
}

// ---- showing

void PowerRankingModalController::UpdateItem() {
  constexpr const char* _rankingNameLabel[] = {"あなたの全体戦力ランキング順位", "あなたのグループ戦力ランキング順位",
                                               "前回のランキング順位", "あなたのフレンド戦力ランキング順位"};
  const PowerRankingListInfo& list = _powerRankingListInfo;
  DispObjectReset();
  _currentUserRanking->text = _rankingNameLabel[static_cast<int>(_currentRankingTab)];
  if (list.MyData) {
    _package077Controller->gameObject().SetActive(true);
    _package077Controller->SetInfo(list.RowOf(list.MyData, _currentRankingTab), /*isMyPlayer=*/true,
                                   /*isProfileBtn=*/false);
  }
  _verticalController->Set(list, _currentRankingTab, &gameObject());
  ShowPaging();
}

// Of a group whoever takes no part in it sees nothing.
void PowerRankingModalController::DispObjectReset() {
  const PowerRankingListInfo& list = _powerRankingListInfo;
  bool isOfGroup = IsOfGroup(_currentRankingTab), isShown = isOfGroup ? list.IsRanked() : bool(list.MyData);
  _groupHeader->gameObject().SetActive(isOfGroup && list.MyData);
  _myInfoRoot->SetActive(isShown);
  _rankingListRoot->SetActive(isShown);
  _noRankingRoot->SetActive(!isShown);
  _pagerRoot->SetActive(isShown && _currentRankingTab == ALL);
}

void PowerRankingModalController::ShowPaging() {
  const PowerRankingListInfo& list = _powerRankingListInfo;
  std::uint32_t last = list.LastPage();
  _currentPageText->text = ToText(_pageNo);
  _lastPageText->text = ToText(last);
  _btn075->interactable = _btn013->interactable = _pageNo > DEFAULT_PAGE_NO;
  _btn014->interactable = _btn076->interactable = _pageNo < last;
  _btn015->interactable = _currentRankingTab != ALL || (!list.IsOutOfRange(*list.MyData) && list.MyPage() <= last);
}

}  // namespace velden
