#include "modes/raid/parts/ranking_rows.h"

#include "api/tower/raid_groups.h"
#include "basics/game_day.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "engine/ui/player_text.h"
#include "master/raid/guardian_dragons.h"
#include "roster/views/known_tag.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_rankings.h"
#include "state/relations.h"

namespace velden {

VELDEN_COMPONENT(RaidRankingRow)
VELDEN_COMPONENT(RaidOwnRankRow)
VELDEN_COMPONENT(RaidDamageLogRow)
VELDEN_COMPONENT(RaidDefeatMissionRow)

namespace {

bool IsOwn(const CommonRaidGroupMember& member) { return Relations::Of(member.UserId) == EnumRelation::OWN; }

// If this device's clock is behind, an attack may seem to lie ahead: then its time is told instead.
String AgeText(std::uint64_t at) {
  std::uint64_t now = Utility::GetServerTimeNow();
  if (now < at) return Utility::ToDateTime(at).ToString("HH:mm:ss");
  std::uint64_t age = now - at;
  if (age < 60) return "たった今、";
  if (age < 3600) return Format("{0}分前に", age / 60);
  return age < SecondsOfADay ? Format("{0}時間前に", age / 3600) : Format("{0}日前に", age / SecondsOfADay);
}

}  // namespace

void RaidRankingRow::Set(const RaidRankingEntry& info) {
  const CommonRaidGroupMember& member = *info.Member;
  bool isOwn = IsOwn(member);
  _rankMedal->Set(info.Rank);
  _sortValueText->text = ToText(TowerRankings::ValueOf(member, info.SortType));
  _sortTypeLabel->text =
      info.SortType < std::size(TowerRankings::SortTypeLabel) ? TowerRankings::SortTypeLabel[info.SortType] : "";
  _focusFrame->SetActive(isOwn);
  ShowPlayer(PlayerOfRow::From(info.Member),
             {.hasProfile = !isOwn, .profileNeedsEmblem = false, .profile = info.Profile});
  FadeIn();
}

void RaidOwnRankRow::Set(const Ref<CommonRaidGroupMember>& member, bool hasProfile) {
  bool isOwn = IsOwn(*member);
  _rankMedal->Set(member->Rank);
  _allDamageText->text = ToText(member->Damage);
  _friendButtons->SetActive(!isOwn);
  _focusFrame->SetActive(isOwn);
  ShowPlayer(PlayerOfRow::From(member), {.hasProfile = hasProfile, .profileNeedsEmblem = false});
  FadeIn();
}

// ---- attacks

String RaidAttackText::Of(const RaidAttack& info) {
  const CommonRaidAttack& attack = *info.DamageLogInfo;
  auto dragon = TowerFloors::DragonAtLevel(info.MasterRaidBossId, info.RaidBossLevel);
  return AgeText(attack.CreatedAt) + Format("<b>{0}</b>が\nLv.{1} {2}に<color=stressed><b>{3:N0}</b></color>のダメージ",
                                            PlainText(attack.PlayerName), info.RaidBossLevel,
                                            dragon ? dragon->DisplayName : "", attack.Damage);
}

void RaidDamageLogRow::Set(const RaidAttack& info) {
  _damageMessageText->text = RaidAttackText::Of(info);
  auto tag = KnownTag::Of(info.DamageLogInfo->RiderCategoryId, info.DamageLogInfo->TavrinId);
  _tagThumbnail->gameObject().SetActive(static_cast<bool>(tag));
  if (tag) _tagThumbnail->SetPicture(tag.rider, tag.tavrin);
}

// ---- missions

void RaidDefeatMissionRow::Set(const DefeatMission& info) const {
  _clearBlock->SetActive(info.IsClear);
  _notClearBlock->SetActive(!info.IsClear);
  _bonusText->text = ToText(info.BonusRate / 100);
  _missionText->text = info.MissionText;
}

}  // namespace velden
