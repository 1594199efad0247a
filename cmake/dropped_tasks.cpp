// What must not compile: work that is never awaited, and outcomes that nobody looks at. The test "dropped_tasks" has
// the compiler verify each expected error.
#include "api/shared/refresh.h"
#include "engine/objects/component.h"
#include "net/web_request_manager.h"

namespace velden {

using Web = WebRequestManager;

struct CarelessController : Component {
  Task Load();
  Task Send(Ref<AnyCall> call) {
    Load();                                   // expected-error {{nodiscard}}
    Seconds(1);                               // expected-error {{nodiscard}}
    Web::RunInOrder({call});                  // expected-error {{nodiscard}}
    co_await Web::RunInOrder({call});         // expected-error {{nodiscard}}
    co_await Web::RunTogether(this, {call});  // expected-error {{nodiscard}}
    co_await SendAction({call}, Refresh());   // expected-error {{nodiscard}}
    if (Web::RunInOrder({call})) co_return;   // expected-error {{not contextually convertible}}
  }
};

}  // namespace velden
