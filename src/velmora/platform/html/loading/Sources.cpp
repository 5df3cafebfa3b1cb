/*
 * Tells URLs from file paths, takes URLs apart and names the cache files of downloaded images.
 * IsAbsoluteUrl is the basic test: IsRemote builds on it, and TryGetFilePath uses it to decide
 * whether a path must be cut out of a URL and decoded. Resolving and percent-decoding are left to
 * libcurl, whose strings are copied and then released by owning pointers.
 */
#include "velmora/platform/html/loading/Sources.h"

#include "velmora/base/Exception.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/html/text/Scan.h"

#include <curl/curl.h>

namespace velmora::Html {

namespace {

constexpr std::size_t LongestPlainName = 25;

using CurlText = std::unique_ptr<char, decltype(&curl_free)>;

std::string GetValidFileName(std::string name) {
	const auto isInvalid = [](unsigned char each) {
		return each < ' ' || std::string_view("\"<>|:*?\\/").contains(each);
	};
	std::ranges::replace_if(name, isInvalid, '_');
	return name;
}

// Moves the file extension behind the query.
std::string WithExtensionLast(std::string_view segment) {
	// For "a.jpg?s=1" the point is at 1 and the query at 5, which gives "a?s=1.jpg". A segment
	// with no point before the query gets ".png" instead.
	const std::size_t point = segment.find('.');
	const std::size_t query = std::min(segment.find('?'), segment.size());
	if (point > query) return std::string(segment) + ".png";
	return Format("{0}{1}{2}", segment.substr(0, point), segment.substr(query), Slice(segment, point, query));
}

} // namespace

bool Sources::IsAbsoluteUrl(std::string_view source) {
	const std::string scheme = Lower(source.substr(0, source.find(':')));
	// Without a colon the whole source ends up in scheme, so the colon needs its own check.
	return source.contains(':') && !scheme.empty() && scheme[0] >= 'a' &&
		scheme.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789+-.") == NotFound;
}

bool Sources::IsRemote(std::string_view source) {
	return IsAbsoluteUrl(source) && !StartsWithIgnoreCase(source, "file:");
}

std::string_view Sources::PathOfUrl(std::string_view url) {
	url = Slice(url, url.find(':') + 1, url.find_first_of("?#"));
	return url.starts_with("//") ? Slice(url, url.find('/', 2)) : url;
}

std::optional<std::string> Sources::TryGetFilePath(std::string_view source) {
	std::string path = IsAbsoluteUrl(source) ? PercentDecode(PathOfUrl(source)) : std::string(source);
	if (IsBlank(path) || path.contains('\0')) return std::nullopt;
	return path;
}

std::string Sources::ResolveUrl(const std::string& base, std::string_view reference) {
	const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), &curl_url_cleanup);
	char* resolved = nullptr;
	if (curl_url_set(url.get(), CURLUPART_URL, base.c_str(), 0) != CURLUE_OK ||
		curl_url_set(url.get(), CURLUPART_URL, std::string(reference).c_str(), 0) != CURLUE_OK ||
		curl_url_get(url.get(), CURLUPART_URL, &resolved, 0) != CURLUE_OK) {
		throw FormatException(Format("'{0}' is no reference to a URL", reference));
	}
	return CurlText(resolved, &curl_free).get();
}

std::string Sources::PercentDecode(std::string_view text) {
	// libcurl takes a length of 0 as a request to measure the text itself, which needs a
	// terminating null that a string_view may lack.
	if (text.empty()) return {};
	int length = 0;
	const CurlText decoded(
		curl_easy_unescape(nullptr, text.data(), static_cast<int>(text.size()), &length), &curl_free);
	// The length is passed on because decoded text may contain null characters.
	return decoded ? std::string(decoded.get(), length) : std::string();
}

std::string Sources::GetLocalfileName(std::string_view imageUrl) {
	// Without a slash, rfind returns the largest value and adding 1 wraps to 0, so the whole text
	// is the segment.
	const std::size_t segment = imageUrl.rfind('/') + 1;
	std::string name = GetValidFileName(
		Format("{0}_{1}", TextHash(imageUrl.substr(0, segment)), WithExtensionLast(imageUrl.substr(segment))));
	// A name of 40 UTF-16 units keeps its first 24; the other 16 are replaced by their hash and
	// the extension. Long names that differ only near the end thus stay apart.
	if (Utf16Length(name) > LongestPlainName) {
		const std::string_view kept = Utf16Prefix(name, LongestPlainName - 1);
		name = Format("{0}{1}{2}", kept, TextHash(name.substr(kept.size())), Slice(name, name.rfind('.')));
	}
	const std::string folder = Files::Join(Folders::Current().temporary, "PageRenderer");
	Files::CreateFolder(folder);
	return Files::JoinPlain(folder, name);
}

} // namespace velmora::Html
