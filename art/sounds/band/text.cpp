#include "text.h"

#include <fstream>
#include <sstream>

namespace sounds {

std::string ReadFile(const std::filesystem::path& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file) throw std::runtime_error("can't read " + path.string());
  return (std::ostringstream() << file.rdbuf()).str();
}

void WriteFile(const std::filesystem::path& path, const std::string& bytes) {
  std::filesystem::create_directories(std::filesystem::absolute(path).parent_path());
  if (!(std::ofstream(path, std::ios::binary) << bytes << std::flush))
    throw std::runtime_error("can't write " + path.string());
}

Words Split(const std::string& text, char separator) {
  Words words;
  std::istringstream in(text);
  for (std::string word; std::getline(in, word, separator);)
    if (!word.empty()) words.push_back(word);
  return words;
}

void ReadLines(const std::string& text, const std::function<void(const Words&)>& read) {
  for (const std::string& line : Split(text, '\n')) try {
      Words words = Split(line, ' ');
      if (!words.empty() && words[0][0] != '#') read(words);
    } catch (const std::exception& error) {
      throw std::runtime_error(error.what() + (" in: " + line));
    }
}

int TakePitchClass(std::string& name) {
  std::size_t letter = std::string_view("C.D.EF.G.A.B").find(name.at(0));
  if (letter == std::string::npos) throw std::runtime_error(name + " is no note");
  int shift = name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
  name.erase(0, shift ? 2 : 1);
  return static_cast<int>(letter) + shift;
}

int KeyOf(std::string note) {
  int pitchClass = TakePitchClass(note);
  return pitchClass + 12 * (std::stoi(note) + 1);
}

}  // namespace sounds
