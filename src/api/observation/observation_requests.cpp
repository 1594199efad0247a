#include "api/observation/observation_requests.h"

#include "api/shared/item.h"
#include "state/modes/observation_manager.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

void SetTeams(const OutputObservationList& answer) {
  auto teams =
      answer.ObservationListArray.IsNull() ? Array<Ref<CommonObservationTeam>>::Empty() : answer.ObservationListArray;
  for (auto& team : teams)
    if (team) CheckWhole(team);

  Ptr<ObservationManager> manager = ObservationManager::Instance();
  if (!manager) return;
  manager->Teams.Clear();
  for (int i = 0; i < teams.Count(); ++i) {
    if (!teams[i]) continue;
    auto info = New<ObservationTeam>();
    info->Setup(i, teams[i]);
    manager->Teams.Add(info);
  }
  manager->MakeTeams(teams.Count());
  VeldenManager::state->onNotices.Invoke();
}

}  // namespace

Ref<AnyCall> ObservationRequest::Teams() {
  Ref<AnyCall> request = MakeUnreadCall(InputObservationList{});
  request->callback = [](const std::string& answer) {
    try {
      SetTeams(*Decode<OutputObservationList>(answer));
    } catch (const std::exception& problem) {
      Log::Error(Format("観測隊のリストを読めません: {0}", problem.what()));
    }
  };
  return request;
}

Ref<AnyCall> ObservationRequest::SetParty(const String& place, const Array<Ref<CommonObservationTag>>& party) {
  using Slot = CommonObservationSlot;
  auto slots = Array<Ref<Slot>>::OfLength(party.Count());
  for (int i = 0; i < slots.Count(); ++i) slots[i] = New<Slot>(party[i], static_cast<std::uint32_t>(i + 1));
  return MakeUnreadCall(InputObservationSetParty{place, slots});
}

Call<OutputObservationStart> ObservationRequest::Start(const String& place, std::uint32_t tickets) {
  return MakeCall<OutputObservationStart>(InputObservationStart{place, tickets});
}
Call<OutputObservationShortcut> ObservationRequest::Shorten(const String& place, std::uint32_t tickets) {
  return MakeCall<OutputObservationShortcut>(InputObservationShortcut{place, tickets});
}
Call<OutputObservationRetire> ObservationRequest::CallBack(const String& place) {
  return MakeCall<OutputObservationRetire>(InputObservationRetire{place});
}
Call<OutputObservationEnd> ObservationRequest::Collect(const String& place) {
  return MakeCall<OutputObservationEnd>(InputObservationEnd{place});
}
Call<OutputObservationAllStart> ObservationRequest::StartAll(const List<String>& places) {
  return MakeCall<OutputObservationAllStart>(InputObservationAllStart{places.ToArray()});
}
Call<OutputObservationAllEnd> ObservationRequest::CollectAll(const List<String>& places) {
  return MakeCall<OutputObservationAllEnd>(InputObservationAllEnd{places.ToArray()});
}

}  // namespace velden
