// What the readers of scores and effects share: files, lines of words, names of notes.
#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace sounds {

using Words = std::vector<std::string>;

std::string ReadFile(const std::filesystem::path& path);
void WriteFile(const std::filesystem::path& path, const std::string& bytes);

Words Split(const std::string& text, char separator);
// Calls `read` with the words of each line that isn't a comment. If `read` throws, the line is added to the message.
void ReadLines(const std::string& text, const std::function<void(const Words&)>& read);

int TakePitchClass(std::string& name);  // takes "F#" off "F#m7", and returns 6
int KeyOf(std::string note);            // "C4" is 60

}  // namespace sounds
