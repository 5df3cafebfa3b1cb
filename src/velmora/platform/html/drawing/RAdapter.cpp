/*
 * Creates shared drawing resources on first use and keeps them in the adapter, which owns what the
 * getters return. A creation that throws leaves its slot empty, so the next call tries again.
 */
#include "velmora/platform/html/drawing/RAdapter.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/platform/html/ArgChecker.h"
#include "velmora/platform/html/css/DefaultStyleSheet.h"

namespace velmora::Html {

namespace {

// PNG files of 12 x 13 pixels: an hourglass, and a red cross.
constexpr std::string_view ImageLoadPng =
	"iVBORw0KGgoAAAANSUhEUgAAAAwAAAANCAMAAACq939wAAAACVBMVEUAAAAuIlD1uD0JsifaAAAAAXRSTlMAQObYZgAAAC5JREFU"
	"eNpjYEABjHAA5kEFISQTGMDEkNhgHiOyIUhsuClQBsJMJiZsRqO6AAEAGjQAT+QaKhcAAAAASUVORK5CYII=";
constexpr std::string_view ImageErrorPng =
	"iVBORw0KGgoAAAANSUhEUgAAAAwAAAANCAMAAACq939wAAAACVBMVEUAAADZQ0/ZQ0/VGYCtAAAAAXRSTlMAQObYZgAAACZJREFU"
	"eNpjYMANGBmRaEYID5liRChghLMhPGQ2kiqsxqDagwsAABCBADGxqQEIAAAAAElFTkSuQmCC";

// Being noreturn, it lets the methods below that have a return type end without a return
// statement.
[[noreturn]] void ThrowNotOffered(const std::string& feature) {
	throw NotImplementedException("The drawing backend offers no " + feature);
}

} // namespace

const CssData& RAdapter::defaultCssData() {
	// The screen viewport is read only at the first call; the parsed stylesheet is then kept.
	if (!defaultCssData_) defaultCssData_ = CssData::Parse(this, DefaultStyleSheet, Viewport::OfScreen());
	return *defaultCssData_;
}

RColor RAdapter::GetColor(std::string_view colorName) {
	ArgChecker::AssertArgNotNullOrEmpty(colorName, "colorName");
	return GetColorInt(colorName);
}

RPen& RAdapter::GetPen(RColor color) {
	// Pens are cached by color alone, so a width or dash style set by one user is still there for
	// the next. Set both before drawing.
	std::unique_ptr<RPen>& pen = pensCache[color];
	if (!pen) pen = CreatePen(color);
	return *pen;
}

RBrush& RAdapter::GetSolidBrush(RColor color) {
	std::unique_ptr<RBrush>& brush = brushesCache[color];
	if (!brush) brush = CreateSolidBrush(color);
	return *brush;
}

const RImage* RAdapter::GetLoadingImage() {
	// If the backend returns null, the caller gets null and the image is decoded again next time.
	if (!loadingImage) loadingImage = ImageFromStreamInt(FromBase64(ImageLoadPng));
	return loadingImage.get();
}

const RImage* RAdapter::GetLoadingFailedImage() {
	if (!errorImage) errorImage = ImageFromStreamInt(FromBase64(ImageErrorPng));
	return errorImage.get();
}

// This and the following methods throw for any arguments, with a message that names the feature.
std::any RAdapter::GetClipboardDataObject(const std::string&, const std::string&) { ThrowNotOffered("drag and drop"); }

void RAdapter::SetToClipboard(const std::string&) { ThrowNotOffered("clipboard"); }

void RAdapter::SetToClipboard(const std::string&, const std::string&) { ThrowNotOffered("clipboard"); }

void RAdapter::SetToClipboard(const RImage&) { ThrowNotOffered("clipboard"); }

std::shared_ptr<RContextMenu> RAdapter::GetContextMenu() { ThrowNotOffered("context menu"); }

void RAdapter::SaveToFile(const RImage&, const std::string&, const std::string&) { ThrowNotOffered("saving of files"); }

} // namespace velmora::Html
