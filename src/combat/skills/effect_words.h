// What the description of a passive effect is given: first what its select type names, then its value.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class Message_SHEET : std::int32_t;

struct EffectWords {
  enum class Subject { None, Anomaly, Attribute, Parameter, Category, Wince, Charm };
  enum class Amount { None, Number, Percent, Points };  // percent of ten-thousandths; points are percent as they are

  Subject subject = Subject::None;
  Amount amount = Amount::None;
  bool hasText = true;

  // In texts/effect_words.cpp.
  String Fill(Message_SHEET sheet, const String& key, std::uint32_t selectType, std::uint32_t value,
              const String& categoryName = "") const;
};

// For the lines of tables.
struct EffectWording {
  using Subject = EffectWords::Subject;
  using Amount = EffectWords::Amount;
  static constexpr EffectWords NoText{.hasText = false}, KeyAlone{};
  static constexpr EffectWords Number{Subject::None, Amount::Number};
  static constexpr EffectWords Percent{Subject::None, Amount::Percent};
  static constexpr EffectWords Points{Subject::None, Amount::Points};
  static constexpr EffectWords AnomalyPercent{Subject::Anomaly, Amount::Percent};
  static constexpr EffectWords AnomalyPoints{Subject::Anomaly, Amount::Points};
  static constexpr EffectWords AttributePercent{Subject::Attribute, Amount::Percent};
  static constexpr EffectWords AttributePoints{Subject::Attribute, Amount::Points};
  static constexpr EffectWords ParameterNumber{Subject::Parameter, Amount::Number};
  static constexpr EffectWords ParameterPercent{Subject::Parameter, Amount::Percent};
  static constexpr EffectWords CategoryPercent{Subject::Category, Amount::Percent};
  static constexpr EffectWords OfWince{Subject::Wince}, OfCharm{Subject::Charm};
};

}  // namespace velden
