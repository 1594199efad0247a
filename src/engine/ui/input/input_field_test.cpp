#include "engine/ui/input/input_field.h"

#include <gmock/gmock.h>

#include "engine/platform/platform.h"
#include "engine/testing/stage.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input_dispatcher.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class InputFieldTest : public testing::Test {
 protected:
  InputFieldTest() {
    GameObject* object = stage.canvas->NewChild("Name");
    object->transform.sizeDelta = {400, 60};
    field = object->Add<InputField>();
    field->onValueChanged.Add([this](const String& text) { changed.push_back(text.str()); });
    field->onEndEdit.Add([this](const String& text) { ended.push_back(text.str()); });
    GameObject* beside = stage.canvas->NewChild("OK");
    beside->transform.anchoredPosition = {0, 300};
    beside->Add<Button>();
    stage.Step();
  }
  Stage stage;
  InputField* field;
  std::vector<std::string> changed, ended;
};

TEST_F(InputFieldTest, JapaneseIsComposedThenTypedAndLeavingTheFieldEndsTheEdit) {
  EXPECT_EQ(field->placeholder->enabled(), true);
  stage.Type("unheard");
  stage.Tap("Name");
  stage.Compose("り");
  stage.Compose("りゅう");
  EXPECT_EQ(field->textComponent->text, String("りゅう"));
  EXPECT_FALSE(field->placeholder->enabled());
  EXPECT_THAT(changed, IsEmpty());
  stage.Type("竜");
  EXPECT_EQ(field->Text(), "竜");
  stage.PressKey(KeyCommand::SELECT_ALL);
  stage.Compose("きし");
  EXPECT_EQ(field->textComponent->text, String("きし")) << "it takes the selected text's place";
  EXPECT_EQ(field->selection->lines.size(), 2u) << "the caret, and a line below what is unfinished";
  stage.Compose("");
  EXPECT_EQ(field->textComponent->text, String("竜"));
  stage.PressKey(KeyCommand::END);
  stage.Compose("きし");
  stage.Tap("OK");  // keeps the unfinished text
  EXPECT_THAT(changed, ElementsAre("竜", "竜きし"));
  EXPECT_THAT(ended, ElementsAre("竜きし"));
}

TEST_F(InputFieldTest, WhatIsUnfinishedStaysWhenAnotherWindowGetsTheFocus) {
  stage.Tap("Name");
  stage.Compose("ねこ");
  stage.Pause();
  EXPECT_EQ(field->Text(), "ねこ");
  stage.Compose("");
  stage.Resume();
  stage.Type("と犬");
  EXPECT_EQ(field->Text(), "ねこと犬");
}

TEST_F(InputFieldTest, APasteIsTakenBackAtOnce) {
  stage.Tap("Name");
  Platform::Current().SetClipboardText("a b c");
  stage.PressKey(KeyCommand::PASTE);
  stage.PressKey(KeyCommand::UNDO);
  EXPECT_EQ(field->Text(), "");
}

TEST_F(InputFieldTest, EditsWholeCharacters) {
  stage.Tap("Name");
  stage.Type("竜a騎");
  stage.PressKey(KeyCommand::LEFT);
  stage.PressKey(KeyCommand::BACKSPACE);
  EXPECT_EQ(field->Text(), "竜騎");
  stage.PressKey(KeyCommand::BACKSPACE);
  stage.PressKey(KeyCommand::BACKSPACE);
  stage.PressKey(KeyCommand::DELETE);
  EXPECT_EQ(field->Text(), "");
  stage.Type("竜騎士");
  stage.PressKey(KeyCommand::SELECT_ALL);
  stage.PressKey(KeyCommand::CUT);
  EXPECT_EQ(field->Text(), "");
  stage.PressKey(KeyCommand::PASTE);
  stage.PressKey(KeyCommand::PASTE);
  EXPECT_EQ(field->Text(), "竜騎士竜騎士");
  stage.PressKey(KeyCommand::SELECT_ALL);
  stage.Type("x");
  EXPECT_EQ(field->Text(), "x");
}

