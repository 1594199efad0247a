// Small helpers of many screens.
#pragma once
#include "engine/objects/ptr.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"
#include "engine/values/rate.h"
#include "frame/screens/tutorial_overlay.h"

namespace velden {

class TextElement;
enum class EnumAttribute : std::int32_t;
enum class EnumRoleType : std::int32_t;
enum class WayFromHome : std::int32_t;
struct SortFilterSwitch;

// Marks in effect texts that stay on one line: "(3ターン)", "(解除不可)", "(2回)". Flags.
VELDEN_ENUM(EffectTextMark, TURN = 1, CAN_NOT_REMOVE = 2, USES = 4)
constexpr EffectTextMark operator|(EffectTextMark a, EffectTextMark b) {
  return static_cast<EffectTextMark>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}

struct UiUtility {
  using FilterSwitch = SortFilterSwitch;

  static String StaminaText(std::int64_t stamina, std::int64_t maxStamina = -1);
  static String OrbText(std::uint32_t orbs);

  static List<Ref<FilterSwitch>> RoleFilters();
  static List<Ref<FilterSwitch>> AttributeFilters();
  static EnumRoleType RoleOfFilter(const String& roleKey);
  static EnumAttribute AttributeOfFilter(const String& attrKey);

  // Breaks the element's text into lines that fit its width.
  static String FitEffectText(Ptr<TextElement> element, EffectTextMark type);
  static String FitEffectText(const String& text, Ptr<TextElement> element, EffectTextMark type);
  static List<String> SplitNumberedText(const String& text);  // each item begins with one of ① to ⑨

  static void PlayQuestStartSe();
  static void LogWayFromHome(WayFromHome homeTransition);
  static void LogBannerClick(const String& homeBannerId);
};

}  // namespace velden
