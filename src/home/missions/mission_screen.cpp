#include "home/missions/mission_screen.h"

#include "api/mission/missions.h"
#include "api/user/profile.h"
#include "basics/utility.h"
#include "frame/lists/unloaded_list.h"
#include "frame/scenes/scene_opening.h"
#include "home/missions/mission_detail_modal.h"
#include "home/missions/mission_master.h"
#include "sound/se.h"
#include "state/home/mission_info.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(MissionScreen, "GameMissionMainController")

namespace {

// The key is a term's id, or the name of another tab.
EnumGameMissionType TabOfKey(const String& tabKey) {
  using enum EnumGameMissionType;
  for (auto tab : {DAILY, WEEKLY, REGULAR})
    if (tabKey == NameOf(tab)) return tab;
  return tabKey.IsNullOrEmpty() ? DAILY : LIMITED;
}

int OrderInList(const CommonGameMissionRecord& mission) { return mission.IsReceived ? 2 : mission.IsClear ? 0 : 1; }

}  // namespace

void MissionScreen::FirstFrame() {
  using enum EnumGameMissionType;
  NoteEndTimes();

  OnClick(_allReceiveButton, &MissionScreen::OnClickedAllReceiveButton);
  _tabs->onSelected.Add(Guard(this, [this](int index) { OnClickedTab(index); }));
  _limitedBlock->onSelected = [this](int termIndex) { OnTermSelected(termIndex); };
  OfferFilters();
  OpenOnReturn([screen = Ptr<MissionScreen>(this)] { return screen ? screen->OpeningOnReturn() : SceneOpening(); });
  auto redraw = [this] { ShowTab(); };
  _sortBlock->Bind(_regularMissions, redraw, _list->gameObject());  // which also shows the first tab

  SceneOpening opening = TakeOpening();  // what the player asked for, or returns to
  if (EnumGameMissionType tab = TabOfKey(opening.selected); tab != DAILY) {
    _termIndex = VeldenManager::state->missions->limitedMissions->IndexOf(opening.selected);
    _tabs->Select(static_cast<int>(tab) - 1);
  }
  if (!opening.firstRow.IsNullOrEmpty()) ShowFrom(opening.firstRow);
}

// Reopens the list at the mission whose detail was open, or else at the row that was on top.
SceneOpening MissionScreen::OpeningOnReturn() const {
  int first = _list->FirstShownIndex();
  bool isScrolled = first > 0 && first < _rows.Count();
  String row = isScrolled ? _rows[first]->Mission->Id : "";
  return {.selected = ShownTabKey(), .firstRow = _openedMissionId.IsNullOrEmpty() ? row : _openedMissionId};
}

void MissionScreen::ShowFrom(const String& missionId) {
  int row = _rows.FindIndex([&](auto& info) { return info->Mission->Id == missionId; });
  if (row >= 0) _list->Set(_rows, row);
}

Task MissionScreen::OpenDetail(Ref<CommonGameMissionRecord> mission) {
  _openedMissionId = mission->Id;
  co_await MissionDetailModal::Open(_tabType, mission).IgnoringResult();
  _openedMissionId = "";
}

void MissionScreen::NoteEndTimes() {
  DailyEndTime = NextDailyReset(Utility::GetServerTimeNow());
  WeeklyEndTime = NextWeeklyReset(Utility::GetServerTimeNow());
}

void MissionScreen::OfferFilters() {
  _regularMissions.SortBy(SortType::SORT_NONE, [](auto&) { return 0; });
  _regularMissions.FilterBy(FilterAll, [](auto&) { return true; }, {.isOnByDefault = true});
  _regularMissions.FilterBy(FilterClear, [](auto& mission) { return mission->IsClear; });
  _regularMissions.FilterBy(FilterNotClear, [](auto& mission) { return !mission->IsClear; });
  _regularMissions.FilterBy(FilterReceivable, [](auto& mission) { return IsRewardWaiting(*mission); });
  _regularMissions.FilterBy(FilterNearlyClear, [](auto& mission) {
    return !mission->IsClear && std::uint64_t{mission->ValueNow} * 5 >= std::uint64_t{mission->ValueMax} * 4;
  });
}

