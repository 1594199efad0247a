#include "talk/script/script_faults.h"

namespace velden {
namespace {

// By ScriptProblem.
constexpr struct {
  const char *what, *forWriters;
} Texts[] = {
    {"there is no tag <{0}>", "<{0}> というタグはありません"},
    {"\"<\" is not closed", "「<」が「>」で閉じられていません"},
    {"<{0}> is not closed", "<{0}> が </{0}> で閉じられていません"},
    {"a second <header>", "<header> が2つあります"},
    {"a second label \"{0}\"", "ラベル「{0}」が2つあります"},
    {"an <answer> is not closed, or has no label", "選択肢が </answer> で閉じられていないか、ラベルがありません"},
    {"<choice> has no answers", "選択肢がひとつもありません"},
    {"<choice> shows only {0} answers", "選択肢は{0}つまでです"},
    {"there is no label \"{0}\"", "ラベル「{0}」がありません"},
    {"what follows <{0}> is never read", "<{0}> の後は再生されません。続きは行き先のラベルの中に書いてください"},
    {"the header lacks {0}", "ヘッダーに {0} がありません"},
    {"there is no rider \"{0}\"", "ライダー「{0}」はいません"},
    {"there is no monster \"{0}\"", "モンスター「{0}」はいません"},
    {"there is no picture \"{0}\"", "画像「{0}」がありません"},
    {"there is no sound {0}", "サウンド {0} がありません"},
    {"there is no effect \"{0}\"", "エフェクト「{0}」がありません"},
    {"<{0}> has nothing to show or to play", "何も選ばれていません"},
    {"the header lacks a <title,...>", "タイトルが入力されていません"},
    {"\"{0}\" is no number", "「{0}」は数字ではありません"},
    {"\"{0}\" is no color", "「{0}」という色はありません"},
    {"there is no camera \"{0}\"", "「{0}」というカメラはありません（0 : １人用、1 : ２人用、2 : ３人用）"},
    {"nobody stands at \"{0}\"", "{0}にはだれも立っていません"},
    {"\"{0}\" never enters", "「{0}」は一度も登場しません"},
    {"\"{0}\" stands for nothing", "「{0}」が入れかわる言葉はありません（プレイヤーの名前は [Player]）"},
    {"the window is too small for \"{0}\"", "「{0}」は会話ウィンドウに入りきりません"},
};
static_assert(std::size(Texts) == static_cast<std::size_t>(ScriptProblem::LONG_SPEECH) + 1);

}  // namespace

String ScriptFault::What() const { return Format(Texts[static_cast<std::size_t>(problem)].what, name); }
String ScriptFault::WhatForWriters() const { return Format(Texts[static_cast<std::size_t>(problem)].forWriters, name); }

}  // namespace velden
