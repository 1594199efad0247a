#include "engine/testing/fake_server.h"

#include <arpa/inet.h>
#include <linux/filter.h>
#include <poll.h>
#include <strings.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>

#include "engine/objects/world.h"

namespace velden {

std::string FakeCall::Header(std::string_view name) const {
  for (auto& [key, value] : headers)
    if (key.size() == name.size() && !strncasecmp(key.data(), name.data(), name.size())) return value;
  return "(none)";
}

FakeServer::FakeServer() : _listener(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof address;
  auto* any = reinterpret_cast<sockaddr*>(&address);
  if (bind(_listener, any, size) || listen(_listener, 64) || getsockname(_listener, any, &size))
    throw std::runtime_error("no port on loopback");
  _port = ntohs(address.sin_port);
  World::Current().atInput.push_back(Guard(this, [this] { Work(); }));
}

FakeServer::~FakeServer() {
  _life->over = true;
  Refuse();
}

std::string FakeServer::Url(std::string_view path) const {
  return "http://127.0.0.1:" + std::to_string(_port) + "/" + std::string(path);
}

void FakeServer::On(std::string path, Func<FakeAnswer, const FakeCall&> answer) {
  auto known = std::find_if(_answers.begin(), _answers.end(), [&](auto& entry) { return entry.first == path; });
  if (known == _answers.end())
    _answers.emplace_back(std::move(path), std::move(answer));
  else
    known->second = std::move(answer);
}

void FakeServer::On(std::string path, FakeAnswer answer) {
  On(std::move(path), [answer = std::move(answer)](const FakeCall&) { return answer; });
}

void FakeServer::HangUp() { _connections.clear(); }

void FakeServer::Refuse() {
  if (_listener >= 0) close(std::exchange(_listener, -1));
  HangUp();
}

bool FakeServer::Vanish() {
  sock_filter keepNothing[] = {{BPF_RET | BPF_K, 0, 0, 0}};
  sock_fprog filter{std::size(keepNothing), keepNothing};
  auto deafen = [&](int socket) { return !setsockopt(socket, SOL_SOCKET, SO_ATTACH_FILTER, &filter, sizeof filter); };
  return deafen(_listener) && std::ranges::all_of(_connections, deafen, [](auto& each) { return each->socket; });
}

FakeServer::Connection::~Connection() { close(socket); }

void FakeServer::Work() {
  for (int socket; (socket = accept4(_listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC)) >= 0;
       ++connectionCount)
    _connections.push_back(New<Connection>(socket));
  std::vector<pollfd> heard;
  for (auto& connection : _connections) heard.push_back({connection->socket, POLLIN, 0});
  if (!heard.empty()) poll(heard.data(), heard.size(), 0);
  std::vector<Ref<Connection>> connections = _connections;  // a copy, because an answer may close them all
  for (std::size_t i = 0; i < heard.size(); ++i)
    if ((heard[i].revents || connections[i]->IsBusy()) && !Serve(*connections[i]))
      std::erase(_connections, connections[i]);
}

bool FakeServer::Serve(Connection& connection) {
  char part[65536];
  ssize_t size;
  while ((size = recv(connection.socket, part, sizeof part, 0)) > 0) connection.in.append(part, size);
  if (size == 0 || errno != EAGAIN) return false;
  while (!connection.isSilent && !connection.closes && TakeCall(connection)) {
  }
  if (World::Current().unscaledTime < connection.answersAt) return true;
  while (!connection.out.empty() && (size = send(connection.socket, connection.out.data(),
                                                 connection.trickles ? 1 : connection.out.size(), MSG_NOSIGNAL)) > 0) {
    connection.out.erase(0, size);
    if (connection.trickles) break;
  }
  return !connection.closes || !connection.out.empty();
}

bool FakeServer::TakeCall(Connection& connection) {
  std::string& in = connection.in;
  std::size_t headEnd = in.find("\r\n\r\n");
  if (headEnd == in.npos) return false;
  FakeCall call;
  std::size_t pathAt = in.find(' ') + 2, lineEnd = in.find("\r\n");
  call.method = in.substr(0, pathAt - 2);
  call.path = in.substr(pathAt, in.find(' ', pathAt) - pathAt);
  while (lineEnd < headEnd) {
    std::size_t from = lineEnd + 2, colon = in.find(':', from);
    lineEnd = in.find("\r\n", from);
    std::size_t value = std::min(in.find_first_not_of(' ', colon + 1), lineEnd);
    call.headers.emplace_back(in.substr(from, colon - from), in.substr(value, lineEnd - value));
  }
  std::string length = call.Header("Content-Length");
  std::size_t size = std::strtoull(length.c_str(), nullptr, 10);
  if (in.size() < headEnd + 4 + size) return false;
  call.body = in.substr(headEnd + 4, size);
  in.erase(0, headEnd + 4 + size);
  calls.push_back(call);
  Answer(connection, call);
  return true;
}

void FakeServer::Answer(Connection& connection, const FakeCall& call) {
  std::string path = call.path.substr(0, call.path.find('?'));
  auto known = std::find_if(_answers.begin(), _answers.end(), [&](auto& entry) { return entry.first == path; });
  FakeAnswer answer = known == _answers.end() ? _others(call) : known->second(call);
  connection.isSilent = answer.fault == FakeAnswer::SILENT;
  connection.trickles = answer.fault == FakeAnswer::TRICKLING;
  connection.answersAt = World::Current().unscaledTime + answer.delay;
  connection.closes = answer.fault == FakeAnswer::DROPPED || answer.fault == FakeAnswer::CUT_SHORT;
  if (connection.isSilent || answer.fault == FakeAnswer::DROPPED) return;

  std::size_t length = answer.statedLength < 0 ? answer.body.size() : answer.statedLength;
  connection.out += "HTTP/1.1 " + std::to_string(answer.status) + " \r\nContent-Length: " + std::to_string(length);
  for (auto& [name, value] : answer.headers) connection.out += "\r\n" + name + ": " + value;
  if (answer.fault == FakeAnswer::CUT_SHORT) answer.body.resize(answer.body.size() / 2);
  connection.out += "\r\n\r\n" + answer.body;
}

}  // namespace velden
