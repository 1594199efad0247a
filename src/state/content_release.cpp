#include "state/content_release.h"

#include "api/quest/quest_list.h"
#include "basics/define.h"
#include "master/system/content_release.h"
#include "state/home/city_bless_info.h"
#include "state/quest/quest_names.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_records.h"

namespace velden {
namespace {
constexpr auto ReviewContent = "レビュー", BlessContent = Common::Define::BlessingContentOpenKey;
}

String ContentRelease::FirstAtStage(std::uint32_t stage, const String& contentReleaseId) {
  for (auto& [id, releaseStage] : VeldenManager::state->contentRelease)
    if (releaseStage == stage && id != ReviewContent && (contentReleaseId.IsNullOrEmpty() || id == contentReleaseId))
      return id;
  return "";
}

void ContentRelease::SetStage(const String& contentReleaseId, std::uint32_t releaseStage) {
  VeldenManager::state->contentRelease[contentReleaseId] = releaseStage;
  VeldenManager::state->onNotices.Invoke();
}

bool ContentRelease::IsOpen(const String& contentReleaseId) {
  const std::uint32_t* releaseStage = VeldenManager::state->contentRelease.Find(contentReleaseId);
  return releaseStage && *releaseStage;
}

bool ContentRelease::IsLocked(const String& contentReleaseId) {
  return !contentReleaseId.IsNullOrEmpty() && !IsOpen(contentReleaseId) &&
         !ConditionText(contentReleaseId).IsNullOrEmpty();
}

String ContentRelease::IdOf(EnumQuestListTabType quests) {
  using enum EnumQuestListTabType;
  constexpr std::pair<EnumQuestListTabType, const char*> Ids[] = {
      {EVENT, "イベントクエスト"},
      {DAILY, "デイリークエスト"},
      {CHALLENGE, "チャレンジクエスト"},
      {BATTLE_ARENA, Common::Define::BattleArenaContentOpenKey},
      {DRAGON_HEAVEN_DISASTER, Common::Define::DisasterContentOpenKey},
      {TOWER, Common::Define::TowerContentOpenKey}};
  for (auto [tab, id] : Ids)
    if (tab == quests) return id;
  return "";
}

String ContentRelease::ConditionText(const String& contentReleaseId) {
  auto content = MasterContentRelease::Instance().Get(contentReleaseId);
  return content ? HowItIsOpened(content->ConditionQuest) : "";
}

bool ContentRelease::IsBlessingOpen(const String& cityId) {
  if (!IsOpen(BlessContent)) return false;
  auto* bless =
      VeldenManager::state->roster->cityBlessList.Find([&](auto& bless) { return bless->MasterCityId == cityId; });
  return bless && (*bless)->IsActive;
}

bool ContentRelease::MayAskForReview() {
  const char* answer = !VeldenManager::state->contentRelease.ContainsKey(ReviewContent) ? "ReviewCheck NG1"
                       : LoadLocal<LocalGachaReviewData>()->hasDrawnFiveStars           ? "ReviewCheck NG2"
                                                                                        : nullptr;
  Log::Debug(answer ? answer : "ReviewCheck OK");
  return !answer;
}

}  // namespace velden
