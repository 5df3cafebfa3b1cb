#pragma once

#include "velmora/engine/text/TextTags.h"

namespace velmora {

// The style sheet, styles.csv: names for the colours and marks that texts use for traits, stats and the like, each with
// the tags that it stands for.
class TextStyles {
public:
	// Case does not matter. Of several names, separated by commas, the first known one counts. Null when none is.
	static const TextStyle* Find(std::string_view names);
};

} // namespace velmora
