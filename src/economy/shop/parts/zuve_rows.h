// The rows of the zuve points' modals. The templates are in UI/Parts/Prefab.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"

namespace velden {

struct ZuvePointPool;
struct ZuvePointMissionInfo;

// A mission that raises the bonus rate. It needs the tables of the conditions about shops. Formerly
// UiParts057Controller.
class ZuveMissionRow : public Component {
 public:
  Action<> OnClickShopButton;  // of a mission about buying packs
  void Set(const ZuvePointMissionInfo& info);
  void Created() override;

 private:
  void ShowShopButton(const ZuvePointMissionInfo& info) const;

  Layout<GameObject> _bgNormal{this, "_bgNormal"}, _bgLimited{this, "_bgLimited"};
  Layout<GameObject> _headLine{this, "_headLine"}, _acquired{this, "_acquired"};
  Layout<TextElement> _headText{this, "_headText"}, _descriptionText{this, "_descriptionText"};
  Layout<TextElement> _descriptionNumText{this, "_descriptionNumText"}, _limitText{this, "_limitText"};
  Layout<TextElement> _magnificationText{this, "_magnificationText"};
  Layout<Button> _shopButton{this, "_shopButton"};
};

// Points that vanish together. Formerly UiParts058Controller.
class ZuvePoolRow : public Component {
 public:
  void Set(const ZuvePointPool& info, const char* dateSuffix = "で消滅するポイント") const;

 private:
  Layout<TextElement> _textDate{this, "_textDate"}, _textNum{this, "_textNum"};
};

}  // namespace velden
