#include "engine/web/http_request.h"

#include <curl/curl.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <strings.h>
#include <sys/socket.h>

#include <algorithm>
#include <cctype>
#include <cerrno>

#include "engine/objects/world.h"
#include "engine/platform/files.h"
#include "engine/web/http_transfers.h"

namespace velden {

namespace {

bool IsOnThisMachine(const String& url) {
  CURLU* parts = curl_url();
  char* text = nullptr;
  curl_url_set(parts, CURLUPART_URL, url.str().c_str(), 0);
  curl_url_get(parts, CURLUPART_HOST, &text, 0);
  std::string host = text ? text : "";
  curl_free(text);
  curl_url_cleanup(parts);
  return host == "localhost" || host == "[::1]" ||
         (host.starts_with("127.") && host.find_first_not_of("0123456789.") == host.npos);
}

HttpFailure FailureOf(int curlCode, long systemError) {
  bool isLost = curlCode == CURLE_COULDNT_CONNECT || curlCode == CURLE_SEND_ERROR || curlCode == CURLE_RECV_ERROR;
  if (isLost && systemError == ETIMEDOUT) return HttpFailure::TIMEOUT;
  switch (curlCode) {
    case CURLE_OPERATION_TIMEDOUT:
      return HttpFailure::TIMEOUT;
    case CURLE_WEIRD_SERVER_REPLY:
    case CURLE_PARTIAL_FILE:
    case CURLE_HTTP2:
    case CURLE_HTTP2_STREAM:
    case CURLE_TOO_MANY_REDIRECTS:
    case CURLE_GOT_NOTHING:
    case CURLE_SEND_ERROR:
    case CURLE_RECV_ERROR:
    case CURLE_WRITE_ERROR:  // the answer was too long
      return HttpFailure::BROKEN;
    default:
      return HttpFailure::NO_CONNECTION;
  }
}

}  // namespace

Ref<HttpRequest> HttpRequest::Post(const String& url, std::string body) {
  auto request = New<HttpRequest>(url);
  request->_isPost = true;
  request->_body = std::move(body);
  return request;
}

HttpRequest::~HttpRequest() {
  LeaveQueue();
  if (_transfers) _transfers->End(*this);
  curl_slist_free_all(static_cast<curl_slist*>(_headerLines));
}

void HttpRequest::SetHeader(std::string_view name, const String& value) {
  std::string line(name);
  // For libcurl, a semicolon means that the header exists and is empty.
  line.append(value.IsNullOrEmpty() ? ";" : ": ").append(value.view());
  std::replace_if(line.begin(), line.end(), [](unsigned char c) { return std::iscntrl(c); }, ' ');
  _headerLines = curl_slist_append(static_cast<curl_slist*>(_headerLines), line.c_str());
}

void HttpRequest::Send() {
  if (_state != State::NEW) return;
  _state = State::UNDER_WAY;
  _sentAt = _movedAt = World::Current().unscaledTime;
  if (queue && !queue->freePlaces) return queue->waiting.push_back(this);
  if (queue) --queue->freePlaces;
  _hasPlace = bool(queue);
  HttpTransfers::Current().Begin(*this);
}

void HttpRequest::LeaveQueue() {
  if (!queue) return;
  std::erase(queue->waiting, this);
  if (!std::exchange(_hasPlace, false)) return;
  ++queue->freePlaces;
  if (queue->waiting.empty()) return;
  HttpRequest* next = queue->waiting.front();
  queue->waiting.pop_front();
  --queue->freePlaces;
  next->_hasPlace = true;
  HttpTransfers::Current().Begin(*next);
}

String HttpRequest::Header(std::string_view name) const {
  for (auto& [key, value] : _answerHeaders)
    if (key.view().size() == name.size() && !strncasecmp(key.view().data(), name.data(), name.size())) return value;
  return nullptr;
}

void HttpRequest::Prepare(void* handle) {
  _handle = handle;
  bool isLocal = IsOnThisMachine(url);
  const char* protocols = isLocal ? "http,https" : "https";
  curl_easy_setopt(handle, CURLOPT_URL, url.str().c_str());
  curl_easy_setopt(handle, CURLOPT_MAXAGE_CONN, _transfers->LongestIdle());
  curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, protocols);
  curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, protocols);
  if (isLocal) curl_easy_setopt(handle, CURLOPT_PROXY, "");
  // If the system has a folder with single certificates, skips the bundle of all of them, which would hold up a frame.
  static const bool hasFolder = curl_version_info(CURLVERSION_NOW)->capath;
  if (hasFolder) curl_easy_setopt(handle, CURLOPT_CAINFO, nullptr);
  if (_isPost) {
    curl_easy_setopt(handle, CURLOPT_POST, 1L);
    curl_easy_setopt(handle, CURLOPT_POSTFIELDS, _body.data());
    curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(_body.size()));
    curl_easy_setopt(handle, CURLOPT_PREREQFUNCTION, &AllowOnce);
    curl_easy_setopt(handle, CURLOPT_PREREQDATA, this);
    // Sends the body at once, without asking the server first.
    _headerLines = curl_slist_append(static_cast<curl_slist*>(_headerLines), "Expect:");
  } else {
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 10L);
  }
  curl_easy_setopt(handle, CURLOPT_HTTPHEADER, _headerLines);
  curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, &TakeHeader);
  curl_easy_setopt(handle, CURLOPT_HEADERDATA, this);
  curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &TakeBody);
  curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
  curl_easy_setopt(handle, CURLOPT_PRIVATE, this);
  curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, _errorBuffer);
  curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
  // Without a network, looking for a host may take half a minute. Dropping the request doesn't wait for that.
  curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);
  curl_easy_setopt(handle, CURLOPT_SOCKOPTFUNCTION, &TakeSocket);
  curl_easy_setopt(handle, CURLOPT_SOCKOPTDATA, this);
  _errorBuffer[0] = 0;
}

