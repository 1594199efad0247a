// Questions, notices and errors in a small window. questions.h has the usual ones, in a line each.
//
// A popup belongs to the object that holds it, and closes with it. Until then it stays open, even after an answer:
//
//   Popup news = Popup::Ok("熟練度Lv上限解放", message, {.okText = "閉じる"});
//   if (co_await news.Answer() == PopupAnswer::NONE) co_return;
//   co_await Report();
#pragma once
#include "engine/objects/world.h"
#include "engine/values/containers.h"
#include "sound/se.h"

namespace velden {

class Camera;
class PopupWindow;
struct TemplateFile;

// NONE: the popup closed unanswered, with its scene or the task that asked. Then nothing may be sent, and no scene
// loaded.
enum class PopupAnswer : std::uint8_t { NONE, YES, NO, CANCEL };  // an OK is a yes

struct PopupOptions {
  String okText = "OK", yesText = "はい", noText = "いいえ", cancelText = "キャンセル";
  // The sounds of the buttons, of the window, and one more with it. Popup::SILENT: none.
  std::int32_t yesSe = Se::SND_SYSTEM_DECIDE, noSe = Se::SND_SYSTEM_CANCEL;
  bool isUndimmed = false;
  bool isError = false;   // above everything else
  float buttonDelay = 0;  // seconds without buttons
  std::int32_t openSe = Se::SND_SYSTEM_INFOMENU;
  std::int32_t additionalSe = -1;
  bool closesItself = false;  // an OK popup presses its own button after `closeDelay`
  float closeDelay = 0;
  Ptr<Camera> renderCamera = {};  // null: the interface's own
  Action<> onBackKey = {};        // for a no that can't be undone. None: the key presses the last button
};

class Popup {
 public:
  static constexpr std::int32_t SILENT = -1;

  static Popup Ok(String title, String message, PopupOptions options = {});
  static Popup YesNo(String title, String message, PopupOptions options = {});
  static Popup YesNoCancel(String title, String message, PopupOptions options = {});
  // With the picture at `bannerPath`, which may be empty, and one button or two.
  static Popup WithPicture(String title, String message, String bannerPath, bool asksYesNo, PopupOptions options = {});
  // For use before any download: the caller provides the template.
  static Popup OkFrom(const TemplateFile& file, String title, String message, PopupOptions options = {});

  Popup() = default;
  Popup(Popup&& other) noexcept : _window(std::exchange(other._window, nullptr)) {}
  Popup& operator=(Popup other) noexcept {
    std::swap(_window, other._window);
    return *this;
  }
  ~Popup() { Close(); }

  bool IsOpen() const;  // false once it is closing
  void Close();
  void CloseWhenAnswered();  // it belongs to nobody then

  class [[nodiscard]] Answering : public WaitCondition {
   public:
    explicit Answering(Ptr<PopupWindow> window) : _window(std::move(window)) {}
    bool IsOver() override;
    PopupAnswer await_resume();

   private:
    Ptr<PopupWindow> _window;
  };
  Answering Answer() const { return Answering(_window); }  // the next answer: an open popup can be answered again
  Until CloseAndWait();                                    // closes it; ends when it is out of sight

  // Popups that are closing count, too.
  static bool IsAnyOpen();
  static bool IsErrorOpen();
  static Ptr<GameObject> Top();

 private:
  explicit Popup(Ptr<PopupWindow> window) : _window(std::move(window)) {}
  Ptr<PopupWindow> _window;
};

}  // namespace velden
