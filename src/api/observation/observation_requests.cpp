#include "api/observation/observation_requests.h"

#include "api/shared/shared.h"
#include "frame/helpers/utility.h"
#include "home/notification_manager.h"
#include "modes/observation/observation_manager.h"
#include "modes/observation/observation_utility.h"
#include "net/answer_check.h"

namespace velden {

namespace {

constexpr auto ObservationFailure =
    "観測隊のメッセージパック取得失敗.一応例外キャッチしているが、観測隊に行くとフリーズするかも.";

void CheckTeams(const OutputObservationList& answer) {
  for (auto& team : answer.ObservationListArray)
    if (team) CheckWhole(team);
}

void FinishObservationList(const std::string& outputBytes, const LastAnswer<OutputObservationList>& last) {
  Log::Debug("観測隊のリスト取得成功.");
  auto answer = Decode<OutputObservationList>(outputBytes);
  auto& teams = answer->ObservationListArray;
  if (teams.IsNull()) teams = Array<Ref<CommonObservationInfo>>::Empty();
  CheckTeams(*answer);
  *last = answer;

  Ptr<ObservationManager> manager = ObservationManager::Instance();
  if (!manager) return;
  manager->InfoContainer.ClearObservationInfo();
  for (int i = 0; i < teams.Count(); ++i) {
    if (!teams[i]) continue;
    auto info = New<ObservationAppCommonInfo>();
    info->Setup(i, teams[i]);
    manager->InfoContainer.AddObservationInfo(info);
  }
  manager->InitSimpleTagInfoContainer(teams.Count());
  NotificationManager::Instance()->Refresh();
}

// A call that changes teams. Its answer is kept by the builder and in the manager's `kept`. One that can't be used
// fails the run, or a screen would go on with the answer to an earlier call.
template <class Input, class Output>
Ref<RequestTask> MakeTeamRequest(const Input& input, LastAnswer<Output> last, Ref<Output> ObservationManager::* kept) {
  Log::Debug(Format("観測隊: {0}", Input::Endpoint));
  Ref<RequestTask> request = MakeUnreadRequest(input);
  request->Callback = [=](const std::string& outputBytes) {
    try {
      auto answer = Decode<Output>(outputBytes);
      CheckWhole(answer);
      *last = answer;
    } catch (const std::exception&) {
      Log::Error(ObservationFailure);
      throw;
    }
    if (Ptr<ObservationManager> manager = ObservationManager::Instance()) (*manager).*kept = *last;
  };
  return request;
}

}  // namespace

Ref<RequestTask> ObservationRequest::ObservationListRequest() const {
  Log::Debug("観測隊のリスト取得.");
  Ref<RequestTask> request = MakeUnreadRequest(InputObservationList{});
  request->Callback = [last = _last](const std::string& outputBytes) {
    try {
      FinishObservationList(outputBytes, last);
    } catch (const std::exception&) {
      Log::Error(ObservationFailure);
    }
  };
  return request;
}

Ref<RequestTask> ObservationStart::ObservationStartRequest() const {
  return MakeTeamRequest(InputObservationStart{_observationId, _shortcutAmount}, _last, &ObservationManager::StartInfo);
}

Ref<RequestTask> ObservationShortcut::ObservationShortcutRequest() const {
  return MakeTeamRequest(InputObservationShortcut{_observationId, _shortcutAmount}, _last,
                         &ObservationManager::ShortcutInfo);
}

Ref<RequestTask> ObservationEnd::ObservationEndRequest() const {
  return MakeTeamRequest(InputObservationEnd{_observationId}, _last, &ObservationManager::EndInfo);
}

Ref<RequestTask> ObservationRetire::ObservationRetireRequest() const {
  return MakeTeamRequest(InputObservationRetire{_observationId}, _last, &ObservationManager::RetireInfo);
}

Ref<RequestTask> ObservationSetParty::ObservationSetPartyRequest() const {
  using Slot = InputObservationSetParty::PartyClass;
  Log::Debug(Format("観測隊: {0}", InputObservationSetParty::Endpoint));
  auto nobody = New<CommonObservationTag>(ObservationUtility::INVALID_MASTER_ID, ObservationUtility::INVALID_MASTER_ID);
  auto slots = Array<Ref<Slot>>::OfLength(ObservationUtility::TAG_MAX);
  for (int i = 0; i < slots.Count(); ++i)
    slots[i] = New<Slot>(i < _tagList.Count() ? _tagList[i] : nobody, static_cast<std::uint32_t>(i + 1));
  return MakeUnreadRequest(InputObservationSetParty{_observationId, slots});
}

Ref<RequestTask> ObservationAllStart::ObservationAllStartRequest() const {
  Log::Debug("観測隊の一括派遣.");
  return MakeTeamRequest(InputObservationAllStart{_observationIdList.ToArray()}, _last,
                         &ObservationManager::AllStartInfo);
}

Ref<RequestTask> ObservationAllEnd::ObservationAllEndRequest() const {
  Log::Debug("観測隊の一括派遣帰還.");
  return MakeTeamRequest(InputObservationAllEnd{_observationIdList.ToArray()}, _last, &ObservationManager::AllEndInfo);
}

}  // namespace velden
