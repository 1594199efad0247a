// Adds plays to a quest node, for tickets or orbs.
// TODO: the modals themselves, and their templates UI/Common/Prefab/RecoveryItemUseModal and RecoveryOrbUseModal.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

struct QuestNodeInfo;

class RecoveryItemUseModalController : public VeldenModalBaseController {
 public:
  std::int32_t SortingOrder = 300;
  void Open(const String& /*itemId*/, std::uint32_t /*amount*/, const Ref<QuestNodeInfo>&, Action<> /*closeCallback*/,
            Action<> /*recoveryCallback*/) {}
};

class RecoveryOrbUseModalController : public VeldenModalBaseController {
 public:
  std::int32_t SortingOrder = 300;
  void Open(std::uint32_t /*amount*/, std::uint32_t /*consume*/, const Ref<QuestNodeInfo>&, Action<> /*closeCallback*/,
            Action<> /*recoveryCallback*/) {}
};

}  // namespace velden
