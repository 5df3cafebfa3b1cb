/*
 * Returns the JSON text of the named settings without parsing it.
 */
#include "game/app/Settings.h"

#include "engine/Assets.h"

std::string Settings::Text(std::string_view name) { return Catalogue::Read(name, ".json"); }
