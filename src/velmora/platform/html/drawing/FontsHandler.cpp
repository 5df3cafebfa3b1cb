/*
 * Resolves a family name, size and style to a font and keeps the result. Families and aliases
 * should be registered before fonts are requested, because adding them does not clear the cache.
 */
#include "velmora/platform/html/drawing/FontsHandler.h"

#include "velmora/platform/html/ArgChecker.h"
#include "velmora/platform/html/drawing/RAdapter.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

bool FontsHandler::IsFontExists(std::string_view family) const {
	if (existingFontFamilies.contains(Lower(family))) return true;
	const auto alias = fontsMapping.find(Lower(family));
	return alias != fontsMapping.end() && existingFontFamilies.contains(Lower(alias->second));
}

void FontsHandler::AddFontFamily(std::shared_ptr<RFontFamily> family) {
	ArgChecker::AssertArgNotNull(family, "family");
	const std::string name = Lower(family->name());
	// The name is read beforehand because the pointer is moved away here. A family of the same
	// name is replaced.
	existingFontFamilies[name] = std::move(family);
}

void FontsHandler::AddFontFamilyMapping(std::string_view fromFamily, std::string_view toFamily) {
	ArgChecker::AssertArgNotNullOrEmpty(fromFamily, "fromFamily");
	ArgChecker::AssertArgNotNullOrEmpty(toFamily, "toFamily");
	fontsMapping[Lower(fromFamily)] = toFamily;
}

std::shared_ptr<RFont> FontsHandler::GetCachedFont(std::string_view family, double size, RFontStyle style) {
	// The reference stays valid while the second CacheSlot call inserts, as std::map does not move
	// its elements.
	std::shared_ptr<RFont>& font = CacheSlot(family, size, style);
	if (font) return font;

	const auto alias = fontsMapping.find(Lower(family));
	// Aliases are followed once, not chained. With Helvetica mapped to Arial, the font is stored
	// under both names.
	if (alias != fontsMapping.end() && !existingFontFamilies.contains(alias->first)) family = alias->second;
	std::shared_ptr<RFont>& resolved = CacheSlot(family, size, style);
	if (!resolved) resolved = CreateFont(family, size, style);
	return font = resolved;
}

std::shared_ptr<RFont>& FontsHandler::CacheSlot(std::string_view family, double size, RFontStyle style) {
	return fontsCache[{Lower(family), size, style}];
}

std::shared_ptr<RFont> FontsHandler::CreateFont(std::string_view family, double size, RFontStyle style) {
	const auto registered = existingFontFamilies.find(Lower(family));
	const auto create = [&](RFontStyle wanted) {
		if (registered == existingFontFamilies.end()) return adapter.CreateFontInt(family, size, wanted);
		return adapter.CreateFontInt(*registered->second, size, wanted);
	};
	try {
		return create(style);
	} catch (const std::exception&) {
		// The result is cached under the style requested, so the failed attempt is not repeated. A
		// second failure reaches the caller.
		return create(RFontStyle::Regular);
	}
}

} // namespace velmora::Html