std::size_t HttpRequest::TakeHeader(char* data, std::size_t, std::size_t size, HttpRequest* request) {
  std::string_view line(data, size);
  std::size_t colon = line.find(':');
  if (line.starts_with("HTTP/"))
    request->_answerHeaders.clear();  // they belonged to a redirect
  else if (colon != line.npos)
    request->_answerHeaders.emplace_back(line.substr(0, colon), String(line.substr(colon + 1)).Trim());
  return size;
}

std::size_t HttpRequest::TakeBody(char* data, std::size_t, std::size_t size, HttpRequest* request) {
  if (!request->_received) {
    curl_off_t length = 0;
    curl_easy_getinfo(request->_handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    request->_expected = static_cast<std::size_t>(std::max<curl_off_t>(length, 0));
    request->answer.reserve(std::min<std::size_t>(request->_expected, 1 << 20));  // no more on the server's word alone
  }
  if (request->answer.size() + size > request->mostBytes) return 0;
  request->answer.append(data, size);
  request->_received += size;
  return size;
}

// If a kept connection breaks, libcurl would repeat the call on a new one, whatever the server had already done. (A
// body that can't be read twice would prevent that too, but it is sent separately from its headers, which takes a fifth
// longer.)
int HttpRequest::AllowOnce(HttpRequest* request, char*, char*, int, int) {
  return std::exchange(request->_wasSent, true) ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
}

// After a change of network nobody answers on the old connection, not even to close it. A server that is only slow has
// confirmed what it received.
int HttpRequest::TakeSocket(HttpRequest* request, int socket, int) {
  if (request->_wasSent) return CURL_SOCKOPT_ERROR;  // sending on a second connection isn't allowed either
  int milliseconds = request->lostAfter * 1000;
  setsockopt(socket, IPPROTO_TCP, TCP_USER_TIMEOUT, &milliseconds, sizeof milliseconds);
  return CURL_SOCKOPT_OK;
}

void HttpRequest::Arrive(int curlCode) {
  CountSentBytes();
  long answered = 0, systemError = 0;
  curl_easy_getinfo(_handle, CURLINFO_RESPONSE_CODE, &answered);
  curl_easy_getinfo(_handle, CURLINFO_OS_ERRNO, &systemError);
  status = static_cast<std::int32_t>(answered);
  _state = State::ARRIVED;
  LeaveQueue();
  if (curlCode == CURLE_ABORTED_BY_CALLBACK)
    Fail(HttpFailure::BROKEN, "the connection closed without an answer");
  else if (curlCode != CURLE_OK)
    Fail(FailureOf(curlCode, systemError),
         _errorBuffer[0] ? _errorBuffer : curl_easy_strerror(static_cast<CURLcode>(curlCode)));
  else if (status >= 300)
    Fail(HttpFailure::STATUS, nullptr);
  else if (!saveTo.IsNull()) {
    _state = State::SAVING;
    _saving = Worker::Run([path = saveTo, bytes = std::move(answer)] { return ReplaceFile(path, bytes); });
  }
}

void HttpRequest::CountSentBytes() {
  curl_off_t sent = 0;
  curl_easy_getinfo(_handle, CURLINFO_SIZE_UPLOAD_T, &sent);
  _sent = static_cast<std::size_t>(sent);
}

void HttpRequest::NoteProgress(double now) {
  CountSentBytes();
  std::size_t before = std::exchange(_moved, _sent + _received);
  if (_moved != before) _movedAt = now;
}
bool HttpRequest::IsLate(double now) const {
  return (timeLimit > 0 && now - _sentAt >= timeLimit) || (stallLimit > 0 && now - _movedAt >= stallLimit);
}

void HttpRequest::Fail(HttpFailure why, const String& text) {
  failure = why;
  errorText = text;
}

}  // namespace velden
