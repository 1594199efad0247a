// The tutorial: which operations it guides through, and the party of its first battles.
#pragma once
#include "engine/values/enums.h"
#include "master/table.h"

namespace velden {

struct MasterBattleActiveSkillRider;
struct MasterBattleActiveSkillTag;
struct MasterBattleActiveSkillTavrin;
struct MasterGacha;
struct MasterRider;
struct MasterTavrin;
struct MasterTutorialExplanation;
struct MasterTutorialForcedOperationProgress;
struct MasterTutorialIntroductionTag;

struct MasterTutorialIntroductionForcedOperationRecord {
  std::uint32_t TutorialStep{};
  String ForcedOperationProgress;
  std::uint32_t RecordSerialNo{};
  MasterTutorialForcedOperationProgress& ForcedOperationProgressTable() const {
    return TableOf<MasterTutorialForcedOperationProgress>();
  }
};
struct MasterTutorialIntroductionForcedOperation
    : Table<MasterTutorialIntroductionForcedOperation, &MasterTutorialIntroductionForcedOperationRecord::TutorialStep> {
};

VELDEN_ENUM(EnumTutorialForcedOperation, NONE, MEMORY_STONE, TRUST_LEVEL_UP, MAX)

struct MasterTutorialForcedOperationRecord {
  std::uint32_t Id{};  // EnumTutorialForcedOperation
  String ForcedOperationProgress;
  MasterTutorialForcedOperationProgress& ForcedOperationProgressTable() const {
    return TableOf<MasterTutorialForcedOperationProgress>();
  }
};
struct MasterTutorialForcedOperation : Table<MasterTutorialForcedOperation, &MasterTutorialForcedOperationRecord::Id> {
};

// The sequences of a step. They are taken by their places in the list, not by Progress.
struct MasterTutorialForcedOperationProgressRecord {
  String Id;
  std::uint32_t Progress{};
  String Explanation;
  MasterTutorialExplanation& ExplanationTable() const { return TableOf<MasterTutorialExplanation>(); }
};
struct MasterTutorialForcedOperationProgress
    : Table<MasterTutorialForcedOperationProgress, &MasterTutorialForcedOperationProgressRecord::Id,
            &MasterTutorialForcedOperationProgressRecord::Progress> {};

struct MasterTutorialExplanationRecord {  // one bubble
  String Id;
  std::uint32_t Number{};
  String Sentence;                 // empty: no comment box
  String TargetObjectName;         // what is framed and pointed at; empty: nothing
  std::uint32_t AdditionalFlag{};  // 1: the frame has the place and size below, else the object's own
  std::uint32_t PositionX{};
  std::uint32_t PositionY{};
  std::uint32_t SizeVertical{};
  std::uint32_t SizeWidth{};
  std::uint32_t ArrowPosition{};
  std::uint32_t MarkUpPosition{};  // of the comment box: 0 none, 1 upper, 2 middle, 3 lower
  std::uint32_t TapType{};         // 2: the object itself has to be pressed, else a tap anywhere
  std::uint32_t VoiceNo{};         // 0: none
};
struct MasterTutorialExplanation
    : Table<MasterTutorialExplanation, &MasterTutorialExplanationRecord::Id, &MasterTutorialExplanationRecord::Number> {
};

struct MasterTutorialIntroductionPartyRecord {
  String Id;
  String MasterTutorialOnlyTag1;  // empty or "なし": nobody stands there
  String MasterTutorialOnlyTag2;
  String MasterTutorialOnlyTag3;
  MasterTutorialIntroductionTag& MasterTutorialOnlyTag1Table() const {
    return TableOf<MasterTutorialIntroductionTag>();
  }
  MasterTutorialIntroductionTag& MasterTutorialOnlyTag2Table() const {
    return TableOf<MasterTutorialIntroductionTag>();
  }
  MasterTutorialIntroductionTag& MasterTutorialOnlyTag3Table() const {
    return TableOf<MasterTutorialIntroductionTag>();
  }
};
struct MasterTutorialIntroductionParty
    : Table<MasterTutorialIntroductionParty, &MasterTutorialIntroductionPartyRecord::Id> {};

struct MasterTutorialIntroductionTagRecord {
  String Id;
  String MasterRiderId;
  String MasterTavrinId;
  std::uint32_t RiderLevel{};
  std::uint32_t TavrinLevel{};
  String TagActiveSkill;
  String RiderActiveSkill;
  String TavrinActiveSkill1;
  String TavrinActiveSkill2;
  MasterRider& MasterRiderIdTable() const { return TableOf<MasterRider>(); }
  MasterTavrin& MasterTavrinIdTable() const { return TableOf<MasterTavrin>(); }
  MasterBattleActiveSkillTag& TagActiveSkillTable() const { return TableOf<MasterBattleActiveSkillTag>(); }
  MasterBattleActiveSkillRider& RiderActiveSkillTable() const { return TableOf<MasterBattleActiveSkillRider>(); }
  MasterBattleActiveSkillTavrin& TavrinActiveSkill1Table() const { return TableOf<MasterBattleActiveSkillTavrin>(); }
  MasterBattleActiveSkillTavrin& TavrinActiveSkill2Table() const { return TableOf<MasterBattleActiveSkillTavrin>(); }
};
struct MasterTutorialIntroductionTag : Table<MasterTutorialIntroductionTag, &MasterTutorialIntroductionTagRecord::Id> {
};

struct MasterTutorialGachaRecord {
  std::uint32_t TutorialStep{};
  String MasterGachaId;
  MasterGacha& MasterGachaIdTable() const { return TableOf<MasterGacha>(); }
};
struct MasterTutorialGacha
    : Table<MasterTutorialGacha, &MasterTutorialGachaRecord::TutorialStep, &MasterTutorialGachaRecord::MasterGachaId> {
};

}  // namespace velden
