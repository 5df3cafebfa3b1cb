#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace velmora::Html {

// Resolves the source of an image or stylesheet, which may be a URL or a file path.
namespace Sources {

inline constexpr int DownloadTimeoutInSeconds = 60;

// Whether it starts with a URL scheme.
bool IsAbsoluteUrl(std::string_view source);
// Whether it is an absolute URL with a scheme other than "file".
bool IsRemote(std::string_view source);
// The path of an absolute URL, with its leading slash but without query and fragment.
std::string_view PathOfUrl(std::string_view url);
// The file path, also of a file URL. Empty if it is no valid file name.
std::optional<std::string> TryGetFilePath(std::string_view source);
// Throws FormatException if the result is no valid URL.
std::string ResolveUrl(const std::string& base, std::string_view reference);
std::string PercentDecode(std::string_view text);

// The cache file for a downloaded image, in the temporary folder. Always a valid file name, whatever the URL contains.
std::string GetLocalfileName(std::string_view imageUrl);

} // namespace Sources

} // namespace velmora::Html
