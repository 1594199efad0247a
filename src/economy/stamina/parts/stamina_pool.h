// The three kinds of stamina that orbs and items fill up.
#pragma once
#include "basics/time_window.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumConfig : std::int32_t;
enum class EnumItemType : std::int32_t;
struct MasterItemStaminaRecord;
struct AnyCall;

struct StaminaPool {
  using Remedy = MasterItemStaminaRecord;

  const char* Name;  // "探索スタミナ"
  EnumItemType ItemType;
  EnumConfig Price;        // in orbs, for as much as its maximum
  std::uint32_t (*Now)();  // as of this frame
  std::uint32_t (*Max)();
  std::uint32_t (*Limit)();                       // which items and orbs raise it to, above its maximum
  Ref<Remedy> (*RemedyOf)(const String& itemId);  // null: none
  List<Ref<Remedy>> (*Remedies)();                // that can still be used, in their order
  Ref<AnyCall> (*Use)(const String& itemId, std::uint32_t amount);
  Ref<AnyCall> (*Buy)(std::uint32_t amount);  // so many times its maximum
  Ref<AnyCall> (*Fetch)();                    // as it is on the servers
  TimeWindow (*Term)();                       // in which it can be recovered
  const char *ItemUseModal, *OrbUseModal;     // the templates that ask before

  std::uint32_t Room() const;                     // how much more items and orbs can add
  TimeWindow TermOf(const String& itemId) const;  // in which it can be recovered with this item, or with orbs

  static const StaminaPool Quests, Exploration, GuardianDragons;
};

}  // namespace velden
