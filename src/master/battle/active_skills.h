// Skills that a unit chooses on its turn and pays for with SP.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterBattleActiveEffect;
struct MasterBattleActiveSkillHitAndCritical;
struct MasterBattleRiderMotion;
struct MasterBattleTavrinMotion;

struct MasterBattleActiveSkillRiderRecord {
  String Id;
  String DisplayName;
  std::uint32_t Attribute{};      // EnumAttribute
  std::uint32_t SkillTypeMain{};  // EnumBattleSkillType
  std::uint32_t SkillTypeSub{};   // EnumBattleSkillType
  std::uint32_t SkillRange{};     // EnumBattleSkillRange
  std::uint32_t SkillTarget{};    // EnumBattleSkillTarget
  std::uint32_t ConsumeSp{};
  std::uint32_t HitCount{};  // each hit has its own targets
  std::uint32_t Power{};
  VELDEN_LINK(HitAndCriticalId, MasterBattleActiveSkillHitAndCritical)
  VELDEN_LINK(ActiveEffectSet, MasterBattleActiveEffect)
  std::uint32_t UseLimit{};  // in one battle; 0: no limit
  std::uint32_t CooldownTurns{};
  VELDEN_LINK(RiderMotion, MasterBattleRiderMotion)
  std::uint32_t RecordSerialNo{};
};
struct MasterBattleActiveSkillRider : Table<MasterBattleActiveSkillRider, &MasterBattleActiveSkillRiderRecord::Id> {};

VELDEN_ENUM(EnumBattleMetamorphose, NONE, META_ONLY, META_PROHIBIT, MAX)

struct MasterBattleActiveSkillTavrinRecord {
  String Id;
  String DisplayName;
  std::uint32_t Attribute{};
  std::uint32_t SkillTypeMain{};
  std::uint32_t SkillTypeSub{};
  std::uint32_t SkillRange{};
  std::uint32_t SkillTarget{};
  std::uint32_t ConsumeSp{};
  std::uint32_t HitCount{};
  std::uint32_t Power{};
  VELDEN_LINK(HitAndCriticalId, MasterBattleActiveSkillHitAndCritical)
  VELDEN_LINK(ActiveEffectSet, MasterBattleActiveEffect)
  std::uint32_t UseLimit{};
  std::uint32_t CooldownTurns{};
  VELDEN_LINK(TavrinMotion, MasterBattleTavrinMotion)
  std::uint32_t MetamorphoseSkillType{};  // EnumBattleMetamorphose: only in the changed state, or never in it
  std::uint32_t RecordSerialNo{};
};
struct MasterBattleActiveSkillTavrin : Table<MasterBattleActiveSkillTavrin, &MasterBattleActiveSkillTavrinRecord::Id> {
};

// Skills of a rider and a tavrin together.
struct MasterBattleActiveSkillTagRecord {
  String Id;
  String DisplayName;
  std::uint32_t Attribute{};
  std::uint32_t SkillTypeMain{};
  std::uint32_t SkillTypeSub{};
  std::uint32_t SkillRange{};
  std::uint32_t SkillTarget{};
  std::uint32_t ConsumeSp{};
  std::uint32_t HitCount{};
  std::uint32_t Power{};
  VELDEN_LINK(HitAndCriticalId, MasterBattleActiveSkillHitAndCritical)
  VELDEN_LINK(ActiveEffectSet, MasterBattleActiveEffect)
  std::uint32_t UseLimit{};
  std::uint32_t CooldownTurns{};
  VELDEN_LINK(TavrinMotion, MasterBattleTavrinMotion)
  std::uint32_t RecordSerialNo{};
};
struct MasterBattleActiveSkillTag : Table<MasterBattleActiveSkillTag, &MasterBattleActiveSkillTagRecord::Id> {};

struct MasterBattleActiveSkillHitAndCriticalRecord {
  String Id;
  std::uint32_t HitRate{};       // percent
  std::uint32_t CriticalRate{};  // percent
  String Description;
};
struct MasterBattleActiveSkillHitAndCritical
    : Table<MasterBattleActiveSkillHitAndCritical, &MasterBattleActiveSkillHitAndCriticalRecord::Id> {};

// The tag skills that a tavrin brings along. Readers take the whole tree, in the order of the file.
struct MasterBattleActiveSkillTagTreeRecord {
  String Id;
  std::uint32_t TreeNo{};
  VELDEN_LINK(MasterBattleActiveSkillTagId, MasterBattleActiveSkillTag)
  std::uint32_t LearnLevel{};  // the tavrin's
  std::uint32_t SkillLabel{};  // EnumBattleSkillLabel
};
struct MasterBattleActiveSkillTagTree : Table<MasterBattleActiveSkillTagTree, &MasterBattleActiveSkillTagTreeRecord::Id,
                                              &MasterBattleActiveSkillTagTreeRecord::TreeNo> {};

// No file fills it: every unit's plain attack is built by the battle itself.
struct MasterBattleActiveSkillTatakauRecord {
  String Id;
  std::uint32_t RecordSerialNo{};
};
struct MasterBattleActiveSkillTatakau
    : Table<MasterBattleActiveSkillTatakau, &MasterBattleActiveSkillTatakauRecord::Id> {};

}  // namespace velden
