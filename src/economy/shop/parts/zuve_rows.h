// The rows of the zuve points' modals. The templates are in UI/Parts/Prefab.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"

namespace velden {

struct ZuvePointPool;
struct ZuvePointMissionInfo;

// A mission that raises the bonus rate. It needs the tables of shop conditions.
class ZuveMissionRow : public Component {
 public:
  Action<> OnClickShopButton;  // for a mission about buying packs
  void Set(const ZuvePointMissionInfo& mission);
  void Created() override;

 private:
  void ShowShopButton(const ZuvePointMissionInfo& mission) const;

  Part<GameObject> _normalBackground{this, "_bgNormal"}, _limitedBackground{this, "_bgLimited"};
  Part<GameObject> _headLine{this, "_headLine"}, _acquired{this, "_acquired"};
  Part<TextElement> _headText{this, "_headText"}, _descriptionText{this, "_descriptionText"};
  Part<TextElement> _descriptionNumText{this, "_descriptionNumText"}, _limitText{this, "_limitText"};
  Part<TextElement> _magnificationText{this, "_magnificationText"};
  Part<Button> _shopButton{this, "_shopButton"};
};

// Points that expire together.
class ZuvePoolRow : public Component {
 public:
  void Set(const ZuvePointPool& pool, const char* dateSuffix = "で消滅するポイント") const;

 private:
  Part<TextElement> _dateText{this, "_textDate"}, _amountText{this, "_textNum"};
};

}  // namespace velden
