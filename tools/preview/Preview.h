#pragma once

#include "velmora/engine/App.h"

struct Kind;

// An app that shows one piece of content, with the game's components, camera and language.
App MakePreview(const Kind& kind, const std::string& name);
