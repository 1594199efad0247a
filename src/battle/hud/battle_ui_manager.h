// The battle's controls: the head menu, the pause, and the choice of a skill and a target.
// TODO: SkillSelect, TargetSelect, Controls, OpenPause, FAILED_RESULT, and the moments at which these come and go.
#pragma once
#include "battle/hud/battle_icons.h"
#include "battle/hud/battle_sprites.h"
#include "battle/staging/screen_part.h"

namespace velden {

class BattleUIManager : public ScreenPart<BattleUIManager>, public BattleIcons, public BattleSprites {};

}  // namespace velden
