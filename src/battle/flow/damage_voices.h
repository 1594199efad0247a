// The riders' cries during one attack.
#pragma once

namespace velden {

class BaseBattleUnit;

// Call it before the hits are applied. If several units die together, it draws whose death cry is heard, even without a
// screen.
void DrawCries(const BaseBattleUnit& actingUnit);

}  // namespace velden
