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

const LimitedMissionInfo& Terms() { return *VeldenManager::state->missions->limitedMissions; }

Ref<MasterGameMissionLimitedTermRecord> TermRowAt(int termIndex) {  // null: closed
  String id = Terms().OpenTermId(termIndex);
  return id.IsNullOrEmpty() ? nullptr : MasterGameMissionLimitedTerm::Instance().Find(id);
}

}  // namespace

void MissionTermTabs::Created() {
  OnClick(_limitedToggleLeft, [this] { TurnPage(-1); });
  OnClick(_limitedToggleRight, [this] { TurnPage(1); });
  for (int slot = 0; slot < _termTabs.Count(); ++slot)
    _termTabs[slot]->Get<Toggle>()->onValueChanged.Add(Guard(this, [this, slot](bool) { OnTabTouched(slot); }));
}

void MissionTermTabs::FindOpenTerms() {
  _openTerms.Clear();
  for (int termIndex = 0; termIndex < Terms().LimitedMissionInfoList.Count(); ++termIndex)
    if (!Terms().OpenTermId(termIndex).IsNullOrEmpty()) _openTerms.Add(termIndex);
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

void MissionTermTabs::OnTabTouched(int slot) {
  int termIndex = _openTerms[_termPage * TabsPerPage + slot];
  if (termIndex == _termIndex)
    ShowTabs();  // the touch has switched off the tab
  else if (onSelected)
    onSelected(termIndex);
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
    int termIndex = _openTerms[place];
    auto term = TermRowAt(termIndex);
    tab.Get<Toggle>()->SetIsOnWithoutNotify(termIndex == _termIndex);
    tab.Get<ToggleTextColor>()->SetText(term ? term->ShortName : "");
    tab.SetBadge(Terms().ReceivableAt(termIndex) > 0, 0);
  }

  bool hasBefore = first > 0, hasNext = next < _openTerms.Count();
  _limitedToggleLeft->interactable = hasBefore;
  _limitedToggleRight->interactable = hasNext;
  _leftBadge->Set(hasBefore && Terms().CountReceivableBetween(0, _openTerms[first - 1]) > 0, 0);
  _rightBadge->Set(hasNext && Terms().CountReceivableBetween(_openTerms[next], INT32_MAX) > 0, 0);
}

void MissionTermTabs::ShowHeading() const {
  auto term = TermRowAt(_termIndex);
  _limitedMissionDisplayName->text = term ? ShortMissionTitle(term->Name) : "";
  TermSpan span = term ? SpanOfTerm(term->Id) : TermSpan{};
  _limitedMissionSpan->text = term ? TermSpanText(span.start, span.end) : "";
}

}  // namespace velden
