// Owned tavrins, their gems and their proficiency.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonProficiencyTavrinProficiency;

struct CommonBoxTavrin {
  std::uint32_t SlotNo{};
  String NickName;
  String MasterRiderCategoryId;
  String MasterTavrinCategoryId;
  std::uint32_t Rarity{};
  String Tavrin;
  std::uint32_t Level{};
  std::uint32_t MaxLevel{};
};

struct CommonBoxRiderTavrin {
  String MasterRiderCategoryId;
  Array<Ref<CommonBoxTavrin>> TavrinsArray;
};

struct CommonProficiencyTavrinInfo {
  Array<Ref<CommonProficiencyTavrinProficiency>> ProficiencyArray;
};

struct CommonProficiencyTavrinProficiency {
  String MasterTavrinCategoryId;
  std::uint32_t LimitLevel{};
  std::uint32_t Exp{};
};

struct CommonProficiencyTavrinLimitLevel {
  bool IsRelease{};
  std::uint32_t BeforeLimitLevel{};
  std::uint32_t LimitLevel{};
};

}  // namespace velden
