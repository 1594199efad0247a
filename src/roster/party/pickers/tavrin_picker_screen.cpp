#include "roster/party/pickers/tavrin_picker_screen.h"

#include "api/user/user_request.h"
#include "frame/input/input_locks.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/party/pickers/tag_formation_show.h"
#include "roster/party/roster_actions.h"
#include "roster/stable/slot_filling_screen.h"
#include "sound/players/sound_player.h"
#include "sound/rider_voices.h"
#include "sound/se.h"
#include "state/missions_state.h"
#include "state/roster/party_records.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(TavrinPickerScreen, "PartyTavrinListController")

namespace {

const char* FormationPrefabOf(const MasterTavrinCategoryRecord& category) {  // null if it has none
  using enum EnumTavrinTagSetEffectType;
  auto display = MasterTavrinUiDisplayType::Instance().Get(category.UiDisplayType);
  auto effect = display ? static_cast<EnumTavrinTagSetEffectType>(display->TagSetEffectType) : NONE;
  if (effect == NONE || effect == NORMAL) return TagFormationShow::PREFAB;
  return effect == SHAKE ? TagFormationShow::VersatilePrefab : nullptr;
}

}  // namespace

TaskOf<bool> TavrinPickerScreen::Open(Ptr<GameObject> opener, TagPick pick, Ref<RiderInfo> rider,
                                      Ref<TavrinInfo> current) {
  if (!rider) co_return false;
  SubScreen<TavrinPickerScreen> screen(PREFAB, {.opener = opener});
  screen->Init(pick, rider, current);
  co_return co_await screen.Result();
}

void TavrinPickerScreen::Init(const TagPick& pick, const Ref<RiderInfo>& rider, const Ref<TavrinInfo>& current) {
  BeginSetup();
  _pick = pick;
  _current = current;
  _comparedTag = pick.use == TagPick::Use::PARTY ? CachedTag() : nullptr;
  if (!_comparedTag || !current)
    _comparedTag = PartyRecords::CreatePartyTagInfo(_comparedTag ? _comparedTag->Order : 0, rider, nullptr);

  TagCard& card = *_tavrinPanel;
  card.TowerId = _pick.place.towerId;
  card.ExcludesCityBless = card.ExcludesAccessories = card.ExcludesRegularTagBonus = true;
  card.MayRenameTavrin = true;

  StartTask(Load(rider));
}

void TavrinPickerScreen::Destroyed() {
  if (_voice) _voice->Unload();
  TavrinSlotsScreen::Destroyed();
}

Ref<CommonPartyTag> TavrinPickerScreen::CachedTag() const {
  return PartyRecords::FindTag(_pick.place.partyType, _pick.place.setNo, _pick.place.order);
}

Task TavrinPickerScreen::Load(Ref<RiderInfo> rider) {
  LoadingHold loading;
  bool isForHome = _pick.use == TagPick::Use::HOME, isForTeam = _pick.use == TagPick::Use::TEAM;
  Options options{
      .guide = isForHome ? "ホーム画面に表示するタヴリンを選択してください" : "タッグを組むタヴリンを選択してください",
      .place = _pick.place,
      .offersStable = _pick.use == TagPick::Use::PARTY,
      .fillsBlanks = !isForHome,
      .marksPartyUse = isForTeam,
      .forTeam = isForTeam ? std::optional(_pick.inTeam) : std::nullopt,
      .current = _current,
      .tag = _comparedTag};
  StartedTask slots = StartTask(OpenSlots(rider, options));
  if (auto row = MasterRider::Instance().Get(rider->Rider); row && _pick.use == TagPick::Use::PARTY) {
    _voice = gameObject().GetOrAdd<SoundPlayer>();
    co_await _voice->LoadAndWait(RiderCallPath(row->ResourceId));
  }
  co_await slots;
  while (IsLoading()) co_await NextFrame();
  loading.Release();
  BindControls();
}

void TavrinPickerScreen::BindControls() {
  OnClick(_okButton, &TavrinPickerScreen::OnOkButtonClicked);
  SetWayBack([this] { Close(/*isUpdated=*/false); });
  EndSetup();
  if (!_current) ChooseOnlyOne();

  auto guideToSlot = [this](int guide, int index) {
    StartTutorial(guide, {[this, index] { OnTagThumbnailClicked(index); }, [this] { OnOkButtonClicked(); }});
  };
  if (IsAtTutorialStep(EnumTutorialStep::PARTY_EDIT_SCENE)) guideToSlot(3, 0);
  if (IsAtTutorialStep(EnumTutorialStep::PARTY_EDIT_SCENE_2)) guideToSlot(2, 1);
}

void TavrinPickerScreen::OnModeChanged() { _tavrinPanel->Set(_comparedTag, _comparedTag); }

