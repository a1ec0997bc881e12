/*
 * Passes text to and from SDL's clipboard.
 */
#include "engine/view/ui/Clipboard.h"

#include <SDL.h>

namespace engine
{

void Clipboard::Set(const std::string& text)
{
    SDL_SetClipboardText(text.c_str());
}

std::string Clipboard::Get()
{
    // SDL hands over this memory, and it must go back through SDL_free.
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

} // namespace engine
