// What an event does for its characters: more points, drops, damage. The servers tell which effects are in force, for
// whom, where and how strongly; the client takes their names from here.
#pragma once
#include "engine/values/enums.h"
#include "master/display_text.h"
#include "master/table.h"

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
             {DAMAGE_UP, "ダメージUP"}, {PARAMETER_UP, "全能力値UP"}, {PROGRESS_UP, "進捗率UP"})
VELDEN_ENUM(EnumEventSpecialEffectType, NONE, INCREASE, MAX_VALUE, MAX)

#define VELDEN_EVENT_EFFECT_RELATIONS()                                                  \
  MasterEventBase& MasterEventBaseIdTable() const { return TableOf<MasterEventBase>(); } \
  MasterEventSpecialEffectLinkCharacterList& LinkCharacterListIdTable() const {          \
    return TableOf<MasterEventSpecialEffectLinkCharacterList>();                         \
  }                                                                                      \
  MasterEventSpecialEffectTerm& TermIdTable() const { return TableOf<MasterEventSpecialEffectTerm>(); }
#define VELDEN_EVENT_EFFECT_QUESTS()                                        \
  MasterEventSpecialEffectTargetQuestList& TargetQuestListIdTable() const { \
    return TableOf<MasterEventSpecialEffectTargetQuestList>();              \
  }
#define VELDEN_EVENT_EFFECT_TOWERS()                                        \
  MasterEventSpecialEffectTargetTowerList& TargetTowerListIdTable() const { \
    return TableOf<MasterEventSpecialEffectTargetTowerList>();              \
  }

struct MasterEventSpecialEffectPointIncreaseRecord {
  String MasterEventBaseId;
  std::uint32_t Idx{};
  String Id;
  String DisplayName;
  String TargetPoint;
  std::uint32_t Value{};
  String LinkCharacterListId;
  String TargetQuestListId;
  String TermId;
  std::uint32_t RecordSerialNo{};
  MasterEventPoint& TargetPointTable() const { return TableOf<MasterEventPoint>(); }
  VELDEN_EVENT_EFFECT_RELATIONS()
  VELDEN_EVENT_EFFECT_QUESTS()
};
struct MasterEventSpecialEffectPointIncrease
    : Table<MasterEventSpecialEffectPointIncrease, &MasterEventSpecialEffectPointIncreaseRecord::Id> {};

struct MasterEventSpecialEffectAddDropRecord {  // the rewards that quests add are in tables of their families
  String MasterEventBaseId;
  std::uint32_t Idx{};
  String Id;
  String DisplayName;
  String LinkCharacterListId;
  String TargetQuestListId;
  String TermId;
  std::uint32_t RecordSerialNo{};
  VELDEN_EVENT_EFFECT_RELATIONS()
  VELDEN_EVENT_EFFECT_QUESTS()
};
struct MasterEventSpecialEffectAddDrop
    : Table<MasterEventSpecialEffectAddDrop, &MasterEventSpecialEffectAddDropRecord::Id> {};

struct MasterEventSpecialEffectDamageUpRecord {
  String MasterEventBaseId;
  std::uint32_t Idx{};
  String Id;
  String DisplayName;
  std::uint32_t Value{};
  String LinkCharacterListId;
  String TargetQuestListId;
  String TargetTowerListId;  // where there is one, the effect is told as one on towers
  String TermId;
  std::uint32_t RecordSerialNo{};
  VELDEN_EVENT_EFFECT_RELATIONS()
  VELDEN_EVENT_EFFECT_QUESTS()
  VELDEN_EVENT_EFFECT_TOWERS()
};
struct MasterEventSpecialEffectDamageUp
    : Table<MasterEventSpecialEffectDamageUp, &MasterEventSpecialEffectDamageUpRecord::Id> {};

struct MasterEventSpecialEffectParameterUpRecord {
  String MasterEventBaseId;
  std::uint32_t Idx{};
  String Id;
  String DisplayName;
  std::uint32_t Value{};
  String LinkCharacterListId;
  String TargetQuestListId;
  String TermId;
  std::uint32_t RecordSerialNo{};
  VELDEN_EVENT_EFFECT_RELATIONS()
  VELDEN_EVENT_EFFECT_QUESTS()
};
struct MasterEventSpecialEffectParameterUp
    : Table<MasterEventSpecialEffectParameterUp, &MasterEventSpecialEffectParameterUpRecord::Id> {};

struct MasterEventSpecialEffectProgressUpRecord {
  String MasterEventBaseId;
  std::uint32_t Idx{};
  String Id;
  String DisplayName;
  std::uint32_t Value{};
  String LinkCharacterListId;
  String TargetTowerListId;
  String TermId;
  std::uint32_t RecordSerialNo{};
  VELDEN_EVENT_EFFECT_RELATIONS()
  VELDEN_EVENT_EFFECT_TOWERS()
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
  String TowerId;
  MasterTower& TowerIdTable() const { return TableOf<MasterTower>(); }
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
