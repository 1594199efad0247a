// Says that the players he follows were asked to help with a tower's stamina.
#pragma once
#include "economy/stamina/parts/stamina_pool.h"
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"

namespace velden {

class SupportRequestNotice : public ModalWindow {
 public:
  static constexpr std::uint32_t UnknownNumber = 999999;  // for how many have helped and must help: not known yet
  void Open();
  void Initialize() override { SetUsualCloseAction(); }

 protected:
  explicit SupportRequestNotice(const StaminaPool& pool) : _pool(pool) {}

 private:
  const StaminaPool& _pool;
  Part<TextElement> _descriptionText{this, "_descriptionText"}, _progressText{this, "_progressText"};
  Part<TextElement> _nextRequestText{this, "_nextRequestText"};
};

struct ExplorationHelpRequestNotice : SupportRequestNotice {
  static constexpr auto PREFAB = "UI/Tower/Prefab/BreakPowerFriendRequestModal";
  ExplorationHelpRequestNotice() : SupportRequestNotice(StaminaPool::Exploration) {}
};
struct GuardianHelpRequestNotice : SupportRequestNotice {
  static constexpr auto PREFAB = "UI/Tower/Prefab/SoulFriendRequestModal";
  GuardianHelpRequestNotice() : SupportRequestNotice(StaminaPool::GuardianDragons) {}
};

}  // namespace velden
