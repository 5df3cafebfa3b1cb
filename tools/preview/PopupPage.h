#pragma once

#include <string>

namespace velmora {
class Object;
}

// Renders an HTML file as the native popup view would. Its images are read from the same folder.
void ShowPopupPage(const std::string& file, Object& canvas);
