#include "api/account/account_request.h"

#include "api/account/account.h"
#include "api/account/stored_account.h"
#include "api/ranking/combat_power.h"
#include "api/shared/content_release.h"
#include "api/shared/item.h"
#include "api/shared/total_combat_power.h"
#include "api/system/system.h"
#include "engine/platform/platform.h"
#include "net/api_registry.h"
#include "net/error_codes.h"
#include "net/web_request_manager.h"
#include "state/home/notification_manager.h"
#include "state/home_state.h"
#include "state/items_state.h"
#include "state/missions_state.h"
#include "state/modes/disaster.h"
#include "state/modes/observation_manager.h"
#include "state/modes/season_pass_standing.h"
#include "state/modes/tower_common.h"
#include "state/roster_state.h"
#include "state/shops_state.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"

namespace velden {

VELDEN_API(UserLogin)
VELDEN_API(UserRegister)
VELDEN_API(UserMigrationCreate)
VELDEN_API(UserMigrationExecute)
VELDEN_API(UserTermsOfServiceCheck)
VELDEN_API(UserTermsOfServiceUpdate)
VELDEN_API(UserMessageRead)
VELDEN_API(UserSessionExtend)

namespace {

String GraphicsName() { return Platform::Current().device.graphics; }

void ApplyLogin(const Ref<StoredAccount>& account, const Ref<OutputUserLogin>& answer) {
  VeldenState& state = *VeldenManager::state;
  state.tutorialStep = answer->TutorialStep;
  state.home->showsSpecialBanners = answer->ShowsSpecialBanners;
  Log::Debug("ログイン成功");
  state._playerName = answer->PlayerName;
  state.gameId = answer->GameId;
  state.userId = answer->UserId;
  WebRequestManager::state->accessToken = answer->AccessToken;
  RepairAccount(account);
  Platform::Current().crashReports.userId = answer->UserId;
  auto notifications = NotificationManager::Instance();
  notifications->SetUserId(answer->UserId);
  notifications->SubscribeToTopic(answer->IsPushTopicDivided);

  for (auto& content : answer->ContentReleaseListArray)
    state.contentRelease[content->ContentReleaseId] = content->ViewRelease;
  state.completedOperations.Clear();
  state.completedOperations.AddRange(answer->CompletedOperationsArray);
  state.userWarnings.Clear();
  state.userWarnings.AddRange(answer->WarningsArray);
  state.groupRanking = answer->GroupRankingInfo;
}

// Stops all notifications for the account that has played here, and clears what they would announce.
void ForgetWhatIsAnnounced() {
  auto notifications = NotificationManager::Instance();
  notifications->LeaveTopics();
  notifications->WithdrawAll();
  ObservationManager::Instance()->Teams.Clear();       // or these teams would be announced again
  VeldenManager::state->items->amountsByType.Clear();  // or the end of its points would be announced
}

// Forgets everything about the player before, even if his account can't be read any more, so that nothing of his is
// taken for the new player's.
void ChangePlayer(const Ref<StoredAccount>& account) {
  ForgetWhatIsAnnounced();
  VeldenManager::state->items->amountsByType.Clear();  // orbs that the new account lacks would be reported as spent
  VeldenManager::state->missions->loginBonusInfoList.Clear();  // this list and the next were still to be shown
  VeldenManager::state->missions->expiredLoginBonusInfoList.Clear();
  *TowerCommon::state = {};
  VeldenManager::state->roster->raidPartyList.Clear();  // only the tower and its raids ask for them
  *VeldenManager::state->shops->seasonPassInfo = {};
  SetTotalCombatPowers({});
  *Disaster::state = {};
  LocalSaveManager::DeletePlayersData();
  VeldenManager::state->roster->selectedPartyNo = 1;
  auto userData = UserLocalData::Load();
  userData->ScrollChapterIndex = INT32_MAX;  // the newest
  UserLocalData::Save(userData);
  SaveAccount(account);  // last, so that an app killed before this still has the old account
  Platform::Current().crashReports.userId = account->UserId;
}

void ApplyNewAccount(const Ref<OutputUserRegister>& answer) {
  ChangePlayer(answer);
  Platform::Current().attribution.AddParameter("user_id", answer->UserId);
}

void ApplyMovedAccount(const Ref<OutputUserMigrationExecute>& answer) {
  ChangePlayer(New<StoredAccount>(answer->UserId, answer->Password));
}

}  // namespace

TaskOf<RunOutcome> AccountRequest::LogIn(bool showsErrors) {
  RunOutcome login = co_await WebRequestManager::RunInOrder({LogInAs(LoadAccount())}, showsErrors);
  if (login.errorCode == static_cast<std::int32_t>(EnumErrorCode::ACCOUNT_UNKNOWN))
    ForgetWhatIsAnnounced();  // it has moved to another device
  co_return login;
}
Ref<AnyCall> AccountRequest::LogInAs(const Ref<StoredAccount>& account) {
  return MakeAnyCall<OutputUserLogin>(InputUserLogin{account->UserId, account->Password, GraphicsName()},
                                      [account](const auto& answer) { ApplyLogin(account, answer); });
}

Ref<AnyCall> AccountRequest::Register() {
  return MakeAnyCall<OutputUserRegister>(InputUserRegister{GraphicsName()}, ApplyNewAccount);
}

Call<OutputUserMigrationCreate> AccountRequest::IssueTransferCode(const String& password) {
  return MakeCall<OutputUserMigrationCreate>(InputUserMigrationCreate{password});
}

Ref<AnyCall> AccountRequest::TakeOverAccount(const String& password, const String& code) {
  return MakeAnyCall<OutputUserMigrationExecute>(InputUserMigrationExecute{password, code, GraphicsName()},
                                                 ApplyMovedAccount);
}

Call<OutputSystemMaintenanceCheck> AccountRequest::AskAboutMaintenance() {
  auto account = LoadAccount();
  return MakeCall<OutputSystemMaintenanceCheck>(InputSystemMaintenanceCheck{account ? account->UserId : ""});
}

Ref<AnyCall> AccountRequest::MarkWarningsAsRead() {
  auto messages = VeldenManager::state->userWarnings;
  auto ids = List<String>::Empty();
  for (auto& message : messages)
    if (message) ids.Add(message->Id);
  return MakeAnyCall<OutputUserMessageRead>(InputUserMessageRead{ids.ToArray()},
                                            [messages](auto) { messages.Clear(); });
}

Ref<AnyCall> AccountRequest::AskAboutTerms() {
  return MakeAnyCall<OutputUserTermsOfServiceCheck>(InputUserTermsOfServiceCheck{}, [](auto) {});
}
Ref<AnyCall> AccountRequest::AgreeToTerms() {
  return MakeAnyCall<OutputUserTermsOfServiceUpdate>(InputUserTermsOfServiceUpdate{}, [](auto) {});
}

}  // namespace velden
