// The "new" mark of the party skills: a level can be learned that the player has not yet seen as learnable.
#pragma once
#include "basics/singleton.h"
#include "engine/values/containers.h"

namespace velden {

struct PartySkillInfo;
struct PartySkillTreeState;
struct SeenPartySkills;

class PartySkillMark : public SingletonSceneComponent<PartySkillMark> {
 public:
  static constexpr int MaxTrees = 10;  // only so many of the newest trees are checked

  void Init() override;
  bool IsNew() const { return _isNew; }

  void NoteFutureTrees();           // after the server has listed the trees; until then nothing is new
  void NoteStartedTrees();          // looks only at trees that have started since; cheap enough for each badge
  void RefreshMark(bool mayClear);  // without `mayClear`, a mark that is up stays up
  void MarkAsSeen();
  void Delete();  // with the player's files: nothing is new until his trees are listed again

 private:
  void CompareWithSeen();
  static List<Ref<PartySkillInfo>> LearnableSkills();

  Ref<SeenPartySkills> _stored;
  List<Ref<PartySkillTreeState>> _futureTrees = List<Ref<PartySkillTreeState>>::Empty();
  bool _knowsTrees = false;
  bool _isNew = false;
};

}  // namespace velden
