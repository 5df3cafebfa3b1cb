/*
 * Asks a video service about an embedded video and writes the title, image URL and link URL into
 * the frame. StartIfVideo ties a loader to the box and starts it; Start sends the request, and
 * OnResponse picks the reader for the service. HandlePostApiCall ends the successful and the
 * failed way alike by requesting a refresh. The readers look for each value behind or before a
 * mark in the text, so they depend on the order of the members in the response.
 */
#include "velmora/platform/html/loading/VideoDataLoader.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/html/HtmlContainerInt.h"
#include "velmora/platform/html/loading/Sources.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

namespace {

constexpr auto Iframe = HtmlRenderErrorType::Iframe;
constexpr int HttpNotFound = 404;

struct VideoServiceHosts {
	std::string youTubeFeedHost;
	std::string vimeoApiHost;

	void List(Members& m) { m("YouTubeFeedHost", youTubeFeedHost)("VimeoApiHost", vimeoApiHost); }
};

struct Thumbnail {
	std::string_view keyword;
	std::string_view width;
	std::string_view height;
};

// In descending order of size.
constexpr Thumbnail YouTubeThumbnails[] = {{"sddefault", "640px", "480px"}, {"hqdefault", "480px", "360px"},
	{"mqdefault", "320px", "180px"}, {"default", "120px", "90px"}};
constexpr Thumbnail VimeoThumbnails[] = {
	{"\"thumbnail_large\"", "640", "360"}, {"thumbnail_medium", "200", "150"}, {"thumbnail_small", "100", "75"}};

std::string NameOf(VideoService service) { return service == VideoService::YouTube ? "YouTube" : "Vimeo"; }

std::string DataUrlOf(const CssBoxFrame& frame) {
	// the path has the form "/embed/<id>"
	const std::vector<std::string_view> segments = Tokenize(Sources::PathOfUrl(frame.src()), "/");
	// For "/embed/abc" the second segment, "abc", is the id. A dot segment is refused because in
	// the request's path it would mean a folder step, not a video.
	if (segments.size() < 2 || IsDotSegment(segments[1])) throw FormatException("The address names no video");
	const auto hosts = PlatformSettings::Current().Section<VideoServiceHosts>("VideoServices");
	const bool isYouTube = frame.videoService() == VideoService::YouTube;
	const std::string& host = isYouTube ? hosts.youTubeFeedHost : hosts.vimeoApiHost;
	// The exception ends in the guard of Start, which then finishes without a request.
	if (host.empty()) throw InvalidOperationException("The video service's host is not set");
	return Format(isYouTube ? "http://{0}/feeds/api/videos/{1}?v=2&alt=json" : "http://{0}/api/v2/video/{1}.json", host,
		PathSegment(segments[1]));
}

// The responses are searched for a few values instead of being parsed, so that changes of their structure do no harm.

std::string_view From(std::string_view text, std::string_view mark) { return Slice(text, text.find(mark)); }

// The string value of the first member with this name.
std::string ReadString(std::string_view text, std::string_view quotedName) {
	// The text now begins at the name, or is empty if the name does not occur; a missing member
	// therefore gives an empty string and no exception.
	text = From(text, quotedName);
	if (text.empty()) return {};
	// The search starts behind the name, so that the name's own quotes are not taken for the
	// value's.
	const std::size_t open = text.find('"', quotedName.size());
	// Starting at the opening quote makes the loop run at least once. It then passes over quotes
	// that follow a backslash: the value "A \"B\"" ends at its last quote and is returned as A
	// "B".
	std::size_t close = open;
	while (close != NotFound && (close == open || text[close - 1] == '\\')) close = text.find('"', close + 1);
	if (close == NotFound) throw FormatException("The title is cut off");
	return Replace(Slice(text, open + 1, close), "\\\"", "\"");
}

// The text up to the closing quote, without escape characters.
std::string ReadUrl(std::string_view text) { return Replace(text.substr(0, text.find('"')), "\\", ""); }

// Returns the position of the largest thumbnail's name. The frame takes over its size unless it has one.
std::size_t ChooseThumbnail(CssBoxFrame& frame, std::string_view text, std::span<const Thumbnail> thumbnails) {
	// The first match is the largest size, as the tables are in descending order. If the text has
	// "hqdefault" but not "sddefault", a frame without a size becomes 480px by 360px. Without a
	// match the smallest entry still supplies the size, but the returned position is NotFound.
	const auto found = std::ranges::find_if(
		thumbnails, [&](const Thumbnail& each) { return text.contains(each.keyword); });
	const Thumbnail& chosen = found != thumbnails.end() ? *found : thumbnails.back();
	if (frame[CssProperty::Width].empty()) frame.Set(CssProperty::Width, chosen.width);
	if (frame[CssProperty::Height].empty()) frame.Set(CssProperty::Height, chosen.height);
	return text.find(chosen.keyword);
}

void ReadYouTubeResponse(CssBoxFrame& frame, std::string_view text) {
	frame.videoTitle = ReadString(From(text, "\"media$title\""), "\"$t\"");
	const std::string_view thumbnails = From(text, "\"media$thumbnail\"");
	const std::size_t keyword = thumbnails.empty() ? NotFound : ChooseThumbnail(frame, thumbnails, YouTubeThumbnails);
	if (keyword != NotFound) frame.videoImageUrl = ReadUrl(Slice(thumbnails, thumbnails.rfind("http:", keyword)));
	frame.videoLinkUrl = ReadUrl(From(From(text, "\"link\""), "http:"));
}

void ReadVimeoResponse(CssBoxFrame& frame, std::string_view text) {
	frame.videoTitle = ReadString(text, "\"title\"");
	// Here the keyword is the name of a member whose value is the URL, so the search goes forwards
	// from it.
	frame.videoImageUrl = ReadUrl(From(Slice(text, ChooseThumbnail(frame, text, VimeoThumbnails)), "http:"));
	frame.videoLinkUrl = ReadUrl(From(From(text, "\"url\""), "http:"));
}

} // namespace

