// Finds what is wrong with a layout. Each fault is a line that names its element.
#pragma once
#include <string>
#include <vector>

namespace velden {

class GameObject;

// Of a template without its data, also where it is still faded out: stand-ins, characters that no font has, and
// controls outside the screen.
std::vector<std::string> TemplateFaults(const GameObject& root);

// Of the topmost window and all in front of it, as they stand now. Beside the above: controls that overlap or that no
// touch reaches, texts that don't fit or leave the screen, and scroll views without room. What a mask clips doesn't
// count, nor does a MayOverlap. A window begins with a picture that covers the screen and takes its touches, as the
// backdrop of a modal does.
std::vector<std::string> ScreenFaults();

bool TellsOfMissingContent(std::string_view logged);  // a sprite, an asset, a template or a message

}  // namespace velden
