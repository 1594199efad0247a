#include "engine/draw/input_reader.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include <cstring>

namespace velden {
namespace {

class InputReaderTest : public testing::Test {
 protected:
  InputReaderTest() { reader.SetSurface(200, 400, 2); }

  void Mouse(unsigned type, int x, int y) {
    SDL_Event event{};
    event.type = type;
    if (type == SDL_MOUSEMOTION) {
      event.motion.x = x;
      event.motion.y = y;
    } else {
      event.button.button = SDL_BUTTON_LEFT;
      event.button.x = x;
      event.button.y = y;
    }
    reader.Read(event);
  }
  void Finger(unsigned type, int id, float x, float y) {
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = id;
    event.tfinger.x = x;
    event.tfinger.y = y;
    reader.Read(event);
  }
  void WindowEvent(int kind) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = std::uint8_t(kind);
    reader.Read(event);
  }
  // Such as "0:BEGAN 1:MOVED".
  std::string Frame() {
    constexpr const char* Names[] = {"BEGAN", "MOVED", "STATIONARY", "ENDED", "CANCELED"};
    std::string all;
    for (const Touch& touch : reader.TakeInput().touches) {
      all += (all.empty() ? "" : " ") + std::to_string(touch.id) + ":" + Names[int(touch.phase)];
    }
    return all;
  }

  InputReader reader;
};

TEST_F(InputReaderTest, ATapWithinOneFrameIsSeenToBeginAndToEnd) {
  Mouse(SDL_MOUSEBUTTONDOWN, 10, 20);
  Mouse(SDL_MOUSEMOTION, 12, 20);
  Mouse(SDL_MOUSEBUTTONUP, 14, 20);
  const Touch began = reader.TakeInput().touches.at(0);
  EXPECT_EQ(began.phase, TouchPhase::BEGAN);
  EXPECT_EQ(began.x, 20);
  EXPECT_EQ(began.y, 360);
  const Touch ended = reader.TakeInput().touches.at(0);
  EXPECT_EQ(ended.phase, TouchPhase::ENDED);
  EXPECT_EQ(ended.x, 28);
  EXPECT_EQ(Frame(), "");
}

TEST_F(InputReaderTest, FingersKeepTheirNumbers) {
  Finger(SDL_FINGERDOWN, 71, 0.1f, 0.1f);
  Finger(SDL_FINGERDOWN, 72, 0.5f, 0.5f);
  EXPECT_EQ(Frame(), "0:BEGAN 1:BEGAN");
  Finger(SDL_FINGERMOTION, 72, 0.6f, 0.5f);
  EXPECT_EQ(Frame(), "0:STATIONARY 1:MOVED");
  Finger(SDL_FINGERUP, 71, 0.1f, 0.1f);
  Finger(SDL_FINGERDOWN, 71, 0.2f, 0.1f);  // pressed again before its release was reported
  EXPECT_EQ(Frame(), "0:ENDED 1:STATIONARY 2:BEGAN");
  WindowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
  EXPECT_EQ(Frame(), "1:CANCELED 2:CANCELED");
  EXPECT_EQ(Frame(), "");
}

TEST_F(InputReaderTest, WhoOnlyPassesThroughTheWindowIsAway) {
  WindowEvent(SDL_WINDOWEVENT_FOCUS_GAINED);
  WindowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
  const FrameInput& frame = reader.TakeInput();
  EXPECT_TRUE(frame.losesFocus);
  EXPECT_FALSE(frame.gainsFocus);
}

TEST_F(InputReaderTest, KeysBelongToTheInputMethodWhileItComposes) {
  auto press = [&](int key) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = key;
    reader.Read(event);
  };
  auto type = [&](unsigned kind, const char* text) {
    SDL_Event event{};
    event.type = kind;
    std::strcpy(kind == SDL_TEXTINPUT ? event.text.text : event.edit.text, text);
    reader.Read(event);
  };
  press(SDLK_ESCAPE);
  EXPECT_EQ(reader.TakeInput().keys, std::vector{KeyCommand::BACK});
  type(SDL_TEXTEDITING, "あお");
  press(SDLK_RETURN);
  EXPECT_EQ(reader.TakeInput().composition, "あお");
  EXPECT_EQ(reader.TakeInput().composition, "あお");
  type(SDL_TEXTINPUT, "青");
  const FrameInput& frame = reader.TakeInput();
  EXPECT_TRUE(frame.keys.empty());
  EXPECT_EQ(frame.text, "青");
  EXPECT_EQ(frame.composition, "");
}

TEST_F(InputReaderTest, WhatWasUnfinishedWhenTheWindowWasLeftIsNotTypedAgain) {
  auto type = [&](unsigned kind, const char* text) {
    SDL_Event event{};
    event.type = kind;
    std::strcpy(kind == SDL_TEXTINPUT ? event.text.text : event.edit.text, text);
    reader.Read(event);
  };
  type(SDL_TEXTEDITING, "ねこ");
  WindowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
  type(SDL_TEXTINPUT, "ねこ");  // as some input methods do
  EXPECT_EQ(reader.TakeInput().text + reader.TakeInput().composition, "");
  WindowEvent(SDL_WINDOWEVENT_FOCUS_GAINED);
  type(SDL_TEXTINPUT, "いぬ");
  const FrameInput& frame = reader.TakeInput();
  EXPECT_EQ(frame.text + frame.composition, "いぬ");
}

TEST_F(InputReaderTest, KeysAreFreeAgainOnceTheFieldIsLeft) {
  std::string whole = "はじめましてよろしくおねがいします";
  SDL_Event event{};
  event.type = SDL_TEXTEDITING_EXT;
  event.editExt.text = whole.data();
  reader.Read(event);
  EXPECT_EQ(reader.TakeInput().composition, whole);
  reader.EndComposition();
  event = {};
  event.type = SDL_KEYDOWN;
  event.key.keysym.sym = SDLK_ESCAPE;
  reader.Read(event);
  EXPECT_EQ(reader.TakeInput().keys, std::vector{KeyCommand::BACK});
  EXPECT_EQ(reader.TakeInput().composition, "");
}

TEST_F(InputReaderTest, ToolsSeeKeysHeldAndPressedOnce) {
  auto key = [&](unsigned type, int code, int modifiers = 0, bool isRepeated = false) {
    SDL_Event event{};
    event.type = type;
    event.key.keysym.sym = code;
    event.key.keysym.mod = static_cast<std::uint16_t>(modifiers);
    event.key.repeat = isRepeated;
    reader.Read(event);
  };
  key(SDL_KEYDOWN, SDLK_LCTRL, KMOD_LCTRL);
  key(SDL_KEYDOWN, SDLK_s, KMOD_LCTRL);
  EXPECT_TRUE(reader.TakeInput().keyboard.IsPressedWith(Keyboard::CONTROL, 'S'));
  key(SDL_KEYDOWN, SDLK_s, KMOD_LCTRL, true);
  Keyboard keyboard = reader.TakeInput().keyboard;
  EXPECT_TRUE(keyboard.IsHeld('S') && !keyboard.IsPressed('S'));
  key(SDL_KEYUP, SDLK_s, KMOD_LCTRL);
  key(SDL_KEYUP, SDLK_LCTRL);
  key(SDL_KEYDOWN, SDLK_F3);
  key(SDL_KEYUP, SDLK_F3);
  reader.TakeInput();
  EXPECT_TRUE(reader.TakeInput().keyboard.held.none());
  key(SDL_KEYDOWN, SDLK_DOWN);
  WindowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
  EXPECT_TRUE(reader.TakeInput().keyboard.held.none());
}

}  // namespace
}  // namespace velden
