#include "net/connection.h"

namespace velden {

constinit Global<Connection> Connection::state;

String Connection::OwnName(const String& name) {
  return state->hostName.IsNullOrEmpty() ? name : state->hostName + "_" + name;
}

}  // namespace velden
