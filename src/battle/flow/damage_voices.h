// What the riders cry out under one attack.
#pragma once

namespace velden {

class BaseBattleUnit;

// Before the hits are applied. Where several fall to one hit it draws who has the last word, also without a screen.
void DrawCries(const BaseBattleUnit& actingUnit);

}  // namespace velden
