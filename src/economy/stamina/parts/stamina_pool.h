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
  EnumConfig Price;        // in orbs, for a full bar
  std::uint32_t (*Now)();  // as of this frame
  std::uint32_t (*Max)();
  std::uint32_t (*Limit)();                       // how far items and orbs can raise it, beyond Max
  Ref<Remedy> (*RemedyOf)(const String& itemId);  // null: none
  List<Ref<Remedy>> (*Remedies)();                // those that can still be used, in order
  Ref<AnyCall> (*Use)(const String& itemId, std::uint32_t amount);
  Ref<AnyCall> (*Buy)(std::uint32_t amount);  // `amount` full bars
  Ref<AnyCall> (*Fetch)();                    // gets its value from the servers
  TimeWindow (*Term)();                       // when it can be recovered
  const char *ItemUseModal, *OrbUseModal;     // the templates of the confirmations

  std::uint32_t Room() const;                     // how much more items and orbs can add
  TimeWindow TermOf(const String& itemId) const;  // when it can be recovered with this item, or with orbs

  static const StaminaPool Quests, Exploration, GuardianDragons;
};

}  // namespace velden
