// What an event does for its characters: more points, drops, damage. The servers tell which effects are in force, for
// whom, where and how strongly; the client takes their names from here.
#pragma once
#include "basics/display_text.h"
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterEventBase;
struct MasterEventPoint;
struct MasterEventSpecialEffectLinkCharacterList;
struct MasterEventSpecialEffectTargetQuestList;
struct MasterEventSpecialEffectTargetTowerList;
struct MasterEventSpecialEffectTerm;
struct MasterTower;

// Tells which of the tables below an effect's id belongs to.
VELDEN_ENUM(EnumEventSpecialEffectCategory, NONE, POINT_INCREASE, ADD_DROP, DAMAGE_UP, PARAMETER_UP, PROGRESS_UP, MAX)
VELDEN_TEXTS(EnumEventSpecialEffectCategory, {POINT_INCREASE, "ドロップ量UP"}, {ADD_DROP, "ドロップ追加"},
             {DAMAGE_UP, "ダメージUP"}, {PARAMETER_UP, "全能力値UP"}, {PROGRESS_UP, "探索率UP"})
VELDEN_ENUM(EnumEventSpecialEffectType, NONE, INCREASE, MAX_VALUE, MAX)

// The event that grants an effect, and what battles call it.
#define VELDEN_EVENT_EFFECT                       \
  VELDEN_LINK(MasterEventBaseId, MasterEventBase) \
  std::uint32_t Idx{};                            \
  String Id;                                      \
  String DisplayName;

struct MasterEventSpecialEffectPointIncreaseRecord {
  VELDEN_EVENT_EFFECT
  VELDEN_LINK(TargetPoint, MasterEventPoint)
  std::uint32_t Value{};
  VELDEN_LINK(LinkCharacterListId, MasterEventSpecialEffectLinkCharacterList)
  VELDEN_LINK(TargetQuestListId, MasterEventSpecialEffectTargetQuestList)
  VELDEN_LINK(TermId, MasterEventSpecialEffectTerm)
  std::uint32_t RecordSerialNo{};
};
struct MasterEventSpecialEffectPointIncrease
    : Table<MasterEventSpecialEffectPointIncrease, &MasterEventSpecialEffectPointIncreaseRecord::Id> {};

struct MasterEventSpecialEffectAddDropRecord {  // the rewards that quests add are in tables of their families
  VELDEN_EVENT_EFFECT
  VELDEN_LINK(LinkCharacterListId, MasterEventSpecialEffectLinkCharacterList)
  VELDEN_LINK(TargetQuestListId, MasterEventSpecialEffectTargetQuestList)
  VELDEN_LINK(TermId, MasterEventSpecialEffectTerm)
  std::uint32_t RecordSerialNo{};
};
struct MasterEventSpecialEffectAddDrop
    : Table<MasterEventSpecialEffectAddDrop, &MasterEventSpecialEffectAddDropRecord::Id> {};

struct MasterEventSpecialEffectDamageUpRecord {  // in towers if it names any, else in quests
  VELDEN_EVENT_EFFECT
  std::uint32_t Value{};
  VELDEN_LINK(LinkCharacterListId, MasterEventSpecialEffectLinkCharacterList)
  VELDEN_LINK(TargetQuestListId, MasterEventSpecialEffectTargetQuestList)
  VELDEN_LINK(TargetTowerListId, MasterEventSpecialEffectTargetTowerList)
  VELDEN_LINK(TermId, MasterEventSpecialEffectTerm)
  std::uint32_t RecordSerialNo{};
};
struct MasterEventSpecialEffectDamageUp
    : Table<MasterEventSpecialEffectDamageUp, &MasterEventSpecialEffectDamageUpRecord::Id> {};

struct MasterEventSpecialEffectParameterUpRecord {
  VELDEN_EVENT_EFFECT
  std::uint32_t Value{};
  VELDEN_LINK(LinkCharacterListId, MasterEventSpecialEffectLinkCharacterList)
  VELDEN_LINK(TargetQuestListId, MasterEventSpecialEffectTargetQuestList)
  VELDEN_LINK(TermId, MasterEventSpecialEffectTerm)
  std::uint32_t RecordSerialNo{};
};
struct MasterEventSpecialEffectParameterUp
    : Table<MasterEventSpecialEffectParameterUp, &MasterEventSpecialEffectParameterUpRecord::Id> {};

struct MasterEventSpecialEffectProgressUpRecord {
  VELDEN_EVENT_EFFECT
  std::uint32_t Value{};
  VELDEN_LINK(LinkCharacterListId, MasterEventSpecialEffectLinkCharacterList)
  VELDEN_LINK(TargetTowerListId, MasterEventSpecialEffectTargetTowerList)
  VELDEN_LINK(TermId, MasterEventSpecialEffectTerm)
  std::uint32_t RecordSerialNo{};
};
struct MasterEventSpecialEffectProgressUp
    : Table<MasterEventSpecialEffectProgressUp, &MasterEventSpecialEffectProgressUpRecord::Id> {};

// When, where and for whom an effect holds. These tables are never loaded: the servers send what they say.
struct MasterEventSpecialEffectTermRecord {
  String Id;
  std::uint32_t StartAt{};
  std::uint32_t EndAt{};
};
struct MasterEventSpecialEffectTerm : Table<MasterEventSpecialEffectTerm, &MasterEventSpecialEffectTermRecord::Id> {};

struct MasterEventSpecialEffectTargetQuestListRecord {
  String Id;
  std::uint32_t Idx{};
  std::uint32_t NodeAndGroupCategory{};  // EnumQuestNodeAndGroupCategory
  String NodeAndGroupId;
};
struct MasterEventSpecialEffectTargetQuestList
    : Table<MasterEventSpecialEffectTargetQuestList, &MasterEventSpecialEffectTargetQuestListRecord::Id,
            &MasterEventSpecialEffectTargetQuestListRecord::Idx> {};

struct MasterEventSpecialEffectTargetTowerListRecord {
  String Id;
  std::uint32_t Idx{};
  VELDEN_LINK(TowerId, MasterTower)
};
struct MasterEventSpecialEffectTargetTowerList
    : Table<MasterEventSpecialEffectTargetTowerList, &MasterEventSpecialEffectTargetTowerListRecord::Id,
            &MasterEventSpecialEffectTargetTowerListRecord::Idx> {};

// A city stands for all riders who come from it.
VELDEN_ENUM(EnumEventTargetTypeRiderOrTavrin, NONE, RIDER, TAVRIN_EGG, CITY, MAX)

struct MasterEventSpecialEffectLinkCharacterListRecord {
  String Id;
  std::uint32_t Idx{};
  std::uint32_t LinkCharacterType{};  // EnumEventTargetTypeRiderOrTavrin
  String SelectId;
};
struct MasterEventSpecialEffectLinkCharacterList
    : Table<MasterEventSpecialEffectLinkCharacterList, &MasterEventSpecialEffectLinkCharacterListRecord::Id,
            &MasterEventSpecialEffectLinkCharacterListRecord::Idx> {};

}  // namespace velden
