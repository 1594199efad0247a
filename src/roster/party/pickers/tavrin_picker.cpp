#include "roster/party/pickers/tavrin_picker.h"

#include "api/user/user_request.h"
#include "frame/input/input_locks.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/questions.h"
#include "frame/resources/resource_loading.h"
#include "frame/screens/spend.h"
#include "frame/screens/sub_screen.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/party/party_manager.h"
#include "roster/party/pickers/tag_formation.h"
#include "sound/players/audio_request.h"
#include "sound/rider_voices.h"
#include "sound/se.h"
#include "state/roster/party_records.h"
#include "state/roster/roster_actions.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(PartyTavrinListController)

namespace {

const char* FormationPrefabOf(const MasterTavrinCategoryRecord& category) {  // null: it has none
  using enum EnumTavrinTagSetEffectType;
  auto display = MasterTavrinUiDisplayType::Instance().Get(category.UiDisplayType);
  auto effect = display ? static_cast<EnumTavrinTagSetEffectType>(display->TagSetEffectType) : NONE;
  if (effect == NONE || effect == NORMAL) return TagFormationController::PREFAB;
  return effect == SHAKE ? TagFormationController::VERSATILE_PREFAB : nullptr;
}

}  // namespace

void PartyTavrinListController::Setup() {
  if (!SelectedRiderInfo) return Close(/*isUpdated=*/false);
  BeginSetup();
  _beforeTagInfo = MenuType == MENU_TYPE::PARTY ? CachedTag() : nullptr;
  if (!_beforeTagInfo || !CurrentTavrinInfo)
    _beforeTagInfo =
        PartyRecords::CreatePartyTagInfo(_beforeTagInfo ? _beforeTagInfo->Order : 0, SelectedRiderInfo, nullptr);

  TagCard& card = *_tavrinInfoController;
  card.TowerId = TowerId;
  card.IsExcludeCityBless = card.IsExcludeAccessory = card.IsExcludeRaidRegularTagBonus = true;
  card.IsTavrinRenameEnable = true;

  PartyManager& handOver = PartyManager::FindOrCreate();
  handOver.partyInfo = _beforeTagInfo;
  handOver.selectedRiderInfo = SelectedRiderInfo;
  StartTask(Load());
}

void PartyTavrinListController::Destroyed() {
  if (_voice) _voice->Unload();
  TavrinSlotsScreen::Destroyed();
}

Ref<CommonPartyTag> PartyTavrinListController::CachedTag() const {
  return PartyRecords::FindTag(PartyType, PartySetNo, TagOrder);
}

Task PartyTavrinListController::Load() {
  LoadingHold loading;
  bool isForHome = MenuType == MENU_TYPE::HOME_TAG, isGeneral = MenuType == MENU_TYPE::GENERAL;
  Options options{
      .guide = isForHome ? "ホーム画面に表示するタヴリンを選択してください" : "タッグを組むタヴリンを選択してください",
      .offersStable = MenuType == MENU_TYPE::PARTY,
      .fillsBlanks = !isForHome,
      .marksPartyUse = isGeneral,
      .graysObservers = isGeneral,
      .current = CurrentTavrinInfo};
  Started slots = StartTask(OpenSlots(SelectedRiderInfo, options));
  if (auto rider = MasterRider::Instance().Get(SelectedRiderInfo->Rider); rider && MenuType == MENU_TYPE::PARTY) {
    _voice = gameObject().GetOrAdd<AudioRequest>();
    co_await _voice->LoadCoroutine(RiderCallPath(rider->ResourceId));
  }
  co_await slots;
  while (IsLoading()) co_await NextFrame();
  loading.Release();
  Init();
}

void PartyTavrinListController::Init() {
  OnClick(_okButton, &PartyTavrinListController::OnOkButtonClicked);
  SetWayBack([this] { Close(/*isUpdated=*/false); });
  EndSetup();

  auto guideToSlot = [this](int index) {
    StartTutorial({[this, index] { OnTagThumbnailClicked(index); }, [this] { OnOkButtonClicked(); }});
  };
  if (IsAtTutorialStep(EnumTutorialStep::PARTY_EDIT_SCENE)) guideToSlot(0);
  if (IsAtTutorialStep(EnumTutorialStep::PARTY_EDIT_SCENE_2)) guideToSlot(1);
}

void PartyTavrinListController::OnModeChanged() { _tavrinInfoController->Set(_beforeTagInfo, _beforeTagInfo); }

void PartyTavrinListController::OnTagThumbnailClicked(int index) {
  if (!IsBlank(*_tavrinList[index])) {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    Choose(index);
  } else if (MenuType != MENU_TYPE::HOME_TAG && _visit.IsOver()) {
    _visit = StartTask(FillSlot(index));
  }
}