TEST_F(InputFieldTest, TakesWhatItsKindAndLimitAllow) {
  struct {
    InputContentType type;
    int limit;
    const char *typed, *taken;
  } cases[] = {
      {InputContentType::STANDARD, 3, "竜😀騎士", "竜😀"},  // counted in UTF-16 units
      {InputContentType::STANDARD, 2, "a😀b", "ab"},        {InputContentType::STANDARD, 0, "a\nb\x01\xFF", "ab"},
      {InputContentType::INTEGER, 0, "-1-2.3x", "-123"},    {InputContentType::DECIMAL, 0, "1.2.3", "1.23"},
      {InputContentType::ALPHANUMERIC, 0, "aZ9_竜", "aZ9"}, {InputContentType::PIN, 4, "-12345", "1234"},
  };
  for (auto& [type, limit, typed, taken] : cases) {
    field->contentType = type;
    field->characterLimit = limit;
    stage.Tap("Name");
    stage.PressKey(KeyCommand::SELECT_ALL);
    stage.PressKey(KeyCommand::DELETE);
    stage.Type(typed);
    EXPECT_EQ(field->Text(), taken);
    stage.PressKey(KeyCommand::SELECT_ALL);
    stage.Type(typed);  // the letters that it replaces don't count towards the limit
    EXPECT_EQ(field->Text(), taken);
  }
}

TEST_F(InputFieldTest, ACharacterMayBeRefusedOrReplaced) {
  field->onValidateInput = [](char32_t character) -> char32_t {
    if (character > 0xFFFF) return 0;
    return character == 'a' ? 'A' : character;
  };
  stage.Tap("Name");
  stage.Type("a😀b");
  EXPECT_EQ(field->Text(), "Ab");
}

TEST_F(InputFieldTest, APasswordIsNeitherShownNorCopied) {
  field->contentType = InputContentType::PASSWORD;
  stage.Tap("Name");
  stage.Type("秘密");
  EXPECT_EQ(field->textComponent->text, String("**"));
  stage.PressKey(KeyCommand::SELECT_ALL);
  stage.PressKey(KeyCommand::COPY);
  field->contentType = InputContentType::STANDARD;
  stage.PressKey(KeyCommand::PASTE);
  EXPECT_EQ(field->Text(), "秘密");
}

TEST_F(InputFieldTest, CodeChangesTheTextWithoutEndingAnEdit) {
  field->characterLimit = 2;
  field->SetText("竜騎士");
  field->SetText("竜騎");
  field->SetTextWithoutNotify("x");
  EXPECT_THAT(changed, ElementsAre("竜騎"));
  field->ActivateInputField();
  stage.Type("y");
  EXPECT_EQ(field->Text(), "xy");
  field->gameObject().SetActive(false);
  EXPECT_FALSE(field->IsFocused());
  EXPECT_THAT(ended, IsEmpty());
}

TEST_F(InputFieldTest, KeepsTheBackKeyToItselfWhileThePlayerTypes) {
  stage.Tap("Name");
  stage.PressBack();
  EXPECT_FALSE(Input::IsBackKeyDown());
  EXPECT_THAT(ended, ElementsAre(""));
  stage.PressBack();
  EXPECT_TRUE(Input::IsBackKeyDown());
}

TEST_F(InputFieldTest, EnterEndsALineOrBeginsAnother) {
  field->lineType = InputLineType::MULTI_LINE_NEWLINE;
  stage.Tap("Name");
  stage.Type("a");
  stage.PressKey(KeyCommand::ENTER);
  EXPECT_EQ(field->Text(), "a\n");
  field->lineType = InputLineType::SINGLE_LINE;
  stage.PressKey(KeyCommand::ENTER);
  EXPECT_THAT(ended, ElementsAre("a\n"));
}

