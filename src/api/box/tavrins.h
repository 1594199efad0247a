// Owned tavrins, their gems and their proficiency.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonSpeciesProficiency;

struct CommonBoxTavrin {
  std::uint32_t SlotNo{};
  String NickName;
  String MasterRiderCategoryId;
  String MasterTavrinCategoryId;
  std::uint32_t Rarity{};
  String Tavrin;  // the master id
  std::uint32_t Level{};
  std::uint32_t MaxLevel{};
};

struct CommonBoxTavrinsOfRider {
  String MasterRiderCategoryId;
  Array<Ref<CommonBoxTavrin>> TavrinsArray;
};

struct CommonSpeciesProficiencies {
  Array<Ref<CommonSpeciesProficiency>> ProficiencyArray;
};

struct CommonSpeciesProficiency {
  String MasterTavrinCategoryId;
  std::uint32_t LimitLevel{};
  std::uint32_t Exp{};
};

struct CommonProficiencyCapRise {  // a rise of the cap for all species, until the player has seen it
  bool IsRelease{};                // there is such a rise
  std::uint32_t BeforeLimitLevel{};
  std::uint32_t LimitLevel{};
};

}  // namespace velden
