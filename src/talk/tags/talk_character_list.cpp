#include "talk/tags/talk_character_list.h"

#include <algorithm>

#include "models/assembly/rider_model.h"
#include "models/character/motion_managers.h"

namespace velden {

void TalkCharacterList::AddCharacter(const String& id, Ptr<GameObject> modelObject, GameObject* parent) {
  if (!modelObject) return;
  modelObject->SetParent(parent, /*staysInPlace=*/true);
  _characters.push_back({id, modelObject});
  if (auto* motion = modelObject->Get<RiderTalkMotionManager>())
    motion->PlayMotion(RiderTalkMotionManager::MOTION_INDEX::TALK_WAIT);
  if (auto* motion = modelObject->Get<MonsterTalkMotionManager>())
    motion->PlayMotion(MonsterTalkMotionManager::MOTION_INDEX::TALK_WAIT);
  if (auto* rider = modelObject->Get<RiderModel>())
    rider->SetVisible(false);
  else
    modelObject->SetActive(false);
}

Ptr<GameObject> TalkCharacterList::FindCharacterById(const String& id) const {
  auto found = std::ranges::find(_characters, id, &TalkCharacter::characterID);
  return found == _characters.end() ? nullptr : found->characterModel;
}

void TalkCharacterList::DestroyAll() {
  for (const TalkCharacter& character : _characters)
    if (character.characterModel) character.characterModel->Destroy();
  _characters.clear();
}

}  // namespace velden
