#include "home/missions/mission_detail_modal.h"

#include "api/mission/game_mission_request.h"
#include "api/mission/mission_calls.h"
#include "api/mission/missions.h"
#include "api/user/user_request.h"
#include "economy/new_belongings.h"
#include "engine/ui/canvas.h"
#include "engine/values/find_by_id.h"
#include "frame/menu/global_menu.h"
#include "frame/popups/questions.h"
#include "frame/screens/open_list.h"
#include "frame/screens/spend.h"
#include "frame/screens/ui_camera.h"
#include "home/missions/beginner_modals.h"
#include "home/missions/mission_common.h"
#include "roster/items/item_get_modal.h"
#include "sound/se.h"
#include "state/home/mission_info.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(TrophyThumbController)
VELDEN_COMPONENT(GameMissionDetailModalController)

namespace {

template <class Modal>
Modal& CreateMissionModal(const String& path) {
  auto file = ResourceLoading::ResourceLoad<TemplateFile>(path);
  Modal* modal = file ? Templates::Create<Modal>(*file) : Templates::Create<Modal>(path);
  DrawWithUICamera(modal->gameObject());
  return *modal;
}

const Array<Ref<CommonGameMissionRecord>>& OpenBeginnerMissions() {
  return VeldenManager::state->missions->GameMissionInfo->EnableBeginnerGameMissionRecordArray;
}

Ref<CommonGameMissionRecord> FinishedBeginnerMission() {
  auto& open = OpenBeginnerMissions();
  auto* finished = open.IsNullOrEmpty() ? nullptr : open.Find([](auto& mission) { return CanReceive(*mission); });
  return finished ? *finished : nullptr;
}

bool IsStillOpen(const CommonGameMissionRecord& mission) {
  auto listed = FindById(OpenBeginnerMissions(), &CommonGameMissionRecord::Id, mission.Id);
  return listed && !listed->IsReceive;
}

// "「最初の一歩」「仲間をきたえよう」"
String NamesOf(const std::vector<String>& missions) {
  String names;
  for (auto& name : missions) names += "「" + name + "」";
  return names;
}

void GoOnAfterReward(const MissionDetailCallbacks& callbacks) {
  if (callbacks.callBack) callbacks.callBack();
  if (OpenBeginnerMissions().IsNullOrEmpty() && callbacks.clearCallBack) callbacks.clearCallBack();
}

Task OfferQuestOrders(MissionDetailCallbacks callbacks) {
  auto offer = Popup::YesNo("クエストオーダー解放！",
                            "クエストオーダーが解放されました。\n毎日掲載されるおすすめのクエストをクリアして\n"
                            "お得に報酬をゲットしよう\n\n\nクエストオーダーへ移動しますか？",
                            {.yesSe = Popup::NOT_PLAY});
  PopupAnswer answer = co_await AnswerTo(std::move(offer));
  if (answer == PopupAnswer::NO) GoOnAfterReward(callbacks);
  if (answer == PopupAnswer::YES && callbacks.goToOrderCallBack) callbacks.goToOrderCallBack();
}

void AnnounceQuestOrders(const MissionDetailCallbacks& callbacks) {
  if (callbacks.homeOrderOpenCallBack) callbacks.homeOrderOpenCallBack();
  PlaySe(Se::SND_SYSTEM_LB_CONTENT_INFO);
  OpenList::Instance()->StartTask(OfferQuestOrders(callbacks));  // the mission's window has closed
}

}  // namespace

void TrophyThumbController::Setup(EnumGameMissionTrophy trophy) {
  Ptr<CanvasGroup> group = gameObject().GetOrAdd<CanvasGroup>();
  group->alpha = 0;
  _itemAmountTxt->text = "×1";
  String path = Format("UI/IconTrophy/Atlas/icon_mission_trophy_0{0}", std::clamp(static_cast<int>(trophy), 1, 4));
  _icon.Load(_iconImg, path, Guard(this, [group] { group->alpha = 1; }));
}

Ptr<GameMissionDetailModalController> GameMissionDetailModalController::Open(EnumGameMissionType type,
                                                                             const Ref<CommonGameMissionRecord>& rcd,
                                                                             MissionDetailCallbacks callbacks) {
  auto& modal = CreateMissionModal<GameMissionDetailModalController>(
      type == EnumGameMissionType::BEGINNER ? BEGINNER_PREFAB : PREFAB);
  modal.Setup(type, rcd, std::move(callbacks));
  return &modal;
}

