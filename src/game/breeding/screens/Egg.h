#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

#include <string>
#include <vector>

namespace velmora {
class Image;
}

namespace critters {

struct CharacterInformation;

// Colours an egg, or a piece of its shell, by species, with the colours from "eggs.csv". The egg of a merged species
// has the shell colour of its first ancestor and spots in the colours of all of them.
class Egg final : public Component {
public:
	void Paint(const CharacterInformation& species);
	// Ignores species without colours. When none has any, the egg gets neutral colours.
	void Paint(const std::vector<std::string>& ancestorIds);

	void List(Members& m) override;

private:
	Ref<Image> shell;
	std::vector<Ref<Image>> spots;
};

} // namespace critters
