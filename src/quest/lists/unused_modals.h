// Two small windows that no screen opens yet; the gallery shows them. Each is meant to be opened as a SubScreen.
#pragma once
#include "basics/time_window.h"
#include "frame/screens/modal.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
struct QuestNodeInfo;

// One reward, with a message.
class FirstRewardModal : public Component {
 public:
  static constexpr auto PREFAB = "UI/QuestCommon/Prefab/QuestFirstReward";
  void Init(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, const String& message);
  void Created() override {
    OnClick(_closeButton, [this] { gameObject().Destroy(); });
  }

 private:
  Part<AnyThumbnail> _rewardThumbnail{this, "_rewardThumbnail"};
  Part<TextElement> _amountText{this, "_amountText"}, _rewardText{this, "_rewardText"};
  Part<Button> _closeButton{this, "_buttonClose"};
};

// Buys one more play of a node, or one ticket of the arena, for orbs.
class BuyPlayModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/QuestCommon/Prefab/QuestLimitEntrust";
  Ref<bool> result = New<bool>(false);  // a play was bought
  void Open(const Ref<QuestNodeInfo>& questNodeInfo);
  void Initialize() override;

 private:
  void ShowOffer(std::uint32_t price, const char* question) const;
  Task OfferShop(std::uint32_t missing);
  Task OnClickedOkButton();

  Part<TextElement> _popTitleText{this, "_titleText"}, _popMainText{this, "_popMainText"};
  Part<TextElement> _popErrorText{this, "_popErrorText"};
  Part<GameObject> _zuvePointBlock{this, "_zuvePointBlockObj"}, _heldOrbsBlock{this, "_getOrbBlockObj"};
  Part<TextElement> _zuvePointText{this, "_zuvePointText"}, _heldOrbsText{this, "_getOrbCountText"};
  Part<TextElement> _orbsAfterText{this, "_getOrbCountAfterText"};
  Part<GameObject> _useCountBlock{this, "_useCountBlockObj"};
  Part<TextElement> _useCountBlockTitleText{this, "_useCountBlockTitleText"}, _useCountText{this, "_useCountText"};
  Part<Button> _okButton{this, "_okBtn"};

  EnumQuestCategory _category{};
  String _nodeId;
  TimeWindow _term;
};

}  // namespace velden
