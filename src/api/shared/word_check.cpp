#include "api/shared/word_check.h"

#include "engine/objects/log.h"
#include "net/answer_check.h"

namespace velden {

void CheckWords(const Ref<CommonAllWordCheckResult>& result, const char* lineOfError) {
  CheckWhole(result);
  for (auto code : result->ErrorsArray) Log::Debug(Format(lineOfError, code));
}

}  // namespace velden
