/*
 * Stores the text first, then hands it to SDL only while video is initialised.
 */
#include "engine/device/Clipboard.h"

#include <SDL2/SDL.h>

void Clipboard::SetText(std::string text) {
	text_ = std::move(text);
	if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text_.c_str());
}
