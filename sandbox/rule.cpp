#include "sandbox/rule.h"

#include <map>

#include "engine/objects/log.h"
#include "net/api_registry.h"
#include "sandbox/blank_record.h"

namespace velden::sandbox {
namespace {

std::map<std::string_view, Rule>& AllRules() {
  static std::map<std::string_view, Rule> rules;
  return rules;
}

}  // namespace

void Refuse(const String& message, std::int32_t code) { throw Refusal{{code, "エラー", message, Refusal::OK, {}}}; }

bool AddRule(std::string_view endpoint, Rule rule) {
  if (!AllRules().emplace(endpoint, rule).second) throw std::logic_error(std::string(endpoint) + " has two rules");
  return true;
}

Ref<void> ApplyRule(std::string_view endpoint, Player& player, const void* in) {
  auto rule = AllRules().find(endpoint);
  if (rule == AllRules().end()) {
    Log::Warning(Format("the sandbox has no rule for {0}", endpoint));
    throw Refusal{{501, "エラー", "この機能はまだ使えません。", Refusal::OK, Format("no rule for {0}", endpoint)}};
  }
  const Codec& output = *FindApiCall(endpoint)->output;
  Ref<void> out = BlankRecord(output);
  rule->second(player, in, out.get());
  FillBlanks(output, &out);
  return out;
}

}  // namespace velden::sandbox
