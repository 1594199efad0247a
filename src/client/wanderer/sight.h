// What the wanderer sees: the controls that a touch reaches, and which of the game's screens have been shown.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "engine/objects/game_object.h"

namespace velden {

struct Touchable {
  enum class Role {
    PLAIN,
    WAY_ON,   // does what its screen is for
    WAY_OUT,  // closes its window, or belongs to the header or the footer
  };
  Ptr<GameObject> object;
  std::string name;  // its path, and the first text on it: "Canvas/Popup/_yesButton はい"
  Vector2 pixel;     // where a touch reaches it
  bool takesTaps = false, takesDrags = false;
  Role role = Role::PLAIN;
};
std::vector<Touchable> FindTouchables();  // back to front

// A screen is a scene, "[Home]", or a template that begins as the kit's screen or modal.
class ScreenList {
 public:
  ScreenList();
  void Watch();      // call it for each new world
  void NoteShown();  // notes those that are on the screen now
  const std::set<std::string>& seen() const { return _seen; }
  const std::set<std::string>& unseen() const { return _unseen; }

 private:
  void NoteSeen(const std::string& screen);

  std::set<std::string> _seen, _unseen;
  std::vector<std::pair<std::string, Ptr<GameObject>>> _createdScreens;  // created, but not shown yet
};

}  // namespace velden
