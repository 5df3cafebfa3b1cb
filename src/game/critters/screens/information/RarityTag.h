#pragma once

#include "game/rules/Rarity.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {
class Image;
class Label;
} // namespace velmora

namespace critters {

// A label with the name of a rarity, on a background in its colour.
class RarityTag final : public Component {
public:
	void Show(Rarity rarity);

	void List(Members& m) override;

private:
	Ref<Image> pill;
	Ref<Label> label;
};

} // namespace critters
