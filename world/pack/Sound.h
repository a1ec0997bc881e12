#pragma once

#include <pugixml.hpp>
#include <string>

namespace pack
{

/// Plays the notes of a sound's description into a WAV file; assets/README.md describes them. Throws std::runtime_error
/// for a note or tone that it does not know.
std::string MakeSound(pugi::xml_node recipe);

} // namespace pack
