// Two small windows that no screen opens yet; the gallery shows them.
#pragma once
#include "basics/window.h"
#include "frame/screens/modal.h"
#include "roster/thumbnails/all_thumbnail.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
struct QuestNodeInfo;

// One reward, with a message.
// Formerly QuestFirstRewardlController.
class QuestFirstRewardController : public Component {
 public:
  static constexpr auto PREFAB = "UI/QuestCommon/Prefab/QuestFirstReward";
  void Init(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, const String& message,
            Action<> callback);
  void Close();
  void Created() override { OnClick(_closeButton, &QuestFirstRewardController::Close); }

 private:
  Layout<AllThumbnailController> _rewardThumbnail{this, "_rewardThumbnail"};
  Layout<TextElement> _amountText{this, "_amountText"}, _rewardText{this, "_rewardText"};
  Layout<Button> _closeButton{this, "_buttonClose"};
  Action<> _callback;
};

// Buys one more play of a node, or one ticket of the arena, for orbs.
// Formerly QuestLimitEntrusController.
class QuestLimitEntrustController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/QuestCommon/Prefab/QuestLimitEntrust";
  using VeldenModalBaseController::Setup;
  void Setup(const Ref<QuestNodeInfo>& questNodeInfo, Action<> callBack);
  void Initialize() override;
  void OnModalCloseAction() override { gameObject().SetActive(false); }

 private:
  void ShowOffer(std::uint32_t price, const char* question) const;
  Task OfferShop(std::uint32_t missing);
  Task OpenShop();
  Task OnClickedOkBtn();

  Layout<TextElement> _popTitleText{this, "_titleText"}, _popMainText{this, "_popMainText"};
  Layout<TextElement> _popErrorText{this, "_popErrorText"};
  Layout<GameObject> _zuvePointBlockObj{this, "_zuvePointBlockObj"}, _getOrbBlockObj{this, "_getOrbBlockObj"};
  Layout<TextElement> _zuvePointText{this, "_zuvePointText"}, _getOrbCountText{this, "_getOrbCountText"};
  Layout<TextElement> _getOrbCountAfterText{this, "_getOrbCountAfterText"};
  Layout<GameObject> _useCountBlockObj{this, "_useCountBlockObj"};
  Layout<TextElement> _useCountBlockTitleText{this, "_useCountBlockTitleText"}, _useCountText{this, "_useCountText"};
  Layout<Button> _okBtn{this, "_okBtn"};

  EnumQuestCategory _questCat{};
  String _nodeId;
  Window _term;
  Action<> _callback;
};

}  // namespace velden
