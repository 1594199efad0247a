// The tutorial: which operations it guides through, and the party of its first battles.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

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
  VELDEN_LINK(ForcedOperationProgress, MasterTutorialForcedOperationProgress)
  std::uint32_t RecordSerialNo{};
};
struct MasterTutorialIntroductionForcedOperation
    : Table<MasterTutorialIntroductionForcedOperation, &MasterTutorialIntroductionForcedOperationRecord::TutorialStep> {
};

VELDEN_ENUM(EnumTutorialForcedOperation, NONE, MEMORY_STONE, TRUST_LEVEL_UP, MAX)

struct MasterTutorialForcedOperationRecord {
  std::uint32_t Id{};  // EnumTutorialForcedOperation
  VELDEN_LINK(ForcedOperationProgress, MasterTutorialForcedOperationProgress)
};
struct MasterTutorialForcedOperation : Table<MasterTutorialForcedOperation, &MasterTutorialForcedOperationRecord::Id> {
};

// The sequences of a step. They are taken by their places in the list, not by Progress.
struct MasterTutorialForcedOperationProgressRecord {
  String Id;
  std::uint32_t Progress{};
  VELDEN_LINK(Explanation, MasterTutorialExplanation)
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
  std::uint32_t MarkUpPosition{};  // of the comment box: 0 none, 1 upper (lower in battles), 2 middle, 3 lower
  std::uint32_t TapType{};         // 2: the object itself has to be pressed, else a tap anywhere
  std::uint32_t VoiceNo{};         // 0: none
};
struct MasterTutorialExplanation
    : Table<MasterTutorialExplanation, &MasterTutorialExplanationRecord::Id, &MasterTutorialExplanationRecord::Number> {
};

struct MasterTutorialIntroductionPartyRecord {
  String Id;
  VELDEN_LINK(MasterTutorialOnlyTag1, MasterTutorialIntroductionTag)  // empty or "なし": nobody stands there
  VELDEN_LINK(MasterTutorialOnlyTag2, MasterTutorialIntroductionTag)
  VELDEN_LINK(MasterTutorialOnlyTag3, MasterTutorialIntroductionTag)
};
struct MasterTutorialIntroductionParty
    : Table<MasterTutorialIntroductionParty, &MasterTutorialIntroductionPartyRecord::Id> {};

struct MasterTutorialIntroductionTagRecord {
  String Id;
  VELDEN_LINK(MasterRiderId, MasterRider)
  VELDEN_LINK(MasterTavrinId, MasterTavrin)
  std::uint32_t RiderLevel{};
  std::uint32_t TavrinLevel{};
  VELDEN_LINK(TagActiveSkill, MasterBattleActiveSkillTag)
  VELDEN_LINK(RiderActiveSkill, MasterBattleActiveSkillRider)
  VELDEN_LINK(TavrinActiveSkill1, MasterBattleActiveSkillTavrin)
  VELDEN_LINK(TavrinActiveSkill2, MasterBattleActiveSkillTavrin)
};
struct MasterTutorialIntroductionTag : Table<MasterTutorialIntroductionTag, &MasterTutorialIntroductionTagRecord::Id> {
};

struct MasterTutorialGachaRecord {
  std::uint32_t TutorialStep{};
  VELDEN_LINK(MasterGachaId, MasterGacha)
};
struct MasterTutorialGacha
    : Table<MasterTutorialGacha, &MasterTutorialGachaRecord::TutorialStep, &MasterTutorialGachaRecord::MasterGachaId> {
};

}  // namespace velden
