#pragma once

#include "velmora/platform/html/css/CssData.h"
#include "velmora/platform/html/drawing/DrawingTools.h"
#include "velmora/platform/html/drawing/FontsHandler.h"
#include "velmora/platform/html/drawing/RColor.h"
#include "velmora/platform/html/drawing/RControl.h"

#include <optional>

namespace velmora::Html {

// The abstract factory of a drawing backend: colours, fonts, images, pens, brushes and the clipboard. Backends
// implement the protected functions, whose results this class caches. Use it only on the thread that lays out and
// paints.
class RAdapter {
public:
	RAdapter() : fontsHandler(*this) {}
	virtual ~RAdapter() = default;
	RAdapter(const RAdapter&) = delete;
	RAdapter& operator=(const RAdapter&) = delete;

	const CssData& defaultCssData();

	// Returns a colour with alpha 0 for an unknown name.
	RColor GetColor(std::string_view colorName);
	// Pens are shared per colour, so they keep the width and dash style that was set last.
	RPen& GetPen(RColor color);
	RBrush& GetSolidBrush(RColor color);
	std::unique_ptr<RBrush> GetLinearGradientBrush(RRect rectangle, RColor from, RColor to, double angle) {
		return CreateLinearGradientBrush(rectangle, from, to, angle);
	}

	// Converts an image object of the host, or decodes the bytes of an image file.
	std::shared_ptr<RImage> ConvertImage(const std::any& image) { return ConvertImageInt(image); }
	std::shared_ptr<RImage> ImageFromStream(std::string_view bytes) { return ImageFromStreamInt(bytes); }
	// Built-in placeholder images. Null when the backend does not support PNG.
	const RImage* GetLoadingImage();
	const RImage* GetLoadingFailedImage();

	bool IsFontExists(std::string_view family) const { return fontsHandler.IsFontExists(family); }
	void AddFontFamily(std::shared_ptr<RFontFamily> family) { fontsHandler.AddFontFamily(std::move(family)); }
	void AddFontFamilyMapping(std::string_view from, std::string_view to) {
		fontsHandler.AddFontFamilyMapping(from, to);
	}
	std::shared_ptr<RFont> GetFont(std::string_view family, double size, RFontStyle style) {
		return fontsHandler.GetCachedFont(family, size, style);
	}

	// Optional features: they throw NotImplementedException unless the backend overrides them.
	virtual std::any GetClipboardDataObject(const std::string& html, const std::string& plainText);
	virtual void SetToClipboard(const std::string& text);
	virtual void SetToClipboard(const std::string& html, const std::string& plainText);
	virtual void SetToClipboard(const RImage& image);
	virtual std::shared_ptr<RContextMenu> GetContextMenu();
	virtual void SaveToFile(const RImage& image, const std::string& name, const std::string& extension);

protected:
	friend class FontsHandler;

	virtual RColor GetColorInt(std::string_view colorName) = 0;
	virtual std::unique_ptr<RPen> CreatePen(RColor color) = 0;
	virtual std::unique_ptr<RBrush> CreateSolidBrush(RColor color) = 0;
	virtual std::unique_ptr<RBrush> CreateLinearGradientBrush(
		RRect rectangle, RColor from, RColor to, double angle) = 0;
	virtual std::shared_ptr<RImage> ConvertImageInt(const std::any& image) = 0;
	virtual std::shared_ptr<RImage> ImageFromStreamInt(std::string_view bytes) = 0;
	virtual std::shared_ptr<RFont> CreateFontInt(std::string_view family, double size, RFontStyle style) = 0;
	virtual std::shared_ptr<RFont> CreateFontInt(const RFontFamily& family, double size, RFontStyle style) = 0;

private:
	std::map<RColor, std::unique_ptr<RBrush>> brushesCache;
	std::map<RColor, std::unique_ptr<RPen>> pensCache;
	FontsHandler fontsHandler;
	std::optional<CssData> defaultCssData_;
	std::shared_ptr<RImage> loadingImage;
	std::shared_ptr<RImage> errorImage;
};

} // namespace velmora::Html