void VideoDataLoader::StartIfVideo(CssBox& box, HtmlContainerInt& container) {
	auto* frame = dynamic_cast<CssBoxFrame*>(&box);
	if (!frame || !frame->isVideo()) return;
	const auto loader = std::make_shared<VideoDataLoader>(*frame, container);
	// The local pointer ends with this method, so the box has to keep the loader alive; otherwise
	// the weak pointer in Start would find nothing when the response arrives.
	frame->DisposeWithBox(loader);
	loader->Start();
}

void VideoDataLoader::Dispose() {
	frame = nullptr;
	request.Release();
}

void VideoDataLoader::Start() {
	const std::string failure = Format(
		"Failed to get {0} video data: {1}", Lower(NameOf(frame->videoService())), frame->src());
	const bool isSent = container.Guard(Iframe, failure, [&] {
		request.SetUrl(DataUrlOf(*frame));
		request.SetTimeout(Sources::DownloadTimeoutInSeconds);
		request.Send([weak = weak_from_this()](const HttpResponse& response) {
			if (const auto self = weak.lock()) self->OnResponse(response);
		});
	});
	// If building the address or sending failed, no response will come, so the work is finished
	// here.
	if (!isSent) HandlePostApiCall();
}

void VideoDataLoader::OnResponse(const HttpResponse& response) {
	const VideoService service = frame->videoService();
	if (response.isSuccess()) {
		const auto read = service == VideoService::YouTube ? ReadYouTubeResponse : ReadVimeoResponse;
		container.Guard(Iframe, Format("Failed to parse {0} video response", NameOf(service)),
			[&] { read(*frame, response.body); });
	} else if (response.status == HttpNotFound) {
		// This is shown to the user as the title and not reported as an error. The image URL stays
		// empty, so the frame gets the error border as well.
		frame->videoTitle = "The video is not found, possibly removed by the user.";
	} else {
		container.ReportError(Iframe, Format("Failed to load {0} video data", NameOf(service)),
			std::make_exception_ptr(Exception(response.error)));
	}
	HandlePostApiCall();
}

void VideoDataLoader::HandlePostApiCall() {
	if (!frame) return;
	// Without an image URL no thumbnail can be requested, so loading ends here. With one, the
	// thumbnail is requested when the frame is painted after the refresh.
	if (frame->videoImageUrl.empty()) {
		frame->content.isLoadingComplete = true;
		frame->SetErrorBorder();
	}
	container.RequestRefresh(frame->IsLayoutRequired());
}

} // namespace velmora::Html
