// Chooses the strongest accessories for the slots of a tag or of a whole party. It sends nothing.
#pragma once
#include "basics/id.h"
#include "engine/values/containers.h"

namespace velden {

enum class EnumAccessoryCategory : std::int32_t;
struct CommonBoxAccessory;
struct CommonBoxAccessorySlot;
struct CommonPartyInfo;
struct CommonPartyTag;

struct AccessorySlots {
  static EnumAccessoryCategory CategoryOf(std::uint32_t slotNo);  // the one that fits this slot; NONE for any
  // Depends on the rider's level. A tag that lacks its rider or its tavrin has no locked slots.
  static bool IsLocked(const Ref<CommonPartyTag>& tag, std::uint32_t slotNo);
  // The order of this party's tag that wears it, from 1; 0 if none does.
  static std::uint32_t WearerOf(const CommonBoxAccessory& accessory, const CommonPartyInfo& party);
};

struct AccessoryAutoSet {
  using Changes = List<Ref<CommonBoxAccessorySlot>>;  // only the slots that change; NoId empties one

  static Changes ChangesOfTag(const CommonPartyInfo& party, std::uint32_t tagOrder);  // the other tags keep theirs
  static List<Changes> ChangesOfParty(const CommonPartyInfo& party);                  // for each tag, in order
  static bool HasCandidate(const CommonPartyInfo& party, std::uint32_t tagOrder);

  static std::uint32_t TotalStats(const Ref<CommonBoxAccessory>& accessoryInfo);  // its five stats, summed
  // Whether `a` goes first: the larger total, then the smaller id.
  static bool GoesFirst(const Ref<CommonBoxAccessory>& a, const Ref<CommonBoxAccessory>& b);
};

}  // namespace velden
