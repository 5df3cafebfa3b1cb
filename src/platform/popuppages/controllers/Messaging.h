#pragma once

#include "platform/popups/display/IWebViewController.h"

namespace Velmora::Popups {

// The URLs by which a page talks to the app.
namespace Messaging {

inline constexpr char Scheme[] = "popuptool";
// Of the maker's other apps. Their messages go to the game as actions, too.
inline constexpr std::string_view GameSchemes[] = {
	"velmora", "velmoraarena", "velmoracritters", "velmorapuzzle", "velmoraracing", "velmorawords"};

// Empty when the text is no absolute URL. Values of a repeated name are joined with commas.
WebViewMessage BuildMessage(std::string_view clickEvent);
// The message as a URL again, with its arguments percent-encoded.
std::string ToUrl(const WebViewMessage& message);

bool IsWebLink(const WebViewMessage& message);
bool IsValidMessage(const WebViewMessage& message);
bool IsCloseMessage(const WebViewMessage& message);

} // namespace Messaging

} // namespace Velmora::Popups
