// A button of a footer: it leads to its scene, and carries a badge while there is news.
#pragma once
#include "frame/input/task_button.h"
#include "frame/kit/count_badge.h"

namespace velden {

class FooterMenuButton : public Component {
 public:
  void Setup(const String& sceneName);
  const String& SceneName() const { return _sceneName; }
  void SetPressable(bool active);
  void ShowNews(bool isNew);
  void LightUpIn(const String& sceneName) const { _here->SetActive(sceneName == _sceneName); }
  static TaskOf<bool> FetchTower();  // for the scene "Tower"; false: it has failed

 private:
  Task OnFooterButtonClicked();
  void LogWayFromHome() const;

  Part<GameObject> _infoBlock{this, "_blockInfoObject"};
  Part<GameObject> _here{this, "_here"};  // lights up while its scene is shown
  Part<CountBadge> _badge{this, "_infoController"};
  Ptr<TaskButton> _button;
  String _sceneName = "";
};

}  // namespace velden
