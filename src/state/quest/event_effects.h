// The effects of events that are in force: more points, drops, damage, for certain characters in certain quests. For
// the screens only: the server applies them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumEventSpecialEffectCategory : std::int32_t;
enum class EnumEventTargetTypeRiderOrTavrin : std::int32_t;
enum class EnumQuestCategory : std::int32_t;
struct CommonEventEffect;
struct CommonEventTargetQuestInfo;
struct CommonEventTargetTowerInfo;
struct CommonPartyInfo;
struct ItemInfo;

struct EventEffect {
  String MasterEventBaseId;
  EnumEventTargetTypeRiderOrTavrin SelectType{};
  String SelectId;  // a rider, a tavrin or a city
  Array<Ref<CommonEventTargetQuestInfo>> TargetQuestListArray;
  Array<Ref<CommonEventTargetTowerInfo>> TargetTowerListArray;
  Ref<CommonEventEffect> EffectContent;
};

struct PointIncrease {
  String TargetId;       // an event point
  std::uint32_t Rate{};  // 10,000 is +100 %
};

struct AddedDrop {
  String AddDropId;
  std::uint32_t ActivateCount{};
  String DisplayName;
  List<Ref<ItemInfo>> ItemInfoList = List<Ref<ItemInfo>>::Empty();
};

// A node is named by its category and id. The category NONE stands for every node.
struct EventEffects {
  using EffectList = List<Ref<EventEffect>>;
  using Contents = List<Ref<CommonEventEffect>>;
  using EffectKind = EnumEventSpecialEffectCategory;
  using SelectType = EnumEventTargetTypeRiderOrTavrin;

  static void RefreshEffects();  // at every change of scene
  static EffectList All();

  // ---- who has an effect
  static List<String> IdsWithEffects(SelectType selectType);
  static List<String> RidersWithEffects();  // as of the last RefreshEffects, like the next
  static List<String> TavrinsWithEffects();
  static EffectList EffectsOf(SelectType selectType, const String& selectId);
  static EffectList EffectsOf(SelectType selectType, EnumQuestCategory questNodeCategory, const String& targetNodeId);
  static EffectList OfRider(const String& riderId);
  static EffectList OfTavrin(const String& tavrinId);
  static EffectList OfCities(EnumQuestCategory questNodeCategory, const String& targetNodeId);

  // ---- where
  static bool CoversNode(EnumQuestCategory category, const String& id,
                         const Array<Ref<CommonEventTargetQuestInfo>>& targetQuestList);
  static bool CoversTower(const String& id, const Array<Ref<CommonEventTargetTowerInfo>>& targetTowerList);

  // ---- what a tag brings: each kind once, in ascending order
  static List<EffectKind> KindsForTag(EnumQuestCategory category, const String& nodeId, const String& questId,
                                      const String& riderId, const String& tavrinId);
  static List<EffectKind> KindsForTagInTower(const String& towerId, const String& riderId, const String& tavrinId);

  // ---- what a party earns: an effect counts once for each tag that has it
  static Contents EffectsForParty(EnumQuestCategory questNodeCategory, const String& targetNodeId,
                                  const Ref<CommonPartyInfo>& partyInfo, EffectKind kind);
  static Contents EffectsForAnybody(EnumQuestCategory questNodeCategory, const String& targetNodeId,
                                    EffectKind kind);  // whatever the party
  static List<Ref<PointIncrease>> PointIncreasesFor(EnumQuestCategory questNodeCategory, const String& targetNodeId,
                                                    const Ref<CommonPartyInfo>& partyInfo);
  // `alsoUnearned`: includes those that the party doesn't earn. `isMultiplied`: multiplies amounts by ActivateCount.
  static List<Ref<AddedDrop>> AddedDropsFor(EnumQuestCategory questNodeCategory, const String& targetNodeId,
                                            const String& targetQuestId, const Ref<CommonPartyInfo>& partyInfo,
                                            bool alsoUnearned, bool isMultiplied);
  static List<Ref<ItemInfo>> ItemsOfAddedDrops(EnumQuestCategory questCategory,
                                               const String& questId);  // null: none

  // ---- texts (event_effect_texts.cpp)
  static String PeriodText(std::uint64_t startDate, std::uint64_t endDate);
  static String EffectText(EffectKind type, const String& effectId, std::uint32_t value);  // empty: unknown
};

}  // namespace velden
