#pragma once

#include "velmora/platform/html/drawing/RFont.h"

#include <map>
#include <memory>
#include <tuple>

namespace velmora::Html {

class RAdapter;

// The fonts of an adapter: registered font families, aliases for family names, and a cache of all fonts created. Names
// are case-insensitive.
class FontsHandler {
public:
	explicit FontsHandler(RAdapter& adapter) : adapter(adapter) {}

	// Whether the family, or the target of its alias, is registered.
	bool IsFontExists(std::string_view family) const;
	void AddFontFamily(std::shared_ptr<RFontFamily> family);
	// Adds an alias, which is used only while no family called fromFamily is registered.
	void AddFontFamilyMapping(std::string_view fromFamily, std::string_view toFamily);
	// Falls back to the regular font if the family lacks the style.
	std::shared_ptr<RFont> GetCachedFont(std::string_view family, double size, RFontStyle style);

private:
	std::shared_ptr<RFont>& CacheSlot(std::string_view family, double size, RFontStyle style);
	std::shared_ptr<RFont> CreateFont(std::string_view family, double size, RFontStyle style);

	RAdapter& adapter;
	// All keys are in lower case.
	std::map<std::string, std::string> fontsMapping;
	std::map<std::string, std::shared_ptr<RFontFamily>> existingFontFamilies;
	std::map<std::tuple<std::string, double, RFontStyle>, std::shared_ptr<RFont>> fontsCache;
};

} // namespace velmora::Html
