// The rewards of the whole chain of beginner missions, and the window at its end.
#pragma once
#include "frame/lists/vertical_view.h"
#include "frame/screens/modal.h"

namespace velden {

struct CommonGameMissionRecord;

class BeginnerMissionItemListVerticalViewController : public VerticalViewController<Ref<CommonGameMissionRecord>> {
 public:
  // Scrolled to the mission of that serial number; the rows come last one first.
  Task Set(List<Ref<CommonGameMissionRecord>> rows, std::uint32_t currentMission);

 private:
  void PrepareCell(GameObject& cell) override;
};

class BeginnerMissionItemListModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/BeginnerMission/Prefab/ItemListModalBeginner";
  void Open(const Ref<CommonGameMissionRecord>& currentRecord);
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Layout<BeginnerMissionItemListVerticalViewController> _verticalController{this, "_verticalController"};
};

class BeginnerMissionClearModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/BeginnerMission/Prefab/GameMissionDetailModalBeginnerClear";
  void Open() { ModalOpen(); }
  void Initialize() override { SetUsualCloseAction(); }

 private:
  void CloseWithSound() override { ModalClose(); }  // silently
};

}  // namespace velden
