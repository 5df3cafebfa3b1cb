#pragma once

#include "velmora/platform/popups/display/IWebViewController.h"

namespace velmora::Popups {

// The URLs that popup pages use to send messages to the app.
namespace Messaging {

inline constexpr char Scheme[] = "popuptool";
// URL schemes of the publisher's other apps. These messages are also passed to the game as actions.
inline constexpr std::string_view GameSchemes[] = {
	"velmora", "velmoraarena", "velmoracritters", "velmorapuzzle", "velmoraracing", "velmorawords"};

// Empty when the text is no absolute URL. If a parameter occurs several times, its values are joined with commas.
WebViewMessage BuildMessage(std::string_view clickEvent);
// Converts the message back to a URL with URL-encoded arguments.
std::string ToUrl(const WebViewMessage& message);

bool IsWebLink(const WebViewMessage& message);
bool IsValidMessage(const WebViewMessage& message);
bool IsCloseMessage(const WebViewMessage& message);

} // namespace Messaging

} // namespace velmora::Popups
