// The request pipeline. A feature makes its calls (request_task.h) and waits for a run of them:
//
//   if (!co_await WebRequestManager::OrderExecute(this, {user.ProfileRequest(id), user.EmblemRequest()})) co_return;
//
// A run's outcome is true when all its calls were answered and their answers applied. It shows its errors by itself,
// sends again what the player wants sent again, and leads to the title. The caller shows the loading indicator and the
// touch blocker (VeldenBaseController::WaitCoroutines).
#pragma once
#include "engine/objects/world.h"
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/enums.h"
#include "master/loading.h"
#include "net/run_outcome.h"

namespace velden {

class HttpRequest;
enum class Common_Define_LoadType : std::int32_t;
struct NetworkError;
struct RequestRun;
struct RequestTask;

VELDEN_ENUM(WebRequestManager_ERROR_POP_SELECT, POP_SELECT_TITLE, POP_SELECT_RETRY, POP_SELECT_CANCEL, POP_SELECT_OK,
            POP_SELECT_SUPPORT, POP_SELECT_POLICY, POP_SELECT_STORE, POP_SELECT_TERMS_OF_SERVICE,
            POP_SELECT_TUTORIAL_QUEST_RESTART)

struct WebRequestState {
  WebRequestState();
  String AccessToken = "", NotificationToken = "";
  bool IsNetworkError = false;           // of the latest run; one failure breaks off all calls under way
  std::int32_t IsNetworkErrorCode = 0;   // the server's code, or a CLIENT_CONNECT_ERROR
  bool IsDownloadError = false;          // of the latest plain GET that shows its errors
  bool IsDisplayTermsOfService = false;  // the server wants them agreed to again
  bool IsDisplayPopup = false;           // an error is being shown: new runs end at once
  bool IsTutorialQuestRestart = false;   // the tutorial's battle was lost on the way and begins anew
  WebRequestManager_ERROR_POP_SELECT PopupSelect{};
  Common_Define_LoadType _mstLoadType{};

  String _reqSignature = "0";
  Dictionary<String, Ref<HttpRequest>> GetRequestingList = Dictionary<String, Ref<HttpRequest>>::Empty();
  Ref<Life> orderRun;  // the ordered run that is under way
  int _autoRetryCnt = 0;
  float _noProgressTimer = 0, _timeOutTerm = 10;  // seconds, shared by all plain GETs
  int _frameCount = 0;
};

// Waits while an error popup of the pipeline is open.
class [[nodiscard]] WaitForClosePopup : public WaitCondition {
 public:
  bool IsOver() override;
};

struct WebRequestManager : MasterLoading {
  using ERROR_POP_SELECT = WebRequestManager_ERROR_POP_SELECT;
  static constexpr int TIMEOUT_SEC = 90, AUTO_RETRY_MAX = 5;
  static constinit Global<WebRequestState> state;

  // One call after another; the first failure ends the run, and a retry goes on from there. Ordered runs wait for each
  // other. `titleBackCoroutine` runs before an error leads to the title. Without `showErrorDialog` a failure is silent.
  static TaskOf<RunOutcome> OrderExecute(Ptr<Component> owner, List<Ref<RequestTask>> requests,
                                         Task titleBackCoroutine = {}, bool showErrorDialog = true,
                                         bool isRetry = false);
  // All calls at once; a retry sends all of them again.
  static TaskOf<RunOutcome> ParallelExecute(Ptr<Component> owner, List<Ref<RequestTask>> requests,
                                            Task titleBackCoroutine = {}, bool isRetry = false);
  // Client logs: sent and forgotten.
  static void LogOrderExecute(const List<Ref<RequestTask>>& requests);

  static void ErrorFlgVariableInit();      // forgets the latest run's failure
  static void ForceDisableOrderExecute();  // at each change of scene
  static void SetMstLoadType(Common_Define_LoadType mstLoadType) { state->_mstLoadType = mstLoadType; }

  // A whole file by its full URL. With `isOpenErrorPop` the player can try again until it is there; else
  // `ErrorCallback` gets the HTTP status, 0 without an answer.
  static Task Request(String url, Action<const String&> FinishedCallback, bool isOpenErrorPop,
                      Action<std::int64_t> ErrorCallback = {});
  static Task RequestBytes(String url, Action<const std::string&> FinishedCallback, bool isOpenErrorPop,
                           Action<std::int64_t> ErrorCallback = {});

  // Error handling.
  static void ShowErrorPopup(const String& errorMessage, NetworkError networkError);
  static bool CheckDeleteBattleInterruptionData(std::int32_t errorCode);
  static Task ErrorProcessOther(Task titleBackCoroutine = {});  // anything but a retry

 private:
  static Task ApiRequest(Ref<RequestTask> request, Ref<RequestRun> run);
  static void LogApiRequest(const String& url, const std::string& inputData);
  static TaskOf<RunOutcome> ErrorProcess(Ptr<Component> owner, bool isOrder, List<Ref<RequestTask>> requests,
                                         Task titleBackCoroutine);
  static Task RequestExecute(String url, Action<const std::string&> FinishedCallback, bool isOpenErrorPop,
                             Action<std::int64_t> ErrorCallback);
  static Task WaitWebRequestCoroutine(Ref<HttpRequest> request, Action<bool> callback);
};

}  // namespace velden
