#pragma once

#include <string>

class Object;

// Draws an HTML file as the native popup view would. Its pictures lie beside it.
void ShowPopupPage(const std::string& file, Object& canvas);
