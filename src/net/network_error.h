// Why a call failed: as the server said it in JSON, or as the client itself found.
#pragma once
#include "engine/values/enums.h"

namespace velden {

// The codes of failures that the client detects itself.
VELDEN_ENUM(CLIENT_CONNECT_ERROR, NETWORK = -100, TIMEOUT = -101, RESPONSE_NOTHING = -102, RESPONSE_JSON = -103,
            CALLBACK = -104)

struct NetworkError {
  std::int32_t code = 0;
  String name, message;     // the popup's title and text
  std::int32_t action = 0;  // how it is shown, and what the player can do then
  String comment;           // for developers

  static NetworkError NoConnection(std::int32_t code = 0) {  // the player can try again
    return {.code = code, .name = "通信エラー", .message = "通信環境の良い場所で、\n再度お試しください。", .action = 5};
  }
};

}  // namespace velden
