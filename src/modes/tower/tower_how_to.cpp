#include "modes/tower/tower_how_to.h"

#include "frame/platform/how_to_page.h"
#include "master/rows_or_none.h"
#include "master/tower/towers.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"

namespace velden {

String TowerHowToPath() {
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  if (!tower) return "";
  std::array pages{tower->PopImagePath1, tower->PopImagePath2, tower->PopImagePath3, tower->PopImagePath4,
                   tower->PopImagePath5};
  bool hasPage = std::ranges::any_of(pages, [](const String& page) { return !page.IsNullOrEmpty(); });
  return hasPage ? Format("tower/{0}", tower->RecordSerialNo) : "";
}

Task OpenTowerHowTo(HowToView firstView) {
  if (firstView == HowToView::NOT_FIRST) PlaySe(Se::SND_SYSTEM_CURSOR);
  co_await OpenHowToPage({.path = TowerHowToPath(),
                          .id = TowerCommon::CurrentTowerId(),
                          .category = HowToKind::TOWER,
                          .location = HowToOpener::TOWER,
                          .opened = firstView,
                          .closed = firstView});
}

}  // namespace velden
