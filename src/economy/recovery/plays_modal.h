// The base of the windows that add plays to a node, and two windows that only show a message.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

struct QuestNodeInfo;

// A disaster's plays come with its requests: without a request, none can be added.
inline constexpr auto HowToGetRequests = "討伐依頼書をまだ持っていません。\n認定証を集めると受け取れます。";

class PlaysModal : public ModalWindow {
 public:
  void Initialize() override { SetUsualCloseAction(); }

 protected:
  static bool IsArena(const QuestNodeInfo& node);
  void OpenWithTitle(bool isArena);
  const char* CountName() const { return _isArena ? "闘技大会挑戦回数" : "受注可能回数"; }
  bool _isArena = false;

 private:
  Part<TextElement> _titleText{this, "_titleText"};
};

// Says that no more plays can be added today.
class NoMorePlaysModal : public PlaysModal {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/RecoveryCantModal";
  void Open(bool isArena);

 private:
  Part<TextElement> _messageText{this, "_messageText"};
};

class PlaysAddedModal : public PlaysModal {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/RecoveryResultModal";
  void Open(std::uint32_t addCount, std::uint32_t additionsLeft, bool isArena);

 private:
  void CloseByButton() override;
  Part<TextElement> _messageText{this, "_messageText"};
};

}  // namespace velden
