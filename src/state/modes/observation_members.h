// The members of the observation teams: for each slot, copies of a rider and of one of his tavrins.
#pragma once
#include "basics/id.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct RiderInfo;
struct TavrinInfo;

struct ObservationMember {
  Ref<velden::RiderInfo> RiderInfo;  // null in an empty slot, as the next
  Ref<TavrinInfo> MonsterInfo;
  String RiderId = NoId;
  String MonsterId = NoId;

  void Reset() { *this = {}; }
  bool IsSet() const { return IsId(RiderId) && IsId(MonsterId); }

  // False, and nothing changes, where the player doesn't own it. A level above 0 takes the place of the copy's own.
  bool SetupRider(const String& riderId, int riderLevel);
  bool SetupTavrin(const String& monsterId, int monsterLevel);  // of the rider who is in the slot
  static bool SetupTag(const Ref<ObservationMember>& tagInfo, const String& riderId, const String& monsterId,
                       int riderLevel, int monsterLevel);
};

class ObservationMembers {
 public:
  explicit ObservationMembers(int memberCount);
  int MemberCount() const { return _teamMateList.Count(); }
  Ref<ObservationMember> MemberAt(int teamMateIndex) const;  // null: there is no such slot
  const List<Ref<ObservationMember>>& TeamMates() const { return _teamMateList; }
  void ResetTeam();

  Ref<void> AdditionalData;  // the caller's own

 private:
  List<Ref<ObservationMember>> _teamMateList = List<Ref<ObservationMember>>::Empty();
};

class MembersByTeam {
 public:
  MembersByTeam(int teamCount, int teamMateCount);
  int GetTeamCount() const { return _simpleTagTeamList.Count(); }
  Ref<ObservationMembers> GetTeamData(int teamIndex) const;  // null: there is none, as in the next
  Ref<ObservationMember> GetMemberData(int teamIndex, int charaIndex) const;
  static bool IsWhole(const Ref<ObservationMembers>& teamInfo);

 private:
  List<Ref<ObservationMembers>> _simpleTagTeamList = List<Ref<ObservationMembers>>::Empty();
};

}  // namespace velden
