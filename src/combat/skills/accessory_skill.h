// The passive skills of a tag's accessories, merged into fixed bonuses. The texts are in texts/accessory_texts.cpp.
#pragma once
#include "combat/skills/effect_words.h"
#include "engine/values/containers.h"
#include "master/accessories/accessory_effects.h"

namespace velden {

struct MasterAccessoryPassiveSkillRecord;

struct BattleAccessoryEffect {
  std::uint32_t Subject{};  // a parameter, an ailment or an attribute, depending on the kind
  std::uint32_t Value{};
  EnumAccessoryBattleEffectPassiveSkill Kind{};

  EffectWords Words() const;
  String DescriptionLine() const;
  String ShortText() const;
};

struct BattleAccessorySkill {
  using Record = MasterAccessoryPassiveSkillRecord;
  explicit BattleAccessorySkill(const Record& record) { AddSkill(record); }
  explicit BattleAccessorySkill(const List<Ref<Record>>& list);
  // Adds it to the effect of the same kind and subject, if there is one.
  void AddEffect(const BattleAccessoryEffect& effect);

  String DescribeEffects() const;  // a line for each effect
  static List<String> ShortLines(const Record& record);

  std::vector<BattleAccessoryEffect> Effects;

 private:
  void AddSkill(const Record& record);
};

}  // namespace velden
