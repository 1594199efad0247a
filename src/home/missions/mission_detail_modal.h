// A mission's details and its reward.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

enum class EnumGameMissionType : std::int32_t;
struct CommonGameMissionRecord;

class GameMissionDetailModalController : public VeldenModalBaseController {
 public:
  struct Callbacks {
    Action<> callBack, clearCallBack, homeGreetCallBack, homeOrderOpenCallBack, goToOrderCallBack;
  };
  // TODO: the modal itself.
  void Open(EnumGameMissionType, const Ref<CommonGameMissionRecord>&, const Callbacks&) {}
};

}  // namespace velden
