// The names that the player gives his tavrins.
#include "api/box/tavrin_calls.h"
#include "api/shared/word_check.h"
#include "master/system/constants.h"
#include "sandbox/player/roster.h"
#include "sandbox/rules/user.h"

namespace velden::sandbox {

VELDEN_RULE(BoxRiderTavrinSetName) {
  Tavrin& tavrin = TavrinOf(player, in.RiderCategoryId, in.TavrinId);
  out.CheckResult = CheckWords(in.NickName, EnumConfig::TAVRIN_NAME_LENGTH_MIN, EnumConfig::TAVRIN_NAME_LENGTH_MAX);
  tavrin.nickName = out.CheckResult->Checked;
}

}  // namespace velden::sandbox
