// One call to the API host: its headers, its answer and its failures.
#include <optional>

#include "basics/helper_behaviors.h"
#include "basics/scene_names.h"
#include "basics/utility.h"
#include "engine/platform/platform.h"
#include "engine/web/http_request.h"
#include "net/codec/json.h"
#include "net/connection.h"
#include "net/failure_with_texts.h"
#include "net/log_request.h"
#include "net/request_runs.h"
#include "net/request_settings.h"

namespace velden {
namespace {

struct AdvertisingId {
  String text = "";
  bool isKnown = false;
};

bool IsOfInterruptedBattle(std::int32_t code) {
  constexpr std::int32_t others[] = {41001, 41002, 42001, 42002, 43001, 43002};
  return (code >= 40001 && code <= 40009) || std::ranges::count(others, code);
}

ErrorOffer OfferOf(std::int32_t action, std::int32_t code) {
  switch (action) {
    case 2:
      return ErrorOffer::RETRY_OR_CANCEL;
    case 3:
      if (!IsOfInterruptedBattle(code)) return ErrorOffer::OK;
      return IsTutorialBattle() ? ErrorOffer::TUTORIAL_BATTLE : ErrorOffer::GO_ON;
    case 4:
      return ErrorOffer::TITLE;
    case 5:
      return ErrorOffer::RETRY;
    case 6:
      return ErrorOffer::STORE;
  }
  if (code == 10010 || code == 10011) return ErrorOffer::SUPPORT_OR_POLICY;
  return code == 10014 ? ErrorOffer::NEW_TERMS : ErrorOffer::TITLE;
}

struct CallFailure {
  NetworkError error;
  String exception = "";  // what was thrown, if anything
  bool hasTexts = false;
};

Ref<HttpRequest> NewApiPost(const String& url, const std::string& body) {
  auto request = HttpRequest::Post(url, body);
  request->SetHeader("Content-Type", "application/x-msgpack");
  request->SetHeader("Application-Version", Platform::Current().appVersion);
  request->SetHeader("Environment", "Production");
  request->SetHeader("Signature", SettingsOf<RequestSettings>().signature);
  request->SetHeader("Asset-Hash", Connection::state->assetBundleHash);
  request->SetHeader("Asset-Version", Connection::state->assetBundleVersion);
  request->SetHeader("Master-Hash", Connection::state->masterDataHash);
  request->SetHeader("Master-Version", Connection::state->masterDataVersion);
  request->SetHeader("Client-OS", "Android");
  return request;
}

void SetDeviceHeaders(HttpRequest& request) {
  request.SetHeader("Client-Device-Model", Platform::Current().device.model);
  request.SetHeader("Client-OS-Version", Platform::Current().device.system);
}

void SetTokenHeaders(HttpRequest& request) {
  auto& state = *WebRequestManager::state;
  if (!state.accessToken.IsNullOrEmpty()) request.SetHeader("Authorization", state.accessToken);
  if (!state.notificationToken.IsNullOrEmpty()) request.SetHeader("Firebase-Token", state.notificationToken);
}

// A refusal is a whole answer, too.
bool HasWholeAnswer(const HttpRequest& request) {
  return request.IsDone() && (!request.HasFailed() || request.failure == HttpFailure::STATUS);
}

void TakeAnswerHeaders(const HttpRequest& request, bool isParallel) {
  String signature = request.Header("Next-Request-Signature");
  if (!signature.IsNull() && !isParallel && HasWholeAnswer(request)) {
    WebRequestManager::state->nextSignature = signature;
    Log::Debug(Format("API: {0}   Next-Request-Signature: {1}", request.url, signature));
  }
  String timestamp = request.Header("Timestamp");
  if (timestamp.IsNull()) return;
  std::uint64_t serverTime = 0;
  if (!TryParse(timestamp.view(), serverTime)) throw BrokenData("the Timestamp is no number: " + timestamp.str());
  Utility::SetServerTime(serverTime);
}

std::optional<CallFailure> TakeAnswer(const HttpRequest& request, bool isParallel, float timeLeft) {
  auto ownFailure = [](ClientError code) { return CallFailure{{.code = static_cast<std::int32_t>(code)}}; };
  try {
    TakeAnswerHeaders(request, isParallel);
    if (timeLeft <= 0) return ownFailure(ClientError::TIMEOUT);
    if (!request.HasFailed()) return {};
    if (!HasWholeAnswer(request)) return ownFailure(ClientError::NETWORK);
    if (request.answer.empty()) return ownFailure(ClientError::EMPTY_ANSWER);
    auto refusal = DecodeJson<ErrorRecord>(request.answer);
    return CallFailure{{refusal->code, refusal->name, refusal->message, OfferOf(refusal->action, refusal->code)}};
  } catch (const std::exception& error) {
    CallFailure failure = ownFailure(ClientError::UNREADABLE_ANSWER);
    failure.exception = error.what();
    return failure;
  }
}

std::optional<CallFailure> ApplyAnswer(const AnyCall& call, const std::string& answer) {
  constexpr auto code = static_cast<std::int32_t>(ClientError::ANSWER_NOT_APPLIED);
  try {
    if (call.callback) call.callback(answer);
    return {};
  } catch (const FailureWithTexts& failure) {
    return CallFailure{{code, failure.title, failure.text}, failure.what(), /*hasTexts=*/true};
  } catch (const std::exception& error) {
    return CallFailure{.error = {.code = code}, .exception = error.what()};
  }
}

// The client's own popup texts for these failures replace the server's.
void SetKnownTexts(CallFailure& failure, std::int32_t status) {
  NetworkError& error = failure.error;
  auto set = [&](const char* name, const String& message, ErrorOffer offer = ErrorOffer::TITLE) {
    error.name = name;
    error.message = message;
    error.offer = offer;
  };
  if (failure.hasTexts) return;
  switch (error.code) {
    case 500:
    case 504:
      return set("予期せぬエラー",
                 Format("通信時に予期せぬエラーが発生しました。\nタイトルに戻ってください。\nRes: {0}", status));
    case 230001:
      return set("販売終了", "プレミアムパスの販売は終了しました。");
    case static_cast<std::int32_t>(ClientError::ANSWER_NOT_APPLIED):
    case static_cast<std::int32_t>(ClientError::UNREADABLE_ANSWER):
    case static_cast<std::int32_t>(ClientError::EMPTY_ANSWER):
      return set("予期せぬエラー",
                 Format("通信情報で予期せぬエラーが発生しました。\nタイトルに戻ってください。\nRes: {0}", status));
    case static_cast<std::int32_t>(ClientError::TIMEOUT):
    case static_cast<std::int32_t>(ClientError::NETWORK):
      return set("通信エラー", "通信環境の良い場所で、\n再度お試しください。", ErrorOffer::RETRY);
  }
}

// The scene that checks for maintenance reads the answer itself.
bool IsMaintenanceAnswer(std::int32_t code, const String& scene) {
  return (code == 999 || code == 9999) && scene == SceneName::MaintenanceCheck;
}

}  // namespace

Task WebRequestManager::SendCall(Ref<AnyCall> call, Ref<RequestRun> run) {
  String url = Connection::state->apiHost + call->endpoint;
  auto request = NewApiPost(url, call->body);
  auto id = New<AdvertisingId>();
  bool hasAdvertisingId = Platform::Current().RequestAdvertisingId([id](const String& text) { *id = {text, true}; });
  while (hasAdvertisingId && !id->isKnown) co_await NextFrame();
  request->SetHeader("IDFA", id->text);
  SetDeviceHeaders(*request);
  if (!run->isParallel) {
    if (run->signature.IsNullOrEmpty()) run->signature = state->nextSignature;
    request->SetHeader("Request-Signature", run->signature);
  }
  SetTokenHeaders(*request);
  String signature = run->signature;
  Log::Debug(Format("API: {0}   Request: {1}   isParallel: {2}", url, signature, run->isParallel));

  if (run->FailWithOthers()) co_return;
  float timeLeft = TimeoutSeconds;
  int callIndex = run->sentCount++;
  request->Send();
  do {
    co_await NextFrame();
    if (run->FailWithOthers()) co_return;
    if (!request->IsDone()) timeLeft -= World::Current().unscaledDeltaTime;
  } while ((!request->IsDone() && timeLeft > 0) || run->finishedCount < callIndex);

  // If an answer breaks off, the call is repeated with the same signature, so that the servers don't act twice.
  if (HasWholeAnswer(*request)) run->signature = "";
  auto failure = TakeAnswer(*request, run->isParallel, timeLeft);
  if (!failure) failure = ApplyAnswer(*call, request->answer);
  ++run->finishedCount;
  if (!failure) co_return;

  if (request->status == 504 && run->showsErrors && run->overloadCount < MaxAutoRetries) {
    run->hasFailed = true;
    ++run->overloadCount;
    co_return Log::Debug(Format("504Error AutoRetry.  cnt:{0}", run->overloadCount));
  }

  NetworkError& error = failure->error;
  run->errorCode = error.code;
  SetKnownTexts(*failure, request->status);
  String scene = World::Current().activeScene().name;
  String report = Format("[Scene]{0} [API]{1} [Request]{2} [Code]{3} [Error]{4} [isParallel]{5} [timeout]{6}", scene,
                         url, signature, error.code, request->errorText, run->isParallel, timeLeft);
  Log::Error(report);
  if (IsMaintenanceAnswer(error.code, scene)) co_return;
  run->hasFailed = !run->showsErrors || error.offer != ErrorOffer::GO_ON;
  if (!run->showsErrors) co_return;
  SendLogs({LogRequest::KpiClientFreeLog(FreeLogKind::ERROR_API_REQUEST,
                                         Format("{0} [Exception]{1}", report, failure->exception))});
  auto popup = ErrorPopup::Show(error);
  popup->breaksOffCalls = run->hasFailed;
  if (run->hasFailed) run->errorPopup = popup;
  co_await popup->Closed();
}

void WebRequestManager::SendLog(const String& endpoint, const std::string& body) {
  auto request = NewApiPost(Connection::state->apiHost + endpoint, body);
  SetDeviceHeaders(*request);
  SetTokenHeaders(*request);
  World::Current().Create<RequestWithAdvertisingId>("logRequest")->Send(request, "logRequest");
}

}  // namespace velden
