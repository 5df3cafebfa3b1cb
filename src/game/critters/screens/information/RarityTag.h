#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "game/rules/Rarity.h"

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
