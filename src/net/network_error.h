// Why a call failed, as reported by the servers or found by the client itself.
#pragma once
#include "engine/values/enums.h"

namespace velden {

// The codes of failures that the client detects itself.
VELDEN_ENUM(ClientError, NETWORK = -100, TIMEOUT = -101, EMPTY_ANSWER = -102, UNREADABLE_ANSWER = -103,
            ANSWER_NOT_APPLIED = -104)

// What the error's popup offers the player.
VELDEN_ENUM(ErrorOffer, TITLE, RETRY, RETRY_OR_CANCEL, OK, STORE, SUPPORT_OR_POLICY,
            GO_ON,                      // the call counts as answered
            NEW_TERMS, TUTORIAL_BATTLE  // no popup: the run's caller reads the outcome
)

// An error as the servers send it, in JSON.
struct ErrorRecord {
  std::int32_t code = 0;
  String name, message;
  std::int32_t action = 0;  // a number for each offer
  String comment;           // for developers
};

struct NetworkError {
  std::int32_t code = 0;
  String name, message;  // the popup's title and text
  ErrorOffer offer = ErrorOffer::TITLE;

  static NetworkError NoConnection(std::int32_t code = 0) {
    return {code, "通信エラー", "通信環境の良い場所で、\n再度お試しください。", ErrorOffer::RETRY};
  }
};

}  // namespace velden
