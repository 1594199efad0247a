// What the descriptions of skills say about conditions.
#include "battle/skills/condition_set.h"
#include "frame/resources/message.h"

namespace velden {

// TODO: the texts of the packages, for both kinds of sets.
String BattleConditionSet::GetConditionInfoMessage(bool, bool) const {
  return Message::Get(Message::SHEET::COMMON, Message::COMMON_MSG::NOTHING);
}

String BattleConditionBeforeDamageSet::GetConditionInfoMessage(bool, bool) const {
  return Message::Get(Message::SHEET::COMMON, Message::COMMON_MSG::NOTHING);
}

String BattleConditionSet::GetReleaseConditionInfoMessage() const {
  String text = "";
  for (const BattleConditionPackage& package : BattleConditionPackageList)
    text = text + Message::Get(Message::SHEET::INFO_RELEASE_CONDITION, package.ConditionType, package.Amount);
  return text;
}

}  // namespace velden
