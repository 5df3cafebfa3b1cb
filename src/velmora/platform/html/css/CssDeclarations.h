#pragma once

#include "velmora/platform/html/css/CssBlock.h"

namespace velmora::Html {

class CssValueParser;

// Parses declarations such as "name: value; ...", from a rule or a style attribute, into longhand properties.
// Shorthands are expanded. Values are converted to lower case unless they start with "url". Only "width", "height" and
// "color" are validated; an invalid declaration is skipped.
namespace CssDeclarations {

CssProperties ParseCssBlockProperties(std::string_view declarations, const CssValueParser& values);

// Returns the first font family of a list, without quotes, or "inherit" when there is none.
std::string_view ParseFontFamily(std::string_view value);
// Returns the address inside "url(...)", or the value itself.
std::string_view ParseImageProperty(std::string_view value);

} // namespace CssDeclarations

} // namespace velmora::Html
