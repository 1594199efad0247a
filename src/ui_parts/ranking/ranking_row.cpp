/*
 * Fills a player's row in the combat power ranking. SetInfo hands the common part to ShowPlayer,
 * then sets the level and the focus mark itself and leaves the look of the rank to ShowRank. There
 * one table entry decides icon, background and level color together.
 */
#include "ui_parts/ranking/ranking_row.h"

#include "api/shared/shared.h"
#include "engine/objects/templates.h"
#include "engine/ui/theme.h"

namespace velden {

VELDEN_COMPONENT(Package077Controller)

void Package077Controller::SetInfo(const PowerRankingInfo& info, bool isMyPlayer, bool isProfileBtn) {
  ShowPlayer(PlayerOfRow::In(info.info), {.location = info.LocationId,
                                          .hasProfile = isProfileBtn,
                                          .profile = {.opener = info.Opener},
                                          .showsTagWithoutEmblem = false});
  _playerLvCountText->text = Format("Lv.{0}", info.info->PlayerLevel);
  _imgFocus->SetActive(!isMyPlayer && info.info->UserId == info.MyGameId);
  ShowRank(info);
}

void Package077Controller::ShowRank(const PowerRankingInfo& info) {
  static constexpr struct {
    const char *icon, *background;
    Color level;
  } Looks[] = {{"", "", theme::Hex(0xBC9A70)},
               {"_first", "_gold", theme::Hex(0xA58B24)},
               {"_second", "_silver", theme::Hex(0x66949F)},
               {"_third", "_bronze", theme::Hex(0x905C3F)}};
  std::uint32_t rank = info.info->Rank;
  // The table has four entries, so ranks 1 to 3 get a medal and 4 falls back to entry 0. Being out
  // of range counts only without a medal.
  bool hasMedal = rank >= 1 && rank < std::size(Looks), isOut = !hasMedal && info.IsOutOfRange;
  const auto& look = Looks[hasMedal ? rank : 0];
  // The suffixes complete the sprite names: rank 2 loads ranking_icon_rank_second and
  // ranking_bg_list_silver.
  _rankIcon.Load(_imgRank, String("UI/Ranking/Atlas/ranking_icon_rank") + look.icon);
  _background.Load(_imgBg, String("UI/Ranking/Atlas/ranking_bg_list") + look.background);
  _imgRank->color = isOut ? theme::Hex(0xF7EBDA) : Color{1, 1, 1, 1};
  _playerLvBlockt->color = look.level;
  _rankText->gameObject().SetActive(!hasMedal);
  // Under a medal the text is filled too, but its object is hidden.
  _rankText->text = isOut ? "圏外" : ToText(rank);
}

}  // namespace velden