void TavrinPickerScreen::OnTagThumbnailClicked(int index) {
  if (!IsBlank(*_tavrinList[index])) {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    Choose(index);
  } else if (_pick.use != TagPick::Use::HOME && _visit.IsOver()) {
    _visit = StartTask(FillSlot(index));
  }
}

void TavrinPickerScreen::Choose(int index) {
  const Ref<TavrinInfo>& tavrin = _tavrinList[index];
  bool isCurrent = _current && _current->Tavrin == tavrin->Tavrin;
  Select(index);
  _okButton->interactable = !isCurrent && !(_pick.use == TagPick::Use::TEAM && IsObserving(*tavrin));
  _tavrinPanel->Set(PartyRecords::CreatePartyTagInfo(_pick.place.order, _riderInfo, tavrin), _comparedTag);
}

void TavrinPickerScreen::ChooseOnlyOne() {
  auto isThere = [](auto& entry) { return !IsBlank(*entry); };
  if (std::count_if(_tavrinList.data(), _tavrinList.dataEnd(), isThere) == 1) Choose(_tavrinList.FindIndex(isThere));
}

Task TavrinPickerScreen::FillSlot(int index) {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  Select(-1);
  _okButton->interactable = false;
  SlotFilling filling = co_await OpenStableFor(_tavrinList[index]->SlotNo);
  OnModeChanged();
  if (filling != SlotFilling::BY_EGG || IsBlank(*_tavrinList[index])) co_return;
  if (!co_await AskYesNo("確認", "タッグに設定しますか？")) co_return;
  Choose(index);
  OnOkButtonClicked();
}

void TavrinPickerScreen::OnOkButtonClicked() {
  if (_selectedIndex < 0 || !_decision.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  _decision = StartTask(Decide(_tavrinList[_selectedIndex]));
}

// After a failure the screen stays as it is.
Task TavrinPickerScreen::Decide(Ref<TavrinInfo> tavrin) {
  using enum TagPick::Use;
  bool isDone = _pick.use == PARTY  ? co_await FormTag(tavrin)
                : _pick.use == HOME ? co_await ChangeFavoriteTag(_riderInfo->MasterRiderCategoryId, tavrin->Tavrin)
                                    : co_await _pick.carryOut({_riderInfo, tavrin});
  if (isDone) Close(/*isUpdated=*/true);
}

TaskOf<bool> TavrinPickerScreen::FormTag(Ref<TavrinInfo> tavrin) {
  if (!co_await SendTag(tavrin)) co_return false;
  co_await ShowFormation(tavrin);
  co_return true;
}

TaskOf<bool> TavrinPickerScreen::SendTag(Ref<TavrinInfo> tavrin) {
  LoadingHold loading;
  co_await RosterActions::ChangeTag(_pick.place.partyType, _pick.place.setNo, _pick.place.order, _riderInfo->Rider,
                                    tavrin->Tavrin);
  Ref<CommonPartyTag> tag = CachedTag();
  co_return tag && tag->Rider->RiderId == _riderInfo->Rider && tag->Tavrin->TavrinId == tavrin->Tavrin;
}

Task TavrinPickerScreen::ShowFormation(Ref<TavrinInfo> tavrin) {
  auto rider = LookOfRider(_riderInfo->Rider);
  auto kind = MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId);
  if (!rider || !kind) co_return;
  List<String> paths{ResourceCommon::GetRiderIconPath(rider), ResourceCommon::GetTavrinIconPath(kind),
                     ResourceCommon::GetRideOnTavrinIconPath(kind)};
  TouchBlock block;
  auto icons = co_await ResourceLoading::LoadSprites(this, paths);
  block.Release();

  if (_voice) _voice->Request(SoundNumbers::SndBtlRiderVoice::SND_VO_BTL_CALL_TAGMAKE);
  const char* prefab = FormationPrefabOf(*kind);
  if (!prefab) co_return;
  SubScreen<TagFormationShow> formation(prefab);
  formation->Play(PartyRecords::CreatePartyTagInfo(_pick.place.order, _riderInfo, tavrin), icons);
  co_await formation.Closed();
}

TaskOf<bool> TavrinPickerScreen::ChangeFavoriteTag(String personId, String tavrinId) {
  UserRequest user;
  auto refresh = Refresh().Resources({.GameMissionInfo = true}).Then(user.FavoriteTag());
  auto& favorite = *VeldenManager::state->favoriteTag;
  bool isSameRider = favorite.RiderCategoryId == personId;
  if (co_await SendChange({user.SetFavoriteTag(personId, tavrinId)}, refresh)) favorite = {personId, tavrinId};
  if (favorite.RiderCategoryId != personId || favorite.TavrinId != tavrinId) co_return false;
  if (!isSameRider) VeldenManager::state->missions->isGreetingDue = true;
  co_await TellAndWait("変更完了", "ホーム画面のタッグが変更されました。", Se::SND_SYSTEM_DECIDE, {.okText = "OK"});
  co_return true;
}

}  // namespace velden
