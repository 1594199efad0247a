// The members of the observation teams: for each slot, copies of a rider and of one of his tavrins.
#pragma once
#include "basics/id.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct RiderInfo;
struct TavrinInfo;

struct ObservationMember {
  Ref<velden::RiderInfo> RiderInfo;  // null in an empty slot, like the next
  Ref<velden::TavrinInfo> TavrinInfo;
  String RiderId = NoId;
  String TavrinId = NoId;

  void Reset() { *this = {}; }
  bool IsSet() const { return IsId(RiderId) && IsId(TavrinId); }

  // False, and nothing changes, if the player doesn't own it. A level above 0 replaces the copy's own.
  bool SetupRider(const String& riderId, int riderLevel);
  bool SetupTavrin(const String& tavrinId, int tavrinLevel);  // of the rider who is in the slot
  static bool SetupTag(const Ref<ObservationMember>& member, const String& riderId, const String& tavrinId,
                       int riderLevel, int tavrinLevel);
};

class ObservationMembers {
 public:
  explicit ObservationMembers(int memberCount);
  int MemberCount() const { return _members.Count(); }
  Ref<ObservationMember> MemberAt(int slot) const;  // null: there is no such slot
  const List<Ref<ObservationMember>>& Members() const { return _members; }
  void ResetTeam();

  Ref<void> AdditionalData;  // the caller's own

 private:
  List<Ref<ObservationMember>> _members = List<Ref<ObservationMember>>::Empty();
};

class MembersByTeam {
 public:
  MembersByTeam(int teamCount, int membersPerTeam);
  int TeamCount() const { return _teams.Count(); }
  Ref<ObservationMembers> TeamAt(int teamIndex) const;  // null: there is none, here and below
  Ref<ObservationMember> MemberAt(int teamIndex, int slot) const;
  static bool IsWhole(const Ref<ObservationMembers>& team);

 private:
  List<Ref<ObservationMembers>> _teams = List<Ref<ObservationMembers>>::Empty();
};

}  // namespace velden
