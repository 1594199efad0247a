// The summary of what an auto lap has brought: while it runs, at its end, and when the app starts after it was cut off.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"

namespace velden {

class QuestManager;
struct AutoQuestRestartLocalData;
struct QuestRow;

class AutoRewardModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/AutoRewardModal";
  static constexpr std::int32_t LOWER_DISP_ORDER = 295, HIGH_DISP_ORDER = 500;  // below and above popups
  using Tally = Ref<AutoQuestRestartLocalData>;

  Action<> OnDestroyAction;

  static Ptr<AutoRewardModalController> Kept();  // null: none is open in a run's scenes

  // The saved tally of a run of this quest. The window stays through battles and their results.
  void Set(const QuestRow& quest, std::int32_t order);
  void Set(const Tally& localData, const Action<>& onConfirmAction, std::int32_t order);
  void Rebuild(const Tally& localData);
  void SetOrderLayer(std::int32_t order);

  void Initialize() override;
  void UpdateFrame() override;
  void OnModalCloseAction() override;
  void Kill() override;

 private:
  void Open(const Tally& localData, std::int32_t order);
  void UpdateModalDisp(const Tally& localData);
  void UpdateRefreshData(const Tally& updateLocalData);  // once in each lap
  void OnCloseButtonClicked();
  void ReleaseQuestManager();

  Layout<TextElement> _chapterNameText{this, "_chapterNameText"}, _questNameText{this, "_questNameText"};
  Layout<TextElement> _difficultyText{this, "_difficultyBG"};
  Layout<GameObject> _difficultyBG{this, "_difficultyBG"}, _splitObject{this, "_splitObject"};
  Layout<GameObject> _limitText{this, "_limitText"}, _emptyObj{this, "_emptyObj"};
  Layout<CanvasGroup> _canvasScrollObj{this, "_canvasScrollObj"};  // the list's content

  Tally _baseLocalData;
  Listening _tally;
  Ptr<QuestManager> _questManager;
  Action<> OnConfirmAction;
  bool _isClosing = false, IsDestoryed = false;
};

}  // namespace velden
