// A world for tests, without a screen: let frames pass, touch it, read what it shows.
//
//   Stage stage;
//   Templates::Create<ShopScreen>("UI/Shop", stage.canvas);
//   stage.Tap("_buyButton");
//   stage.Wait(0.5);
//   EXPECT_EQ(stage.TextOf("_orbText"), "300");
//   stage.Look("shop");
//
// If something can't be done (the button is covered, switched off or missing), the test ends and says why. A test also
// fails if an exception was logged that it didn't expect. The log is kept: a failed test prints the last warnings
// before its first failure. VELDEN_LOG=1 prints everything as it comes.
#pragma once
#include <memory>
#include <source_location>
#include <string>
#include <vector>

#include "engine/draw/input.h"
#include "engine/objects/world.h"

namespace velden {

class Stage {
 public:
  static inline bool sharesPictures = true;  // Shipped::SharePictures

  explicit Stage(int width = 1080, int height = 1920);
  ~Stage();
  Stage(const Stage&) = delete;

 private:
  std::unique_ptr<World> _world = std::make_unique<World>();

 public:
  World& world = *_world;
  GameObject* canvas;  // its units are pixels until the screen's size changes

  void Step(int frames = 1, double seconds = 1.0 / 60);
  void Wait(double seconds) { Step(static_cast<int>(seconds * 60 + 0.5)); }
  void WaitUntil(const Func<bool>& condition, double atMost = 10,
                 std::source_location where = std::source_location::current());

  // An object, or its name ("OK"), its name below another's ("Popup/OK"), or else the text it shows. Only active
  // elements are found.
  struct Target {
    Target(const char* name, std::source_location where = std::source_location::current()) : name(name), where(where) {}
    Target(const String& name, std::source_location where = std::source_location::current())
        : name(name), where(where) {}
    Target(GameObject& object, std::source_location where = std::source_location::current())
        : name(object.name), object(&object), where(where) {}
    Target(const Component& component, std::source_location where = std::source_location::current())
        : Target(component.gameObject(), where) {}
    String name;
    Ptr<GameObject> object;
    std::source_location where;
  };

  // Touches take the same way as real ones. Each movement of a finger takes a frame.
  void Tap(const Target& target);
  void Hold(const Target& target, double seconds);
  void Drag(const Target& target, Vector2 pixels, int frames = 10);
  void Press(const Target& target, int finger = 0);
  void PressAt(Vector2 pixel, int finger = 0);  // whatever lies there
  void Move(Vector2 pixels, int frames = 1, int finger = 0);
  void Release(int finger = 0);
  void TurnWheel(Vector2 wheel, const Target& target);

  void Type(const std::string& text);
  void Compose(const std::string& unfinished);  // as with an input method, until the text is typed
  void PressKey(KeyCommand key, bool isShiftHeld = false);
  void PressBack() { PressKey(KeyCommand::BACK); }
  // On a desktop's keyboard, while other keys are held: PressKeys('S', {Keyboard::CONTROL}).
  void PressKeys(int key, std::initializer_list<int> held = {}, int frames = 1);
  void Pause();  // the app goes to the background ...
  void Resume();

  GameObject& Find(const Target& target) const;
  template <class T>
  T& Get(const Target& target) const {  // its component, or the first below it
    auto found = Find(target).GetInChildren<T>();
    if (found.empty()) Fail(target.where, Format("\"{0}\" has no such component", target.name));
    return *found.front();
  }
  bool IsShown(const Target& target) const;      // there, active and not faded out
  String TextOf(const Target& target) const;     // its text, or the first below it
  std::vector<std::string> Texts() const;        // all that can be read now, back to front
  Vector2 MiddleOf(const Target& target) const;  // pixels

  // Waits until the screen rests. Fails the test if its topmost window has faults at 9:16 or 9:20 (layout_faults.h), or
  // if sprites, templates or messages were missing since the last look. This takes some frames. scripts/album saves the
  // pictures as build/album/NAME.png.
  void Look(const std::string& name, std::source_location where = std::source_location::current());

  // Removes the first such message from the log. Fails if there is none.
  void ExpectLog(LogKind kind, const std::string& part, std::source_location where = std::source_location::current());
  std::vector<std::string> Logged(LogKind kind) const;

  [[noreturn]] static void Fail(const std::source_location& where, const String& why);

 private:
  struct Message {
    LogKind kind;
    std::string text;
    bool isAfterFailure;
  };
  void PrintLastWarnings() const;
  Touch& Finger(int finger);
  FrameInput _input;
  std::vector<Message> _log;
};

}  // namespace velden
