// What is inserted into the description of a passive effect: first the name of its subject, then its value.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class MessageSheet : std::int32_t;

struct EffectWords {
  enum class SubjectKind { None, Anomaly, Attribute, Parameter, NamedTarget, Wince, Charm };
  // Percent shows ten-thousandths as percent. With Points, the value is in percent already.
  enum class Amount { None, Number, Percent, Points };

  SubjectKind subject = SubjectKind::None;
  Amount amount = Amount::None;
  bool hasText = true;

  // In texts/effect_words.cpp.
  String Fill(MessageSheet sheet, const String& key, std::uint32_t subjectNumber, std::uint32_t value,
              const String& targetName = "") const;
};

// For use in tables.
struct EffectWording {
  using SubjectKind = EffectWords::SubjectKind;
  using Amount = EffectWords::Amount;
  static constexpr EffectWords NoText{.hasText = false}, KeyAlone{};
  static constexpr EffectWords Number{SubjectKind::None, Amount::Number};
  static constexpr EffectWords Percent{SubjectKind::None, Amount::Percent};
  static constexpr EffectWords Points{SubjectKind::None, Amount::Points};
  static constexpr EffectWords AnomalyPercent{SubjectKind::Anomaly, Amount::Percent};
  static constexpr EffectWords AnomalyPoints{SubjectKind::Anomaly, Amount::Points};
  static constexpr EffectWords AttributePercent{SubjectKind::Attribute, Amount::Percent};
  static constexpr EffectWords AttributePoints{SubjectKind::Attribute, Amount::Points};
  static constexpr EffectWords ParameterNumber{SubjectKind::Parameter, Amount::Number};
  static constexpr EffectWords ParameterPercent{SubjectKind::Parameter, Amount::Percent};
  static constexpr EffectWords NamedTargetPercent{SubjectKind::NamedTarget, Amount::Percent};
  static constexpr EffectWords OfWince{SubjectKind::Wince}, OfCharm{SubjectKind::Charm};
};

}  // namespace velden
