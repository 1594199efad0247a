// The rewards of the whole chain of beginner missions, and the window at its end.
#pragma once
#include "frame/lists/vertical_list.h"
#include "frame/screens/modal.h"

namespace velden {

struct CommonGameMissionRecord;

class BeginnerRewardList : public VerticalListOf<Ref<CommonGameMissionRecord>> {
 public:
  // The rows begin with the last mission. The list is scrolled to the one with that serial number.
  Task Set(List<Ref<CommonGameMissionRecord>> rows, std::uint32_t currentNumber);

 private:
  void PrepareCell(GameObject& cell) override;
};

class BeginnerRewardsModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/BeginnerMission/Prefab/ItemListModalBeginner";
  void Open(const Ref<CommonGameMissionRecord>& currentRecord);
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<BeginnerRewardList> _list{this, "_verticalController"};
};

class BeginnerMissionClearModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/BeginnerMission/Prefab/GameMissionDetailModalBeginnerClear";
  void Open() { ModalOpen(); }
  void Initialize() override { SetUsualCloseAction(); }

 private:
  void CloseByButton() override { ModalClose(); }  // this one closes without a sound
};

}  // namespace velden