void MissionScreen::OnClickedTab(int index) {
  PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  KeepScrollPosition();
  RecordNewMarksSeen();
  _tabType = static_cast<EnumGameMissionType>(index + 1);
  ShowTab();
}

void MissionScreen::OnTermSelected(int termIndex) {
  PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  KeepScrollPosition();
  _termIndex = termIndex;
  ShowTab();
}

void MissionScreen::ShowTab() {
  using enum EnumGameMissionType;
  _dailyBlock->SetActive(_tabType == DAILY);
  _weeklyBlock->SetActive(_tabType == WEEKLY);
  _trophyBlock->SetActive(_tabType == REGULAR);
  _limitedBlock->gameObject().SetActive(_tabType == LIMITED);
  if (_tabType == LIMITED) _termIndex = _limitedBlock->Show(_termIndex);
  ShowMissions();
}

void MissionScreen::ShowMissions() {
  Missions missions = MissionsOfTab();
  bool isFiltered = _tabType == EnumGameMissionType::REGULAR;
  if (isFiltered) _regularMissions.Set(missions);
  ListMissions(isFiltered ? _regularMissions.Shown() : missions);
  _list->Set(_rows, _scrollPositions[ShownTabKey()]);
  _noneTextBlock->SetActive((isFiltered ? _rows.Count() : missions.Count()) == 0);
  _allReceiveButton->interactable = missions.Any([](auto& mission) { return IsRewardWaiting(*mission); });

  VeldenState& state = *VeldenManager::state;
  _noneText->text = state.missions->areMissionsKnown ? "ミッションはありません" : UnloadedListText;
  int waiting[] = {state.missions->dailyMissions->ReceivableCount(), state.missions->weeklyMissions->ReceivableCount(),
                   state.missions->regularMissions->ReceivableCount(),
                   state.missions->limitedMissions->ReceivableCount()};
  for (int tab = 0; tab < _tabBadges.Count(); ++tab) _tabBadges[tab]->Set(waiting[tab] > 0, 0);
}

MissionScreen::Missions MissionScreen::MissionsOfTab() const {
  using enum EnumGameMissionType;
  VeldenState& state = *VeldenManager::state;
  if (_tabType == DAILY) return state.missions->dailyMissions->MissionInfoList;
  if (_tabType == WEEKLY) return state.missions->weeklyMissions->MissionInfoList;
  if (_tabType == REGULAR) return state.missions->regularMissions->MissionInfoList;
  if (state.missions->limitedMissions->MissionCountAt(_termIndex) == 0) return Missions::Empty();
  return Missions(state.missions->limitedMissions->LimitedMissionInfoList[_termIndex]->GameMissionListArray);
}

void MissionScreen::ListMissions(const Missions& missions) {
  _rows = List<Ref<MissionEntry>>::Empty();
  for (auto& mission : missions)
    if (mission->IsClear || mission->IsReceived || !mission->IsHidden)
      _rows.Add(New<MissionEntry>(mission, _tabType, this));
  _rows.Sort([](auto& a, auto& b) { return OrderInList(*a->Mission) < OrderInList(*b->Mission); });
}

String MissionScreen::ShownTabKey() const {
  String term = VeldenManager::state->missions->limitedMissions->OpenTermId(_termIndex);
  return _tabType != EnumGameMissionType::LIMITED || term.IsNullOrEmpty() ? String(NameOf(_tabType)) : term;
}

void MissionScreen::KeepScrollPosition() { _scrollPositions[ShownTabKey()] = std::max(_list->FirstShownIndex(), 0); }

void MissionScreen::RecordNewMarksSeen() {
  if (NewMarksSeen.empty()) return;
  for (auto& [type, id] : std::exchange(NewMarksSeen, {})) SeenMissions.MarkAsSeen(type, id);
  SeenMissions.Save();
}

void MissionScreen::ShowTrophyCounts(const Ref<OutputUserProfile>& profile) const {
  if (!profile || !profile->Trophy) return;
  _bronzeNumText->text = Format("×{0}", profile->Trophy->Bronze);
  _silverNumText->text = Format("×{0}", profile->Trophy->Silver);
  _goldNumText->text = Format("×{0}", profile->Trophy->Gold);
  _platinumNumText->text = Format("×{0}", profile->Trophy->Diamond);
}

}  // namespace velden
