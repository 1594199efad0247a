// A full screen with one tip, while something long is loaded. LoadingIndicators owns it.
#pragma once
#include "engine/objects/templates.h"

namespace velden {

class LargeTipCard;
class RegulationTipCard;
class SmallTipCard;

class TipsLoadingScreen : public Component {
 public:
  bool HasTables = false;  // the tables of tips, riders, tavrins and cities, which "Loading" leaves to this
  void Show();
  void Hide();
  void ReleaseTables();

 private:
  Task LoadTables();
  void ShowCard();

  Template<LargeTipCard> _tipsLargeTemplate{this, "_tipsLargePrefab"};
  Template<SmallTipCard> _tipsSmallTemplate{this, "_tipsSmallPrefab"};
  Template<RegulationTipCard> _tipsRegulationTemplate{this, "_tipsRegulationPrefab"};
  Ptr<GameObject> _card;
};

}  // namespace velden
