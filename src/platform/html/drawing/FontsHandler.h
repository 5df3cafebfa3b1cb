#pragma once

#include "platform/html/drawing/RFont.h"

#include <map>
#include <memory>
#include <tuple>

namespace Velmora::Html {

class RAdapter;

// An adapter's fonts: the families that the host registered, aliases between family names, and a cache of every font
// made so far. Names are compared without regard to case.
class FontsHandler {
public:
	explicit FontsHandler(RAdapter& adapter) : adapter(adapter) {}

	// Registered, or an alias of a registered family.
	bool IsFontExists(std::string_view family) const;
	void AddFontFamily(std::shared_ptr<RFontFamily> family);
	// Applies only while no family of the first name is registered.
	void AddFontFamilyMapping(std::string_view fromFamily, std::string_view toFamily);
	// A style that the family lacks gives its regular font.
	std::shared_ptr<RFont> GetCachedFont(std::string_view family, double size, RFontStyle style);

private:
	std::shared_ptr<RFont>& CacheSlot(std::string_view family, double size, RFontStyle style);
	std::shared_ptr<RFont> CreateFont(std::string_view family, double size, RFontStyle style);

	RAdapter& adapter;
	// Keys are in lower case.
	std::map<std::string, std::string> fontsMapping;
	std::map<std::string, std::shared_ptr<RFontFamily>> existingFontFamilies;
	std::map<std::tuple<std::string, double, RFontStyle>, std::shared_ptr<RFont>> fontsCache;
};

} // namespace Velmora::Html