TEST_F(InputFieldTest, ATouchPutsTheCaretBetweenTheLettersAlsoOnLaterLines) {
  field->lineType = InputLineType::MULTI_LINE_NEWLINE;
  field->textComponent->style.value.overflow = TextOverflow::WRAP;
  field->textComponent->style.value.vertical = VerticalAlign::TOP;
  field->gameObject().transform.sizeDelta = {456, 200};
  field->textComponent->fontSize = 40;  // ten letters fit on a line
  field->SetText("一二三四五六七八九十百千\n万");
  stage.Tap("Name");
  Vector2 corner = stage.MiddleOf("Name") + Vector2{-200, 100};
  struct {
    Vector2 place;
    const char* text;
  } cases[] = {
      {{85, -20}, "一二x三四五六七八九十百千\n万"},
      {{85, -80}, "一二三四五六七八九十百千x\n万"},
      {{300, -190}, "一二三四五六七八九十百千\n万x"},
  };
  for (auto& [place, text] : cases) {
    stage.PressAt(corner + place);
    stage.Release();
    stage.Type("x");
    EXPECT_EQ(field->Text(), text);
    stage.PressKey(KeyCommand::BACKSPACE);
  }
}

TEST_F(InputFieldTest, LinesThatKeepPhrasesWholeAreTouchedAndMarkedWhereTheyStand) {
  field->lineType = InputLineType::MULTI_LINE_NEWLINE;
  field->textComponent->style.value.overflow = TextOverflow::WRAP;
  field->textComponent->style.value.vertical = VerticalAlign::TOP;
  field->gameObject().transform.sizeDelta = {456, 200};
  field->textComponent->fontSize = 40;
  field->SetText("きょうはとても長い台本です。\n\n終");  // ten letters fit on a line, but "台本" isn't broken
  stage.Tap("Name");
  stage.PressAt(stage.MiddleOf("Name") + Vector2{-200 + 85, 100 - 80});
  stage.Release();
  stage.Type("x");
  EXPECT_EQ(field->Text(), "きょうはとても長い台本xです。\n\n終");
  stage.PressKey(KeyCommand::BACKSPACE);
  stage.PressKey(KeyCommand::SELECT_ALL);
  std::vector<float> widths;
  for (const Rect& line : field->selection->lines) widths.push_back(line.width);
  EXPECT_THAT(widths, ElementsAre(testing::Gt(320), testing::AllOf(testing::Gt(160), testing::Lt(240)), testing::Gt(0),
                                  testing::FloatNear(40, 1)));
}

TEST_F(InputFieldTest, ALongLineIsSeenAtItsCaretAndElseFromItsBeginning) {
  field->gameObject().transform.sizeDelta = {456, 60};
  field->textComponent->fontSize = 40;
  auto scrolled = [this] { return field->textComponent->transform().anchoredPosition.x; };
  stage.Tap("Name");
  stage.Type("一二三四五六七八九十百千");
  EXPECT_LT(scrolled(), -70);
  EXPECT_EQ(field->textComponent->style->overflow, TextOverflow::OVERFLOW);
  stage.Tap("OK");
  EXPECT_EQ(scrolled(), 0);
}

TEST_F(InputFieldTest, TypingIsTakenBackWordByWordAndDoneAgain) {
  stage.Tap("Name");
  for (const char* letter : {"a", "b", " ", "c"}) stage.Type(letter);
  stage.PressKey(KeyCommand::BACKSPACE);
  std::vector<std::string> seen;
  for (KeyCommand key : {KeyCommand::UNDO, KeyCommand::UNDO, KeyCommand::UNDO, KeyCommand::UNDO, KeyCommand::REDO}) {
    stage.PressKey(key);
    seen.push_back(field->Text().str());
  }
  EXPECT_THAT(seen, ElementsAre("ab c", "ab", "", "", "ab"));
}

TEST_F(InputFieldTest, ArrowsGoBetweenLinesAndSelectWithShift) {
  field->lineType = InputLineType::MULTI_LINE_NEWLINE;
  field->textComponent->style.value.vertical = VerticalAlign::TOP;
  field->gameObject().transform.sizeDelta = {456, 200};
  field->SetText("一二三\n四五六");
  stage.Tap("Name");
  stage.PressKey(KeyCommand::END);
  stage.PressKey(KeyCommand::LEFT);
  stage.PressKey(KeyCommand::UP);
  stage.Type("x");
  EXPECT_EQ(field->Text(), "一二x三\n四五六");
  stage.PressKey(KeyCommand::LEFT, true);
  stage.PressKey(KeyCommand::DOWN, true);
  stage.Type("y");
  EXPECT_EQ(field->Text(), "一二xy六");
}

}  // namespace
}  // namespace velden
