#include "sandbox/http_server.h"

#include <httplib.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <mutex>

#include "engine/objects/world.h"
#include "sandbox/game_servers.h"

namespace velden {

void ServeByHttp(httplib::Server& server, GameServers& game, std::function<void()> beforeEach) {
  constexpr int Connections = 64;  // each keeps its thread for a while after its last call
  auto listenSocket = std::make_shared<int>(-1);
  server.set_socket_options([listenSocket](int opened) {
    int yes = 1;  // the library's own options would let a second server share the port, and get half of the calls
    setsockopt(opened, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    *listenSocket = opened;
  });
  server.new_task_queue = [listenSocket] {
    listen(*listenSocket,
           Connections);  // the library lets only five wait; others would try again after a second
    return new httplib::ThreadPool(Connections);
  };
  server.set_payload_max_length(16 << 20);  // so that no body fills the memory
  server.set_tcp_nodelay(true);
  server.set_keep_alive_max_count(1 << 30);  // a download has thousands of files
  // VELDEN_ANSWER_MS=5: answers take longer, as from distant servers.
  const char* milliseconds = std::getenv("VELDEN_ANSWER_MS");
  std::chrono::milliseconds delay(milliseconds ? std::atoi(milliseconds) : 0);
  auto oneAtATime = std::make_shared<std::mutex>();
  auto answer = [oneAtATime, delay, beforeEach = std::move(beforeEach)](httplib::Response& response, auto makeAnswer) {
    std::this_thread::sleep_for(delay);
    std::lock_guard lock(*oneAtATime);
    World::Current().MoveToThisThread();  // otherwise its log would wait for a frame
    beforeEach();
    ServerAnswer given = makeAnswer();
    if (given.status == 400) std::fprintf(stderr, "sandbox: refused with %s\n", given.body.c_str());
    response.status = given.status;
    response.body = std::move(given.body);
    for (auto& [name, value] : given.headers) response.set_header(name, value);
  };
  // Other users of this machine can reach the port too, and so can any page in the player's browser. They may only read
  // what is public. What else they send is refused before its body is read, since that could fill the memory.
  server.set_pre_routing_handler([&game](const httplib::Request& request, httplib::Response& response) {
    using enum httplib::Server::HandlerResponse;
    bool isPublic = request.method == "GET" && (request.path.starts_with("/web/") || request.path.starts_with("/dl/"));
    if (isPublic || request.path.starts_with(game.key + "/")) return Unhandled;
    response.status = 403;
    return Handled;
  });
  auto pathOf = [&game](const httplib::Request& request) {  // without the key
    return request.path.substr(request.path.starts_with(game.key + "/") ? game.key.size() + 1 : 1);
  };
  server.Get("/.*", [answer, pathOf, &game](const httplib::Request& request, httplib::Response& response) {
    answer(response, [&] { return game.Get(pathOf(request), request.get_header_value("Host")); });
  });
  server.Post("/.*", [answer, pathOf, &game](const httplib::Request& request, httplib::Response& response) {
    answer(response, [&] {
      return game.Post({pathOf(request), request.body, request.get_header_value("Authorization"),
                        request.get_header_value("Request-Signature")});
    });
  });
}

}  // namespace velden