void GameMissionDetailModalController::Setup(EnumGameMissionType type, const Ref<CommonGameMissionRecord>& rcd,
                                             MissionDetailCallbacks callbacks) {
  _missionRcd = rcd;
  _master = MissionMasterOf(type, rcd->Id);
  _callbacks = std::move(callbacks);
  _titleText->text = MissionTitle(_master.DisplayName);
  _explanationText->text = _master.Description;
  _progressBarCtrl->Setup(rcd->ValueNow, rcd->ValueMax);
  for (auto& reward : rcd->RewardListArray)
    _allThumbnailPrefab.Create(_rewardContent.get())
        ->SetFitted(static_cast<EnumItemType>(reward->ItemType), reward->ItemId, reward->Amount,
                    {.isNoBox = true, .isLvMax = true});
  if (type == EnumGameMissionType::REGULAR) _itemThumbPrefab.Create(_rewardContent.get())->Setup(_master.Trophy);
  if (type == EnumGameMissionType::BEGINNER) SetupBeginner();

  bool receives = type == EnumGameMissionType::BEGINNER && CanReceive(*rcd);
  bool challenges = !rcd->IsReceive && !rcd->IsClear && CanJump(_master.JumpSceneType);
  _buttonClose->gameObject().SetActive(!receives);
  _challengeBtn->gameObject().SetActive(receives || challenges);
  _challengeBtn->label->text = receives ? "受け取る" : "挑戦する";
  if (receives)
    OnClick(_challengeBtn, &GameMissionDetailModalController::ReceiveBgnRwd);
  else
    OnClick(_challengeBtn, &GameMissionDetailModalController::OnClickedChallengeBtn);

  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void GameMissionDetailModalController::SetupBeginner() {
  _isClearMask->SetActive(CanReceive(*_missionRcd));
  OnClick(_rewardListBtn, &GameMissionDetailModalController::OnClickedRewardListBtn);
  _missionTipsText->text = _master.HintMessage;
  _moleculeText->text = ToText(_master.SortNumber);
  _denominatorText->text = ToText(BEGINNERMISSION_NUM_MAX);
  _slider->SetValue(static_cast<float>(_master.SortNumber) / BEGINNERMISSION_NUM_MAX);
}

void GameMissionDetailModalController::OnModalCloseAction() {
  gameObject().Destroy();
  if (_callbacks.homeGreetCallBack) _callbacks.homeGreetCallBack();
}

void GameMissionDetailModalController::CloseAtOnce() { OnModalCloseAction(); }

void GameMissionDetailModalController::OnClickedChallengeBtn() {
  PlaySe(Se::SND_SYSTEM_KETTEI);
  if (!std::exchange(_isClicked, true)) Jump(this, _master.JumpSceneType, _master.ConditionType, _master.ConditionId);
}

void GameMissionDetailModalController::OnClickedRewardListBtn() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _callbacks.homeGreetCallBack = {};
  CloseAtOnce();
  CreateMissionModal<BeginnerMissionItemListModalController>(BeginnerMissionItemListModalController::PREFAB)
      .Open(_missionRcd, _callbacks.callBack);
}

Task GameMissionDetailModalController::ReceiveBgnRwd() {
  PlaySe(Se::SND_SYSTEM_KETTEI);
  auto rewards = List<Ref<CommonAllItem>>::Empty();
  std::vector<String> done;
  bool opensOrders = false;
  for (Ref<CommonGameMissionRecord> mission = _missionRcd; mission;) {
    NewBelongings news;
    auto received = co_await Spend(this, GameMissionRequest::Receive(EnumGameMissionType::BEGINNER, mission->Id),
                                   Refresh::AfterReceiving().Then(UserRequest::Profile()));
    if (received) mission->IsReceive = true;  // where the refresh has failed, it is still the open one
    if (mission->Id == BEGINNER_MISSION_ID_ORDER_OPEN) opensOrders = !IsStillOpen(*mission);
    if (!received) {
      rewards.AddRange(news.SinceThen().Items());  // though the answer was lost
      break;
    }
    rewards.AddRange(GameMissionCommon::ItemsOf(received->RewardListArray));
    String name = MissionMasterOf(EnumGameMissionType::BEGINNER, mission->Id).DisplayName;
    if (!name.IsNullOrEmpty()) done.push_back(name);
    mission = FinishedBeginnerMission();  // the one that it has opened may be done as well
  }

  if (rewards.Count() > 0) _callbacks.homeGreetCallBack = {};
  CloseAtOnce();
  if (rewards.Count() == 0) co_return;
  auto next = opensOrders ? &AnnounceQuestOrders : &GoOnAfterReward;
  auto& received = CreateMissionModal<ItemGetModalController>(ItemGetModalController::PREFAB);
  received.Init(
      rewards, [next, callbacks = _callbacks] { next(callbacks); }, !OpenBeginnerMissions().IsNullOrEmpty(),
      ItemGetModalController::MODAL_TYPE::GAME_MISSION);
  if (done.size() > 1) received.SetMessage(NamesOf(done) + "\nを達成して、報酬を獲得しました。");
}

}  // namespace velden
