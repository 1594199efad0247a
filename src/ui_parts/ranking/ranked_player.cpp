/*
 * Gives a player's row the look of its rank, with icon, background and level color taken from one
 * table entry.
 */
#include "ui_parts/ranking/ranked_player.h"

#include "engine/ui/theme.h"

namespace velden {

void RankedPlayerRow::ShowRank(std::uint32_t rank, bool isOutOfRange) {
  static constexpr struct {
    const char *icon, *background;
    Color level;
  } Looks[] = {{"", "", theme::Hex(0xBC9A70)},
               {"_first", "_gold", theme::Hex(0xA58B24)},
               {"_second", "_silver", theme::Hex(0x66949F)},
               {"_third", "_bronze", theme::Hex(0x905C3F)}};
  // Ranks 1 to 3 are their own index; 0 and all from 4 on share entry 0. A medal outweighs
  // isOutOfRange: rank 2 keeps its silver look even when the flag is set.
  bool hasMedal = rank >= 1 && rank < std::size(Looks), isOut = !hasMedal && isOutOfRange;
  const auto& look = Looks[hasMedal ? rank : 0];
  _rankIcon.Load(_imgRank, String("UI/Ranking/Atlas/ranking_icon_rank") + look.icon);
  _background.Load(_imgBg, String("UI/Ranking/Atlas/ranking_bg_list") + look.background);
  _imgRank->color = isOut ? theme::Hex(0xF7EBDA) : Color{1, 1, 1, 1};
  _playerLvBlockt->color = look.level;
  _rankText->gameObject().SetActive(!hasMedal);
  _rankText->text = isOut ? "圏外" : rank ? ToText(rank) : "";
}

}  // namespace velden
