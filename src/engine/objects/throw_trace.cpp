#include "engine/objects/throw_trace.h"

#include <dlfcn.h>
#include <execinfo.h>
#include <link.h>

#include <string_view>
#include <typeinfo>

#include "engine/values/string.h"

namespace {

struct LastThrow {
  const void* exception = nullptr;
  void* calls[16] = {};
  int count = 0;
};
constinit thread_local LastThrow lastThrow;

}  // namespace

extern "C" [[noreturn]] void __real___cxa_throw(void* exception, std::type_info* type, void (*destroy)(void*));
extern "C" [[noreturn]] void __wrap___cxa_throw(void* exception, std::type_info* type, void (*destroy)(void*)) {
  lastThrow.exception = exception;
  lastThrow.count = backtrace(lastThrow.calls, std::size(lastThrow.calls));
  __real___cxa_throw(exception, type, destroy);
}

namespace velden {

std::string TraceOf(const std::exception& caught) {
  std::string trace;
  if (dynamic_cast<const void*>(&caught) != lastThrow.exception) return trace;
  for (int i = 1; i < lastThrow.count; ++i) {  // the first call is that of the wrapper
    Dl_info program;
    if (!dladdr(lastThrow.calls[i], &program)) continue;
    std::string_view file = program.dli_fname;
    bool isFixed = static_cast<ElfW(Ehdr)*>(program.dli_fbase)->e_type == ET_EXEC;  // addresses are as in the file
    auto start = isFixed ? 0 : reinterpret_cast<std::uintptr_t>(program.dli_fbase);
    auto offset = reinterpret_cast<std::uintptr_t>(lastThrow.calls[i]) - start - 1;  // an address within the call
    trace += Format("{0}{1}+0x{2:x}", trace.empty() ? "" : " ", file.substr(file.rfind('/') + 1), offset).str();
  }
  return trace;
}

}  // namespace velden
