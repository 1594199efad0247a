// Questions, notices and errors in a small window. questions.h has the usual ones, in a line each.
//
// A popup belongs to whoever holds it, and closes with its holder. Until then it stays, also when it has been answered:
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

// None: the popup has gone unanswered, with its scene or its asker. Nothing may be sent then, and no way be taken.
enum class PopupAnswer : std::uint8_t { NONE, YES, NO, CANCEL };  // an OK is a yes

struct PopupOptions {
  String okText = "OK", yesText = "はい", noText = "いいえ", cancelText = "キャンセル";
  // Sounds of the buttons, of the window and with it; Popup::SILENT is none.
  std::int32_t yesSe = Se::SND_SYSTEM_DECIDE, noSe = Se::SND_SYSTEM_CANCEL;
  bool isUndimmed = false;
  bool isError = false;   // above everything else
  float buttonDelay = 0;  // seconds without buttons
  std::int32_t openSe = Se::SND_SYSTEM_INFOMENU;
  std::int32_t additionalSe = -1;
  bool closesItself = false;  // an OK popup presses its own button after `closeDelay`
  float closeDelay = 0;
  Ptr<Camera> renderCamera = {};  // null: the interface's own
  Action<> onBackKey = {};        // where a no can't be taken back. None: the key presses the last button
};

class Popup {
 public:
  static constexpr std::int32_t SILENT = -1;

  static Popup Ok(String title, String message, PopupOptions options = {});
  static Popup YesNo(String title, String message, PopupOptions options = {});
  static Popup YesNoCancel(String title, String message, PopupOptions options = {});
  // With the picture at `bannerPath`, which may be empty, and one button or two.
  static Popup WithPicture(String title, String message, String bannerPath, bool asksYesNo, PopupOptions options = {});
  // Before any download: the caller brings the template.
  static Popup OkFrom(const TemplateFile& file, String title, String message, PopupOptions options = {});

  Popup() = default;
  Popup(Popup&& other) noexcept : _window(std::exchange(other._window, nullptr)) {}
  Popup& operator=(Popup other) noexcept {
    std::swap(_window, other._window);
    return *this;
  }
  ~Popup() { Close(); }

  bool IsOpen() const;  // and not about to close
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
  Answering Answer() const { return Answering(_window); }  // the next one: a popup that stays can be answered again
  Until CloseAndWait();                                    // closes it; over once it is out of sight

  // Any, also one that is closing.
  static bool IsAnyOpen();
  static bool IsErrorOpen();
  static Ptr<GameObject> Top();

 private:
  explicit Popup(Ptr<PopupWindow> window) : _window(std::move(window)) {}
  Ptr<PopupWindow> _window;
};

}  // namespace velden
