#include "quest/lists/help_page.h"

#include "frame/platform/how_to_page.h"
#include "master/quests/disaster_quests.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"
#include "sound/se.h"
#include "state/modes/disaster.h"
#include "storage/records/help_first_view.h"

namespace velden {
namespace {

using Pictures = std::array<String, 5>;

// Only rows with a picture have a page.
String HelpPath(EnumQuestCategory category, const char* suffix, const Pictures& pictures, std::uint32_t serialNo) {
  using enum EnumQuestCategory;
  constexpr std::pair<EnumQuestCategory, const char*> Folders[] = {
      {EVENT_QUEST, "event"},
      {DAILY_QUEST, "daily"},
      {CHALLENGE_QUEST, "challenge"},
      {COMMISSION_QUEST, "commission"},
      {DRAGON_HEAVEN_DISASTER_QUEST, "dragonheavendisaster"}};
  if (std::ranges::all_of(pictures, &String::IsNullOrEmpty)) return "";
  for (auto [family, folder] : Folders)
    if (family == category) return Format("{0}{1}/{2}", folder, suffix, serialNo);
  return "";
}

}  // namespace

QuestHelpPage QuestHelpPage::OfNode(EnumQuestCategory category, const String& nodeId) {
  auto row = QuestFamily::Of(category).GetNode(nodeId);
  if (!row) return {};
  String path = HelpPath(category, "", row->PopImagePaths, row->RecordSerialNo);
  if (Disaster::IsAnnouncedNode(nodeId)) {  // what the player can do before it begins
    auto disaster = MasterQuestDragonHeavenDisasterNode::Instance().Get(nodeId);
    path = HelpPath(category, "_prepare",
                    {disaster->PreparePopImagePath1, disaster->PreparePopImagePath2, disaster->PreparePopImagePath3,
                     disaster->PreparePopImagePath4, disaster->PreparePopImagePath5},
                    row->RecordSerialNo);
  }
  return {path, HowToKind::NODE, category, nodeId};
}

QuestHelpPage QuestHelpPage::OfGroup(EnumQuestCategory category, const String& nodeGroupId) {
  auto row = QuestFamily::Of(category).GetNodeGroup(nodeGroupId);
  if (!row) return {};
  std::array pictures{row->PopImagePath1, row->PopImagePath2, row->PopImagePath3, row->PopImagePath4,
                      row->PopImagePath5};
  return {HelpPath(category, "_group", pictures, row->RecordSerialNo), HowToKind::NODE_GROUP, category, nodeGroupId};
}

void QuestHelpPage::OpenOnFirstView() const {
  if (Exists() && HelpFirstView::MarkAsShown(path)) Open(HowToView::FIRST);
}

void QuestHelpPage::Open(HowToView firstView) const {
  if (!Exists()) return;
  bool isSilent = firstView == HowToView::FIRST && category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
  if (!isSilent) PlaySe(Se::SND_SYSTEM_CURSOR);
  OpenHowToPage({.path = path,
                 .id = id,
                 .category = kind,
                 .questCategory = static_cast<std::uint32_t>(category),
                 .location = HowToOpener::NODE,
                 .opened = firstView});
}

}  // namespace velden
