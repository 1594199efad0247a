#include "modes/arena/arena_howto.h"

#include "frame/platform/how_to_page.h"
#include "frame/tutorial/help_pages.h"
#include "master/arena/arena_quests.h"
#include "master/enums/quests.h"
#include "sound/se.h"
#include "storage/records/help_first_view.h"

namespace velden {

// The tower's ranking asks too, with an id that is no tournament's.
bool ArenaHowTo::Exists(const String& nodeId) {
  auto node = MasterQuestBattleArenaNode::Instance().Find(nodeId);
  if (!node) return false;
  std::array pages{node->PopImagePath1, node->PopImagePath2, node->PopImagePath3, node->PopImagePath4,
                   node->PopImagePath5};
  return std::ranges::any_of(pages, [](auto& page) { return !page.IsNullOrEmpty(); });
}

String ArenaHowTo::PathOf(const String& nodeId) {
  auto node = MasterQuestBattleArenaNode::Instance().Find(nodeId);
  return node ? Format("battlearena/{0}", node->RecordSerialNo) : "";
}

bool ArenaHowTo::TakeFirstView(const String& nodeId) {
  return Exists(nodeId) && HelpFirstView::MarkAsShown(PathOf(nodeId));
}

void ArenaHowTo::Open(const String& nodeId, bool isFirstVisit) {
  if (!Exists(nodeId)) return;
  if (!isFirstVisit) PlaySe(Se::SND_SYSTEM_CURSOR);
  auto firstView = isFirstVisit ? HowToView::FIRST : HowToView::NOT_FIRST;
  OpenHowToPage({.path = PathOf(nodeId),
                 .id = nodeId,
                 .category = HowToKind::NODE,
                 .questCategory = static_cast<std::uint32_t>(EnumQuestCategory::BATTLE_ARENA_QUEST),
                 .location = HowToOpener::NODE,
                 .opened = firstView,
                 .closed = firstView});
}

void ArenaHowTo::ExplainTopRanking() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  HelpPages::Show("英偉百騎");
}

}  // namespace velden
