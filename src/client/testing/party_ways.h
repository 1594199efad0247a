// For roads that lead through the party editor and its pickers, by touches:
//
//   OpenPartyEditor();
//   ShowParty(4);
//   FormTag(1, "rider_mio", 0);
#pragma once
#include "client/testing/quest_ways.h"

namespace velden {

class PartyWays : public QuestWays {
 protected:
  void OpenPartyEditor();  // from any screen with the footer
  void WaitForPartyEditor();
  void ShowParty(int setNo);

  // An element on a tag's card, in the party that is shown: "_riderLongPressButton", "_skillEditButton".
  GameObject& OnTagCard(int order, const char* name);
  void TouchOnTagCard(int order, const char* name);

  void TouchRider(const String& riderId);  // in the rider picker
  void TouchTavrinSlot(int index);         // in a rider's ten slots, from 0
  void CloseTagFormation();
  void FormTag(int order, const String& riderId, int tavrinSlot);  // fills an empty tag, and returns to the editor

  std::vector<std::string> ListedRiders();  // the ids in the rider picker, in order
};

}  // namespace velden
