#pragma once

#include <string>

class Scope;

// Where what the screens show differs from the save, one line each; empty when they agree. It leaves out what the two
// are meant to hold differently: the marks of new critters, the unique ids of skills, and where something came from.
std::string CompareCachesWithSave(Scope& scope);
