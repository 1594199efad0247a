// The show of a party skill being learned: its conditions light up in turn, gold if they are met and blue if they were
// paid for. A tap skips it.
#pragma once
#include "frame/screens/staging.h"
#include "roster/skills/party_skill_card.h"

namespace velden {

class PartySkillLearnShow : public Component {
 public:
  static Task Perform(Ref<PartySkillInfo> info);  // creates, plays and closes it

 private:
  Task Play(Ref<PartySkillInfo> info);

  Part<PartySkillCard> _card{this, "_card"};
  Part<GameObject> _necessary{this, "_necessary"}, _glory{this, "_glory"}, _ribbon{this, "_ribbon"};
  Part<TextElement> _necessaryText{this, "_necessaryText"};
  Part<Staging> _staging{this, "_staging"};
  Template<GameObject> _metEffect{this, "_metEffect"}, _unmetEffect{this, "_unmetEffect"};
};

}  // namespace velden
