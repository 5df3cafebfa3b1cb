#pragma once

#include <string>

class Object;

// A critter or boss in the middle of each of its clips: "fox". One clip at twelve moments: "fox:Attack".
void ShowFigure(const std::string& name, Object& canvas);