void PartyTavrinListController::Choose(int index) {
  const Ref<TavrinInfo>& tavrin = _tavrinList[index];
  bool isCurrent = CurrentTavrinInfo && CurrentTavrinInfo->Tavrin == tavrin->Tavrin;
  Select(index);
  _okButton->interactable = !isCurrent && !(MenuType == MENU_TYPE::GENERAL && IsObserving(*tavrin));
  _tavrinInfoController->Set(PartyRecords::CreatePartyTagInfo(TagOrder, _riderInfo, tavrin), _beforeTagInfo);
}

Task PartyTavrinListController::FillSlot(int index) {
  PlaySe(Se::SND_SYSTEM_KETTEI);
  Select(-1);
  _okButton->interactable = false;
  StorageVisit visit = co_await GenerateTavrinStable(_tavrinList[index]->SlotNo);
  OnModeChanged();
  if (!visit.update || !visit.isHatchEgg || IsBlank(*_tavrinList[index])) co_return;
  if (!co_await AskYesNo("確認", "タッグに設定しますか？")) co_return;
  Choose(index);
  OnOkButtonClicked();
}

void PartyTavrinListController::OnOkButtonClicked() {
  if (_selectIndex < 0 || !_decision.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_KETTEI);
  Ref<TavrinInfo> tavrin = _tavrinList[_selectIndex];
  if (MenuType == MENU_TYPE::PARTY)
    _decision = StartTask(TagFormation(tavrin));
  else if (MenuType == MENU_TYPE::HOME_TAG)
    _decision = StartTask(ChangeFavoriteTag(_riderInfo->MasterRiderCategoryId, tavrin->Tavrin));
  else if (SelectCallback)
    SelectCallback(PartySetNo, TagOrder, _riderInfo, tavrin, this,
                   Guard(this, [this] { OnTagFormationFinishAction(); }));
  else
    OnTagFormationFinishAction();
}

// After a failure the screen stays as it is.
Task PartyTavrinListController::TagFormation(Ref<TavrinInfo> tavrin) {
  if (!co_await TagFormationRequest(tavrin)) co_return;
  co_await TagFormationAnim(tavrin);
  OnTagFormationFinishAction();
}

TaskOf<bool> PartyTavrinListController::TagFormationRequest(Ref<TavrinInfo> tavrin) {
  LoadingHold loading;
  co_await RosterActions::ChangeTag(this, PartyType, PartySetNo, TagOrder, _riderInfo->Rider, tavrin->Tavrin);
  Ref<CommonPartyTag> tag = CachedTag();
  co_return tag && tag->Rider->RiderId == _riderInfo->Rider && tag->Tavrin->TavrinId == tavrin->Tavrin;
}

Task PartyTavrinListController::TagFormationAnim(Ref<TavrinInfo> tavrin) {
  auto rider = MasterRiderCategory::Instance().Get(_riderInfo->MasterRiderCategoryId);
  auto kind = MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId);
  if (!rider || !kind) co_return;
  List<String> paths{ResourceCommon::GetRiderIconPath(rider), ResourceCommon::GetTavrinIconPath(kind),
                     ResourceCommon::GetRideOnTavrinIconPath(kind)};
  Array<Ref<Sprite>> icons;
  TouchBlock block;
  co_await ResourceLoading::ParallelGetSprite(this, paths, [&icons](Array<Ref<Sprite>> loaded) { icons = loaded; });
  block.Release();

  if (_voice) _voice->Request(AudioRequestDef::SndBtlRiderVoice::SND_VO_BTL_CALL_TAGMAKE);
  const char* prefab = FormationPrefabOf(*kind);
  if (!prefab) co_return;
  SubScreen<TagFormationController> formation(prefab);
  formation->SetRiderSprite(icons[0]);
  formation->SetTavrinSprite(icons[1]);
  formation->SetTavrinHeadSprite(icons[2]);
  formation->Init();
  formation->ShowTolerance(TagOrder, _riderInfo, tavrin);
  co_await formation.Closed();
}

Task PartyTavrinListController::ChangeFavoriteTag(String riderCategoryId, String tavrinId) {
  UserRequest user;
  auto refresh = Refresh().Resources({.GameMissionInfo = true}).Then(user.UserFavoriteTagRequest());
  auto& favorite = *VeldenManager::state->favoriteTag;
  bool isSameRider = favorite.RiderCategoryId == riderCategoryId;
  if (co_await Spend(this, {user.UserSetFavoriteTagRequest(riderCategoryId, tavrinId)}, refresh))
    favorite = {riderCategoryId, tavrinId};
  if (favorite.RiderCategoryId != riderCategoryId || favorite.TavrinId != tavrinId) co_return;
  if (!isSameRider) VeldenManager::state->IsGreetingFlg = true;
  co_await TellAndWait("変更完了", "ホーム画面のタッグが変更されました。", Se::SND_SYSTEM_KETTEI, {.okText = "OK"});
  Close(/*isUpdated=*/true);
}

}  // namespace velden
