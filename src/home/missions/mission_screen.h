// The missions' screen: daily, weekly, regular and limited ones, and receiving their rewards.
#pragma once
#include "frame/kit/tab_bar.h"
#include "home/missions/mission_list.h"
#include "home/missions/mission_term_tabs.h"
#include "home/missions/seen_mission_ids.h"
#include "master/missions/mission_kinds.h"
#include "net/call.h"
#include "roster/views/sorting/sorted_list.h"

namespace velden {

struct OutputGameMissionReceive;
struct OutputUserProfile;
struct SceneOpening;

class MissionScreen : public Component {
 public:
  static constexpr auto FilterAll = "全て表示", FilterClear = "達成済み", FilterNotClear = "未達成",
                        FilterReceivable = "報酬未受取", FilterNearlyClear = "達成間近";

  std::int64_t DailyEndTime = 0, WeeklyEndTime = 0;  // of the missions that are listed
  SeenMissionIds SeenMissions;
  // Missions whose new mark has been in view. They are recorded when the player leaves the tab or the screen.
  std::vector<std::pair<EnumGameMissionType, String>> NewMarksSeen;

  void ShowTrophyCounts(const Ref<OutputUserProfile>& profile) const;  // null changes nothing
  void Receive(const Ref<CommonGameMissionRecord>& mission);           // of a row
  Task OpenDetail(Ref<CommonGameMissionRecord> mission);

  void FirstFrame() override;
  void Destroyed() override { RecordNewMarksSeen(); }

 private:
  using Missions = List<Ref<CommonGameMissionRecord>>;

  void OfferFilters();
  void NoteEndTimes();
  void OnClickedTab(int index);
  void OnTermSelected(int termIndex);
  void ShowTab();
  void ShowMissions();
  Missions MissionsOfTab() const;  // before the filter, in the servers' order
  void ListMissions(const Missions& missions);
  String ShownTabKey() const;  // a term's id, or the name of another tab
  SceneOpening OpeningOnReturn() const;
  void ShowFrom(const String& missionId);
  void KeepScrollPosition();
  void RecordNewMarksSeen();

  // mission_receiving.cpp
  Task ReceiveOne(Ref<CommonGameMissionRecord> mission);
  Task OnClickedAllReceiveButton();
  TaskOf<CallOutcome<OutputGameMissionReceive>> ReceiveAndRefresh(Call<OutputGameMissionReceive> call,
                                                                  Ref<AnyCall> listCall, Missions missions);

  Part<TabBar> _tabs{this, "_tabs"};
  PartList<CountBadge> _tabBadges{this, "_tabBadge", 4};
  Part<GameObject> _dailyBlock{this, "_dailyBlock"}, _weeklyBlock{this, "_weeklyBlock"};
  Part<GameObject> _trophyBlock{this, "_trophyBlock"};
  Part<TextElement> _bronzeNumText{this, "_bronzeNumText"}, _silverNumText{this, "_silverNumText"};
  Part<TextElement> _goldNumText{this, "_goldNumText"}, _platinumNumText{this, "_platinumNumText"};
  Part<MissionTermTabs> _limitedBlock{this, "_limitedBlock"};
  Part<SortBar> _sortBlock{this, "_sortBlock"};  // hidden, but a stored filter still applies
  Part<MissionList> _list{this, "_verticalController"};
  Part<GameObject> _noneTextBlock{this, "_noneTextBlock"};
  Part<TextElement> _noneText{this, "_noneText"};
  Part<Button> _allReceiveButton{this, "_allReceiveBtn"};

  EnumGameMissionType _tabType = EnumGameMissionType::DAILY;
  int _termIndex = -1;
  String _openedMissionId = "";  // the mission whose detail is open
  SortedList<Ref<CommonGameMissionRecord>> _regularMissions{
      {.type = KeptSorting::SELECT_GAME_MISSION, .isOneAtATime = true}};
  List<Ref<MissionEntry>> _rows = List<Ref<MissionEntry>>::Empty();
  Dictionary<String, std::int32_t> _scrollPositions = Dictionary<String, std::int32_t>::Empty();  // by ShownTabKey
};

}  // namespace velden
