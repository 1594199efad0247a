// The battle's message window.
// TODO: every Line, CannotAct, GuardMessage, IneffectMessage and MESSAGE_END; the lane MESSAGE.
#pragma once
#include "battle/staging/screen_part.h"

namespace velden {

class BattleMessageController : public ScreenPart<BattleMessageController> {};

}  // namespace velden
