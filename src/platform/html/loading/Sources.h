#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Velmora::Html {

// What a page names as the source of an image or a stylesheet: a URL or a path.
namespace Sources {

inline constexpr int DownloadTimeoutInSeconds = 60;

// It begins with a scheme.
bool IsAbsoluteUrl(std::string_view source);
// An absolute URL of any scheme but "file".
bool IsRemote(std::string_view source);
// Of an absolute URL: from the slash after the host, without query and fragment.
std::string_view PathOfUrl(std::string_view url);
// The file that a path or a file URL names; nothing when no file can have that name.
std::optional<std::string> TryGetFilePath(std::string_view source);
// Throws FormatException when the two make no URL.
std::string ResolveUrl(const std::string& base, std::string_view reference);
std::string PercentDecode(std::string_view text);

// The file in the temporary folder that caches a downloaded image. Its name is plain whatever the URL holds.
std::string GetLocalfileName(std::string_view imageUrl);

} // namespace Sources

} // namespace Velmora::Html
