// A place in the list of the players who reached the top of a tower first. It may still be free.
#pragma once
#include "engine/objects/ptr.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

class GameObject;
struct CommonTowerTopClimber;
struct OutputTowerTopClimber;

struct ClimberPlace {
  static constexpr int ShownPlaces = 100;

  bool IsTaken = false;
  std::uint32_t Rank = 0;
  std::uint64_t ClimbedAt = 0;
  String UserId = "";
  String PlayerName = "";
  std::uint32_t UserLevel = 0;
  String MasterEmblemId = "";
  String RiderCategoryId = "";
  String TavrinId = "";

  Ptr<GameObject> Opener = {};  // out of sight while a profile is open

  static Ref<ClimberPlace> Create(const CommonTowerTopClimber& entry);
  static List<Ref<ClimberPlace>> CreateList(const OutputTowerTopClimber& answer);  // at least ShownPlaces
  static Ref<ClimberPlace> CreateOwn(const OutputTowerTopClimber& answer,
                                     const String& userId);  // null: not in the list
};

}  // namespace velden
