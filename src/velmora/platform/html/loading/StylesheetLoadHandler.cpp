/*
 * Gets a linked stylesheet by asking the host first and then loading the source itself. The host
 * may answer with text or with parsed data, which ends the search, or name another source that
 * replaces the given one. A remote source is downloaded while the caller waits and its relative
 * URLs are made absolute; other sources are read as files and left as they are.
 */
#include "velmora/platform/html/loading/StylesheetLoadHandler.h"

#include "velmora/engine/device/Files.h"
#include "velmora/engine/net/Http.h"
#include "velmora/platform/html/HtmlContainerInt.h"
#include "velmora/platform/html/loading/Sources.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

namespace {

constexpr auto CssParsing = HtmlRenderErrorType::CssParsing;

// Relative URLs in a downloaded stylesheet refer to the stylesheet's URL, not to the page.
std::string CorrectRelativeUrls(std::string_view sheet, const std::string& baseUrl) {
	std::string corrected;
	while (true) {
		const std::size_t url = FindIgnoreCase(sheet, "url(");
		const std::size_t close = sheet.find(')', url);
		// Without another "url(" the search for the bracket starts at NotFound and fails too, so
		// the rest is appended and the loop ends.
		if (close == NotFound) return corrected.append(sheet);
		const std::string_view written = Slice(sheet, url + 4, close);
		const std::string_view reference = TrimAny(written, " '\"");
		const bool isRelative = !reference.empty() && !Sources::IsAbsoluteUrl(reference);
		corrected.append(sheet.substr(0, url + 4))
			.append(isRelative ? Sources::ResolveUrl(baseUrl, reference) : written);
		// The closing bracket stays in the sheet and is copied with the next piece.
		sheet.remove_prefix(close);
	}
}

std::string Download(HtmlContainerInt& container, const std::string& url) {
	HttpRequest request(url);
	request.SetTimeout(Sources::DownloadTimeoutInSeconds);
	request.Send();
	const HttpResponse& response = request.Wait();
	if (!response.isSuccess()) throw Exception(response.error);
	// Set before the correction, so the text as downloaded remains if a reference cannot be
	// resolved.
	std::string sheet = response.body;
	container.Guard(CssParsing, "Error in correcting relative URL in loaded stylesheet",
		[&] { sheet = CorrectRelativeUrls(response.body, url); });
	return sheet;
}

std::string LoadText(HtmlContainerInt& container, const std::string& source) {
	if (Sources::IsRemote(source)) return Download(container, source);
	const std::optional<std::string> path = Sources::TryGetFilePath(source);
	if (path && Files::Exists(*path)) return Files::ReadAllText(*path);
	container.ReportError(
		CssParsing, path ? "No stylesheet found by path: " + *path : "Invalid stylesheet path: " + source);
	return {};
}

} // namespace

StylesheetLoadHandler::Stylesheet StylesheetLoadHandler::LoadStylesheet(
	HtmlContainerInt& container, const std::string& source, const HtmlAttributes& attributes) {
	const auto args = std::make_shared<HtmlStylesheetLoadEventArgs>(source, attributes);
	container.RaiseHtmlStylesheetLoadEvent(args);
	if (!args->setStyleSheet.empty()) return {.text = args->setStyleSheet};
	if (args->setStyleSheetData) return {.data = args->setStyleSheetData};

	Stylesheet loaded;
	container.Guard(CssParsing, "Exception in handling stylesheet source",
		[&] { loaded.text = LoadText(container, args->setSrc.value_or(source)); });
	return loaded;
}

} // namespace velmora::Html
