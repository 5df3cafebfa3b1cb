#pragma once

#include "platform/html/css/CssBlock.h"

namespace Velmora::Html {

class CssValueParser;

// Reads "name: value; ..." into longhand properties: the inside of a rule, or a style attribute. Shorthands are
// expanded. Values are lower-cased unless they begin with "url". Only "width", "height" and "color" are validated; a
// declaration that does not fit is dropped alone.
namespace CssDeclarations {

CssProperties ParseCssBlockProperties(std::string_view declarations, const CssValueParser& values);

// The first family of a list, without quotes; "inherit" when there is none.
std::string_view ParseFontFamily(std::string_view value);
// The address inside "url(...)", or else the value itself.
std::string_view ParseImageProperty(std::string_view value);

} // namespace CssDeclarations

} // namespace Velmora::Html
