#include "home/missions/mission_term_tabs.h"

#include "engine/objects/templates.h"
#include "frame/input/toggles.h"
#include "home/missions/mission_master.h"
#include "master/missions/campaign_missions.h"
#include "sound/se.h"
#include "state/home/mission_info.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(MissionTermTabs)

namespace {

const LimitedMissionInfo& Terms() { return *VeldenManager::state->missions->LimitedMissionList; }

Ref<MasterGameMissionLimitedTermRecord> TermRowAt(int idx) {  // null: closed
  String id = Terms().OpenTermId(idx);
  return id.IsNullOrEmpty() ? nullptr : MasterGameMissionLimitedTerm::Instance().Find(id);
}

}  // namespace

void MissionTermTabs::Created() {
  OnClick(_limitedToggleLeft, [this] { TurnPage(-1); });
  OnClick(_limitedToggleRight, [this] { TurnPage(1); });
  for (int place = 0; place < _termTabs.Count(); ++place)
    _termTabs[place]->Get<Toggle>()->onValueChanged.Add(Guard(this, [this, place](bool) { OnTabTouched(place); }));
}

void MissionTermTabs::FindOpenTerms() {
  _openTerms.Clear();
  for (int idx = 0; idx < Terms().LimitedMissionInfoList.Count(); ++idx)
    if (!Terms().OpenTermId(idx).IsNullOrEmpty()) _openTerms.Add(idx);
}

int MissionTermTabs::Show(int termIndex) {
  FindOpenTerms();
  int place = _openTerms.IndexOf(termIndex);
  if (place < 0) place = std::min(_termPage * TabsPerPage, _openTerms.Count() - 1);
  _termIndex = place < 0 ? -1 : _openTerms[place];
  _termPage = std::max(place, 0) / TabsPerPage;
  ShowTabs();
  ShowHeading();
  return _termIndex;
}

void MissionTermTabs::OnTabTouched(int place) {
  int idx = _openTerms[_termPage * TabsPerPage + place];
  if (idx == _termIndex)
    ShowTabs();  // the touch has switched it off
  else if (onSelected)
    onSelected(idx);
}

void MissionTermTabs::TurnPage(int pages) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  FindOpenTerms();
  int lastPage = std::max(_openTerms.Count() - 1, 0) / TabsPerPage;
  _termPage = std::min(_termPage + pages, lastPage);
  ShowTabs();
}

void MissionTermTabs::ShowTabs() {
  int first = _termPage * TabsPerPage, next = first + TabsPerPage;
  for (int place = first; place < next; ++place) {
    TermTab& tab = *_termTabs[place - first];
    tab.gameObject().SetActive(place < _openTerms.Count());
    if (place >= _openTerms.Count()) continue;
    int idx = _openTerms[place];
    auto term = TermRowAt(idx);
    tab.Get<Toggle>()->SetIsOnWithoutNotify(idx == _termIndex);
    tab.Get<ToggleTextColorChange>()->SetText(term ? term->ShortName : "");
    tab.SetBadge(Terms().ReceivableAt(idx) > 0, 0);
  }

  bool hasBefore = first > 0, hasNext = next < _openTerms.Count();
  _limitedToggleLeft->interactable = hasBefore;
  _limitedToggleRight->interactable = hasNext;
  _leftBadge->Set(hasBefore && Terms().CountReceivableBetween(0, _openTerms[first - 1]) > 0, 0);
  _rightBadge->Set(hasNext && Terms().CountReceivableBetween(_openTerms[next], INT32_MAX) > 0, 0);
}

void MissionTermTabs::ShowHeading() const {
  auto term = TermRowAt(_termIndex);
  _limitedMissionDisplayName->text = term ? MissionTitle(term->Name) : "";
  TermSpan span = term ? SpanOfTerm(term->Id) : TermSpan{};
  _limitedMissionSpan->text = term ? TermSpanText(span.start, span.end) : "";
}

}  // namespace velden
