// Finds what is wrong with a layout. Each fault is a line that names its element.
#pragma once
#include <string>
#include <vector>

namespace velden {

class GameObject;

constexpr float SmallestText = 28;  // that players read, in units of a canvas 1080 wide

// Of a template without its data, also where it is still faded out: stand-ins, characters that no font has, small texts
// and controls outside the screen.
std::vector<std::string> TemplateFaults(const GameObject& root, float smallestText = SmallestText);

// Of the topmost window and all in front of it, as they stand now. Beside the above: controls that overlap or that no
// touch reaches, texts that don't fit, leave the screen or are small, numbers without commas, and scroll views without
// room. What a mask clips doesn't count, nor does a MayOverlap. A window begins with a picture that covers the screen
// and takes its touches, as the backdrop of a modal does.
std::vector<std::string> ScreenFaults();

bool TellsOfMissingContent(std::string_view logged);  // a sprite, an asset, a template or a message

}  // namespace velden
