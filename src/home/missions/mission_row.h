// A mission in its list: name, progress, first reward and the time left, with the buttons to receive and to read it.
#pragma once
#include "engine/ui/input/button.h"
#include "home/missions/mission_common.h"
#include "roster/thumbnails/any_thumbnail.h"
#include "roster/views/parts/amounts.h"

namespace velden {

class MissionRow : public Component {
 public:
  void Setup(const MissionEntry& entry);
  void NoteNewMarkSeen();  // tells the screen that its new mark has been in view

  void Created() override;

 private:
  void OnClickedReceiveButton() const;
  Task OnClickedInformationButton() const;

  Part<AnyThumbnail> _anyThumbnail{this, "_allThumbnailController"};
  Part<TextElement> _titleText{this, "_titleText"}, _remainingTimeText{this, "_remainingTimeText"};
  Part<GameObject> _remainingTimeBlock{this, "_remainingTimeBlock"};
  Part<GameObject> _newIcon{this, "_newIcon"}, _receivedIcon{this, "_receivedIcon"};
  Part<ProgressBar> _progressBar{this, "_progressBar"};
  Part<Button> _receiveButton{this, "_receiveBtn"}, _informationButton{this, "_informationBtn"};

  MissionEntry _entry;
  bool _isNew = false;  // and its new mark is still to be reported as seen
};

}  // namespace velden
