// The player's riders and tavrins as the screens see them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllParameter;
struct CommonBoxEgg;
struct CommonBoxRider;
struct CommonBoxTavrin;
struct CommonSpeciesProficiency;
struct CommonRiderCombatPower;

// Created from the server's records, or as copies. An Update with the record of another person or species changes
// nothing. A rider's copy shares his stats until those are replaced.
struct RiderInfo {
  String MasterRiderCategoryId;
  std::uint32_t Rarity{};
  String Rider;
  std::uint32_t Level{};
  std::uint32_t MaxLevel{};
  List<String> LearnedActiveSkillsList;
  std::uint32_t Trust{};
  std::uint32_t MaxTrust{};
  std::uint32_t TrueBreakCount{};
  std::uint32_t PotentialLevel{};
  Ref<CommonAllParameter> Param;
  Ref<CommonRiderCombatPower> CombatPower;

  static Ref<RiderInfo> Create(const Ref<CommonBoxRider>& box);
  static Ref<RiderInfo> Create(const Ref<RiderInfo>& other);
  static void Update(const Ref<RiderInfo>& info, const Ref<CommonBoxRider>& box);
  void Copy(const Ref<RiderInfo>& other);
};

struct TavrinInfo {
  std::uint32_t SlotNo{};
  String NickName;
  String MasterRiderCategoryId;  // of the rider it belongs to
  String MasterTavrinCategoryId;
  std::uint32_t Rarity{};
  String Tavrin;
  std::uint32_t Level{};
  std::uint32_t MaxLevel{};
  List<String> LearnedActiveSkillsList;
  List<String> LearnedTagSkillsList;
  Ref<CommonAllParameter> Param;  // worked out here: the server sends none

  static Ref<TavrinInfo> Create(const Ref<CommonBoxTavrin>& box);
  static Ref<TavrinInfo> Create(const Ref<TavrinInfo>& other);
  static void Update(const Ref<TavrinInfo>& info, const Ref<CommonBoxTavrin>& box);
  void Copy(const Ref<TavrinInfo>& other);
};

struct TavrinProficiencyInfo_ResistInfo {
  std::uint32_t ResistFire{};
  std::uint32_t ResistWater{};
  std::uint32_t ResistThunder{};
  std::uint32_t ResistIce{};
  std::uint32_t ResistDragon{};
  bool IsKnown{};  // the rates above are known
};
struct TavrinProficiencyInfo {
  using ResistInfo = TavrinProficiencyInfo_ResistInfo;
  String MasterTavrinCategoryId;
  std::uint32_t Exp{};
  std::uint32_t Level{};
  std::uint32_t LimitLevel{};
  bool IsTransferFree{};
  Ref<CommonAllParameter> Param;
  Ref<ResistInfo> ResistParam;

  static Ref<TavrinProficiencyInfo> Create(const Ref<CommonSpeciesProficiency>& box);
  // Walks the table of tavrins once for all of them; Create walks it for each.
  static Array<Ref<TavrinProficiencyInfo>> CreateAll(const Array<Ref<CommonSpeciesProficiency>>& boxes);
  static void Update(const Ref<TavrinProficiencyInfo>& info, const Ref<CommonSpeciesProficiency>& box);
  static Ref<ResistInfo> GetResistInfo(const String& speciesId);
};

struct EggInfo {  // of one species
  String MasterTavrinCategoryId;
  Array<Ref<CommonBoxEgg>> EggsArray;
  std::uint32_t HighestRarity{};
};

struct EggStack {
  String MasterTavrinCategoryId;
  String MasterTavrinId;
  std::uint32_t Rarity{};
  std::uint32_t Amount{};

  // The stacks that a rider can hatch: of tavrins that it has neither in its stock nor in its stable.
  static List<Ref<EggStack>> HatchableBy(const String& personId, const List<Ref<TavrinInfo>>& stable);
};

}  // namespace velden
