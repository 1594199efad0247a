// All that a disaster's certificates earn, or what they have just earned.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/lists/vertical_list.h"
#include "frame/screens/modal.h"
#include "state/modes/disaster_info.h"
#include "state/quest/quest_nodes.h"

namespace velden {

class DisasterGauge;
class CertificateRewardRow;
struct OutputEventDisasterPointRewardReceive;
struct OutputEventDisasterRewardInfo;

using DisasterReward = Ref<DisasterRewardRow>;
using DisasterRewards = List<DisasterReward>;

// The rows for an answer. ReceivedRewards gives one for each reward that was received. AllRewards begins with the
// repeated reward, then lists the others from the highest down.
DisasterRewards ReceivedRewards(const CommonEventDisasterInfo& event,
                                const OutputEventDisasterPointRewardReceive& answer);
DisasterRewards AllRewards(const OutputEventDisasterRewardInfo& answer);

// For an earlier answer that was lost on its way: adds the rewards between `before`, the points at the last answer that
// arrived, and `points`, the current ones.
void AddLostRewards(OutputEventDisasterPointRewardReceive& answer, const CommonEventDisasterInfo& event,
                    std::uint32_t before, std::uint32_t points);

class DisasterRewardList : public VerticalListOf<DisasterReward> {
 public:
  static constexpr float OneLineHeight = 267, TwoLinesHeight = 447;

  void ScrollToNextGoal(std::uint32_t points);
  void HideStamps() const;
  void StampRewards() const;

 private:
  void PrepareCell(GameObject& cell) override;
  float CellHeightAtIndex(std::int32_t index) override;
  void ForEachRow(void (CertificateRewardRow::*action)() const) const;
};

class DisasterPointRewardsModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/DodevoDidivaDisaster/Prefab/CertificationRewardModal";

  // Both open it: with all rewards, once they are fetched, or with those that were just received.
  void OpenFor(const Ref<QuestNodeInfo>& nodeInfo, bool offersQuests);
  void OpenWithReceived(const Ref<QuestNodeInfo>& nodeInfo, const DisasterRewards& rewardList);

  void Initialize() override;

 private:
  Task ShowAll();
  Task ShowReceived(DisasterRewards rewards);
  void Open(const DisasterRewards& rewards);
  TaskOf<DisasterRewards> FetchRewards(String eventId) const;  // null: that has failed
  Task OnPointQuestsButtonClicked();

  Part<DisasterGauge> _gauge{this, "_gauge"};
  Part<DisasterRewardList> _list{this, "_verticalController"};
  Part<Button> _pointQuestsButton{this, "_certificationBtn"};
  Part<GameObject> _overflowNote{this, "_overflowNote"};
  Ref<QuestNodeInfo> _node;
};

}  // namespace velden
