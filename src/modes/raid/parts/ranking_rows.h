// The rows of a raid's rankings: the members of the group, their attacks, and what they have reached together.
#pragma once
#include "players/ranking/parts/rank_medal.h"
#include "players/rows/player_row.h"
#include "state/modes/tower_rankings.h"

namespace velden {

struct CommonRaidAttack;
struct CommonRaidGroupMember;

struct RaidRankingEntry {
  Ref<CommonRaidGroupMember> Member;
  std::uint32_t SortType{};  // a TowerRankings::MemberSortType
  std::uint32_t Rank{};      // in that order, from 1
  ProfileOptions Profile = {};
};

// A member, with the number that the group is sorted by.
class RaidRankingRow : public PlayerRow {
 public:
  void Set(const RaidRankingEntry& info);

 private:
  Part<RankMedal> _rankMedal{this, "_rankMedal"};
  Part<TextElement> _sortTypeLabel{this, "_sortTypeLabel"}, _sortValueText{this, "_sortValueText"};
  Part<GameObject> _focusFrame{this, "_focusFrame"};  // around the player
};

// A member's damage alone, for the player's own place.
class RaidOwnRankRow : public PlayerRow {
 public:
  void Set(const Ref<CommonRaidGroupMember>& member, bool hasProfile);

 private:
  Part<RankMedal> _rankMedal{this, "_rankMedal"};
  Part<TextElement> _allDamageText{this, "_allDamageText"};
  Part<GameObject> _friendButtons{this, "_friendBtnGroup"}, _focusFrame{this, "_focusFrame"};
};

struct RaidAttack {  // an attack, and whom it hit
  String MasterRaidBossId = "";
  std::uint32_t RaidBossLevel{};
  Ref<CommonRaidAttack> DamageLogInfo;
};

struct RaidAttackText {
  static String Of(const RaidAttack& info);  // "1時間前にアオイが\nLv.3 …に100のダメージ"
};

class RaidDamageLogRow : public ScreenController {
 public:
  void Set(const RaidAttack& info);
  void ResetLoading() const { _tagThumbnail->ResetLoading(); }

 private:
  Part<TagThumbnail> _tagThumbnail{this, "_tagThumbnailController"};
  Part<TextElement> _damageMessageText{this, "_damageMessageText"};
};

struct DefeatMission {
  bool IsClear{};
  std::uint32_t BonusRate{};  // on defeat points, per 10,000
  String MissionText = "";
};

class RaidDefeatMissionRow : public Component {
 public:
  void Set(const DefeatMission& info) const;

 private:
  Part<TextElement> _bonusText{this, "_bonusText"}, _missionText{this, "_missionText"};
  Part<GameObject> _clearBlock{this, "_blockClear"}, _notClearBlock{this, "_blockNotClear"};
};

}  // namespace velden
