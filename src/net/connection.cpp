#include "net/connection.h"

namespace velden {

constinit Global<Connection> Connection::state;

String Connection::PrefixedName(const String& name) {
  return state->hostName.IsNullOrEmpty() ? name : state->hostName + "_" + name;
}

}  // namespace velden
